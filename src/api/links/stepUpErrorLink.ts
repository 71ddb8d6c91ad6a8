import { fromPromise } from '@apollo/client';
import { onError } from '@apollo/client/link/error';
import { Observability } from '@ledgora/observability';
import type { StepUp, StepUpResult } from '#core/account';
import { isUserAuthCancelled } from '#core/errors';
import { logNetworkError } from './networkErrorLink';

interface StepUpConfig {
  getStepUpToken: StepUp['getStepUpToken'];
  /** Whether the signed-in person has two-step authentication on. */
  hasTfa(): boolean;
}

/**
 * The bank refuses what matters most until the person has proved anew who they are. One proof serves
 * every operation of the client that waits for it; each is then sent once more.
 */
export function createStepUpErrorLink(config: StepUpConfig, logTag: string) {
  const tags = [logTag, 'errorLink'];
  let pending: Promise<StepUpResult> | undefined;

  function startStepUp(pushAvailable: boolean) {
    const ended = () => {
      pending = undefined;
    };
    pending = config.getStepUpToken(pushAvailable);
    pending.then(ended, (error) => {
      ended();
      if (isUserAuthCancelled(error))
        Observability.logger.warn({ tags, message: 'User cancelled the auth challenge', error });
      else Observability.logger.error({ tags, message: 'Error stepup challenge', error });
    });
  }

  return onError(({ graphQLErrors, networkError, operation, forward }) => {
    // The body of a refused request may hold a text in the place of the list.
    const errors = Array.isArray(graphQLErrors) ? graphQLErrors : [];
    const codes = new Set(errors.map((error) => error.extensions?.code));
    const mfaNeeded = codes.has('MULTI_FACTOR_AUTH_NEEDED');

    if (codes.has('STALE_AUTHENTICATION') || (mfaNeeded && config.hasTfa())) {
      if (!pending && !operation.getContext().silent)
        startStepUp(!mfaNeeded && codes.has('MISSING_PUSH_CODE'));
      if (pending)
        return fromPromise(pending).flatMap(({ pushCode }) => {
          if (pushCode)
            operation.setContext(({ headers }: { headers?: object }) => ({
              headers: { ...headers, 'Ledgora-Auth-Push-Code': pushCode },
            }));
          return forward(operation);
        });
    }
    if (networkError) logNetworkError(networkError, tags);
  });
}
