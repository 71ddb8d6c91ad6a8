import type { IdentityEvent } from '@ledgora/identity';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useRefetchBankingQueries } from '#api';
import { useIdentityContext } from '#core/account';
import { useReloadBusiness } from '#core/business';
import { useIdentityLoginErrorHandler } from '../useIdentityLoginErrorHandler';
import { useTfaSetupAlert } from './use2FA';
import { useEmailMismatchHandler } from './useEmailMismatchHandler';
import { useUserPresenceLogin } from './useUserPresenceLogin';

/** Offers to set up two-step authentication when the servers deny access without it. */
export function TfaEnrollmentPrompt() {
  const { account, identityClient } = useIdentityContext();
  const askToSetUp = useTfaSetupAlert();
  const { userPresenceLogin } = useUserPresenceLogin();
  const { showEmailMismatchAlert } = useEmailMismatchHandler();
  const handleError = useIdentityLoginErrorHandler();
  const reloadBusiness = useReloadBusiness();
  const { refetchQueries } = useRefetchBankingQueries();
  /** Several requests fail at once, but the user is asked only once. */
  const isAsking = useRef(false);
  const end = () => {
    isAsking.current = false;
  };

  async function setUp(): Promise<void> {
    // The dialog was still open when the user was signed out.
    if (account?.session.isLeaving) return end();
    const result = await userPresenceLogin({ tfaPrompt: true });
    if (result.status === 'email_mismatch')
      return showEmailMismatchAlert({ onCancel: end, onTryAgain: setUp });
    end();
    // Otherwise the user has skipped it in the browser, and would be asked again at once.
    if (result.status === 'success' && result.account.userInfo.tfaEnabled) {
      reloadBusiness.current();
      refetchQueries({ include: 'active' }).catch(() => {});
    }
    if (result.status === 'error')
      handleError(result.error instanceof Error ? result.error : new Error(String(result.error)));
  }

  const onIdentityEvent = useEffectEvent((event: IdentityEvent) => {
    if (event.type !== 'mfaEnrollmentRequired' || isAsking.current) return;
    if (event.error.account.session !== account?.session) return;
    isAsking.current = true;
    askToSetUp(() => void setUp(), end);
  });
  useEffect(
    () => identityClient.addIdentityEventListener((event) => onIdentityEvent(event)),
    [identityClient],
  );

  return null;
}
