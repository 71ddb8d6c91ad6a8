import {
  type Account,
  AppAuthError,
  BiometricAuthState,
  LoginInProgressError,
} from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { getInstallId, uuid } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { useIdentityContext } from '#core/account';
import { logoutsToFinish } from '../logout/runningLogout';
import { useIdentityLoginErrorHandler } from '../useIdentityLoginErrorHandler';
import { authorize } from './authorize';
import { maybeEnableBiometrics, useBiometricLogin } from './biometrics';

const tags = ['WelcomeScreen', 'logInPressed'];

/** Signs in: with the account that the phone still holds, or else anew in the browser. */
export function useLogin({ onLoginSuccess }: { onLoginSuccess: () => void }) {
  const { identityClient, setAccount, setSessionId } = useIdentityContext();
  const { biometricsTypeSupported } = useBiometricLogin();
  const handleError = useIdentityLoginErrorHandler();
  const [isContentHidden, setContentHidden] = useState(false);
  const isLoggingIn = useRef(false);
  // Somebody has come back from the picker.
  useFocusEffect(
    useCallback(() => {
      if (!isLoggingIn.current) setContentHidden(false);
    }, []),
  );

  function begin(account: Account) {
    setSessionId(uuid());
    setAccount(account);
    onLoginSuccess();
  }

  async function findStoredAccount(): Promise<Account | undefined> {
    const [first, ...others] = await identityClient.getLoggedInAccounts();
    Observability.logger.debug({
      tags,
      message: 'All logged in accounts',
      metadata: { count: first ? others.length + 1 : 0 },
    });
    if (!first) return;
    if (others.length > 0) {
      const message =
        'Multiple accounts were found logged in at app launch, logging out additional accounts';
      Observability.logger.error({ tags, message, error: new Error(message) });
      for (const other of others) await identityClient.logout(other, true);
    }
    try {
      await identityClient.requestAccessToIdentity(first, true);
      return (await identityClient.getLoggedInAccounts())[0];
    } catch (error) {
      Observability.logger.warn({
        tags,
        message: 'Failed to refresh access token, continue to new login flow',
        error,
      });
      await identityClient.resetAccountBiometricAuthentication();
      await identityClient.logout(first, true);
    }
  }

  async function loginInBrowser(): Promise<Account> {
    const protection = await identityClient.getAccountBiometricAuthenticationState();
    // Who turned the protection off is not asked again.
    if (protection !== BiometricAuthState.Disabled)
      await identityClient.resetAccountBiometricAuthentication();
    await identityClient.clearAllData();
    const account = await authorize(identityClient, {
      signUpEnabled: false,
      deviceInstallId: await getInstallId(),
      loginPrompt: true,
      iosPrefersEphemeralSession: true,
    });
    if (biometricsTypeSupported !== null) await maybeEnableBiometrics(identityClient);
    return account;
  }

  async function handleLogin() {
    isLoggingIn.current = true;
    setContentHidden(true);
    await login();
    isLoggingIn.current = false;
  }

  async function login() {
    await logoutsToFinish();
    const stored = await findStoredAccount().catch(() => undefined);
    if (stored) return begin(stored);
    try {
      begin(await loginInBrowser());
    } catch (error) {
      Observability.logger.warn({ tags, message: 'Login unsuccessful', error });
      if (!(error instanceof AppAuthError || error instanceof LoginInProgressError))
        Observability.logger.error({ tags, message: 'Unexpected login error', error });
      setContentHidden(false);
      handleError(error instanceof Error ? error : new Error('Unknown error occurred'));
    }
  }

  return { handleLogin, isContentHidden };
}
