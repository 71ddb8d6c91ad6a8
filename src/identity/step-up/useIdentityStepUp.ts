import type { Account } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { getInstallId } from '@ledgora/platform';
import { useEffect, useRef } from 'react';
import { type StepUp, type StepUpResult, useIdentityContext } from '#core/account';
import { AuthChallengeCancelledError } from '#core/errors';
import { useMFAVelotrax } from '#core/reports';
import { authorize } from '../login/authorize';
import type { BrowserProof } from '../push/PushAuthorization';
import { usePushAuthorizationStartRef } from '../push/PushAuthorizationSetup';
import { useIdentityLoginErrorHandler } from '../useIdentityLoginErrorHandler';
import { useEmailMismatchHandler } from './useEmailMismatchHandler';

interface Pending {
  resolve(result: StepUpResult): void;
  reject(error: unknown): void;
}

/** Step-up authentication of the signed-in user: by a code on this phone, or in the browser. */
export function useIdentityStepUp(): StepUp {
  const { account, identityClient } = useIdentityContext();
  const current = useRef<Account>(undefined);
  current.current = account;
  const startPushAuthorization = usePushAuthorizationStartRef();
  const { submitVelotraxEvent } = useMFAVelotrax();
  const { showEmailMismatchAlert } = useEmailMismatchHandler();
  const handleError = useIdentityLoginErrorHandler();
  const cancelMismatch = useRef(() => {});
  // Android may close the app, and the dialog about another person's login with it.
  useEffect(() => () => cancelMismatch.current(), []);

  /** Resolves or rejects the step-up; after a mismatch its dialog does that. */
  async function stepUpInBrowser({ resolve, reject }: Pending): Promise<BrowserProof> {
    const asked = current.current?.userInfo;
    if (!asked) {
      reject(
        new Error(
          'Attempting to perform a stepUpChallenge without an account/clientId. Is the user logged in?',
        ),
      );
      return 'cancelled';
    }
    let deviceInstallId: string;
    try {
      deviceInstallId = await getInstallId();
    } catch (error) {
      reject(error);
      return 'cancelled';
    }
    try {
      const answered = await authorize(identityClient, {
        signUpEnabled: false,
        userPresence: true,
        emailLoginHint: asked.email,
        deviceInstallId,
        iosPrefersEphemeralSession: true,
      });
      if (answered.userInfo.sub === asked.sub) {
        resolve({});
        return 'proved';
      }
      Observability.logger.info({
        tags: ['useStepUp', 'webFlowStepUp'],
        message: 'Different user authenticated during step up flow.',
        metadata: { currentUser: asked.sub, newUser: answered.userInfo.sub },
      });
      await identityClient.logout(answered, true);
    } catch (thrown) {
      const error = thrown instanceof Error ? thrown : new Error(String(thrown));
      reject(error);
      handleError(error);
      return 'cancelled';
    }
    cancelMismatch.current = () =>
      reject(new AuthChallengeCancelledError('User cancelled step up flow during email mismatch'));
    showEmailMismatchAlert({
      onCancel: cancelMismatch.current,
      onTryAgain: () => stepUpInBrowser({ resolve, reject }),
    });
    return 'differentUser';
  }

  return {
    getStepUpToken: (pushAvailable) =>
      new Promise((resolve, reject) => {
        const start = pushAvailable && startPushAuthorization?.current;
        if (pushAvailable) submitVelotraxEvent('MFAPushCodeFormOpened');
        if (!start) return void stepUpInBrowser({ resolve, reject });
        start({
          onSuccess: (pushCode) => resolve({ pushCode }),
          onAlternateFlow: () => stepUpInBrowser({ resolve, reject }),
          onCancel: () =>
            reject(new AuthChallengeCancelledError('User cancelled push token challenge')),
        });
      }),
  };
}
