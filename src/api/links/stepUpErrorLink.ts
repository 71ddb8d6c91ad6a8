import { fromPromise } from '@apollo/client';
import { onError } from '@apollo/client/link/error';
import { Observability } from '@ledgora/observability';
import type { StepUp, StepUpResult } from '#core/account';
import { isUserAuthCancelled } from '#core/errors';
import { logNetworkError } from './networkErrorLink';

interface StepUpConfig {
  getStepUpToken: StepUp['getStepUpToken'];
  /** Whether the user has two-step authentication on. */
  hasTfa(): boolean;
}

/**
 * For sensitive operations the bank requires a recent proof of identity. One step-up serves all
 * operations of the client that wait for it; each is then retried once.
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
    // In the body of a refused request `errors` may be a string instead of a list.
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
