import type { Account, IdentityEvent } from '@ledgora/identity';
import { useEffect, useEffectEvent, useRef } from 'react';
import {
  useBankingApolloClient,
  useBankingDrovanneProxyApolloClient,
  useBankingPublicApolloClient,
} from '#api';
import { useIdentityContext } from '#core/account';
import { useReloadBusiness } from '#core/business';
import { useIdentityLoginErrorHandler } from '../useIdentityLoginErrorHandler';
import { useTfaSetupAlert } from './use2FA';
import { useEmailMismatchHandler } from './useEmailMismatchHandler';
import { useUserInfoUpdates } from './useUserInfoUpdates';
import { useUserPresenceLogin } from './useUserPresenceLogin';

/** Offers to set up two-step authentication when the servers deny access without it. */
export function TfaEnrollmentPrompt() {
  const { account, identityClient } = useIdentityContext();
  const askToSetUp = useTfaSetupAlert();
  const { userPresenceLogin } = useUserPresenceLogin();
  const { showEmailMismatchAlert } = useEmailMismatchHandler();
  const handleError = useIdentityLoginErrorHandler();
  const reloadBusiness = useReloadBusiness();
  useUserInfoUpdates();
  const clients = [
    useBankingApolloClient(),
    useBankingPublicApolloClient(),
    useBankingDrovanneProxyApolloClient(),
  ];
  /** Several requests fail at once, but the user is asked only once. */
  const isAsking = useRef(false);
  /** The session that was denied access, until its screens are loaded again. */
  const denied = useRef<Account['session']>(undefined);
  const end = () => {
    isAsking.current = false;
  };

  function loadDeniedScreens({ session, userInfo }: Account) {
    // A user who has skipped it in the browser would be asked again at once.
    if (!userInfo.tfaEnabled || denied.current !== session) return;
    denied.current = undefined;
    reloadBusiness.current();
    for (const client of clients) client.refetchQueries({ include: 'active' }).catch(() => {});
  }
  const onSetUp = useEffectEvent(() => {
    end();
    if (account) loadDeniedScreens(account);
  });
  // The user may also set it up elsewhere, such as from the Now screen.
  useEffect(() => {
    if (account?.userInfo.tfaEnabled) onSetUp();
  }, [account?.userInfo.tfaEnabled]);

  async function setUp(): Promise<void> {
    // The dialog was still open when the user was signed out.
    if (account?.session.isLeaving) return end();
    const result = await userPresenceLogin({ tfaPrompt: true });
    if (result.status === 'email_mismatch')
      return showEmailMismatchAlert({ onCancel: end, onTryAgain: setUp });
    end();
    if (result.status === 'success') loadDeniedScreens(result.account);
    if (result.status === 'error')
      handleError(result.error instanceof Error ? result.error : new Error(String(result.error)));
  }

  const onIdentityEvent = useEffectEvent((event: IdentityEvent) => {
    if (event.type !== 'mfaEnrollmentRequired') return;
    if (event.error.account.session !== account?.session) return;
    denied.current = account.session;
    // The user may be setting it up right now, from a screen that needs it.
    if (isAsking.current || identityClient.isLoginInProgress()) return;
    isAsking.current = true;
    askToSetUp(() => void setUp(), end);
  });
  useEffect(
    () => identityClient.addIdentityEventListener((event) => onIdentityEvent(event)),
    [identityClient],
  );

  return null;
}
