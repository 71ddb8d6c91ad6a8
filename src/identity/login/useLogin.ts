import {
  type Account,
  AppAuthError,
  LoginInProgressError,
  NetworkError,
  TokenExchangeError,
} from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { getInstallId, uuid } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { useIdentityContext } from '#core/account';
import { useIncomingPushNotificationContext } from '#core/navigation';
import { whenLogoutEnded } from '../logout/runningLogout';
import { useIdentityLoginErrorHandler } from '../useIdentityLoginErrorHandler';
import { authorize } from './authorize';
import { maybeEnableBiometrics, useBiometricLogin } from './biometrics';
import { forgetPreviousUser, isDifferentUser } from './previousUser';

const tags = ['WelcomeScreen', 'logInPressed'];

/** Signs in with the stored account, or else in the browser. */
export function useLogin({ onLoginSuccess }: { onLoginSuccess: () => void }) {
  const { identityClient, setAccount, setSessionId } = useIdentityContext();
  const { biometricsTypeSupported } = useBiometricLogin();
  const { clearIncomingNotification } = useIncomingPushNotificationContext();
  const handleError = useIdentityLoginErrorHandler();
  const [isContentHidden, setContentHidden] = useState(false);
  const isLoggingIn = useRef(false);
  // The user has returned from the picker.
  useFocusEffect(
    useCallback(() => {
      if (!isLoggingIn.current) setContentHidden(false);
    }, []),
  );

  async function begin(account: Account) {
    // A notification that was opened before the login was for the previous user.
    if (await isDifferentUser(account)) clearIncomingNotification();
    await forgetPreviousUser(account);
    setSessionId(uuid());
    setAccount(account);
    onLoginSuccess();
  }

  /** The stored account; undefined if a new login is needed. */
  async function findStoredAccount(): Promise<Account | undefined> {
    try {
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
      await identityClient.requestAccessToIdentity(first, true);
      return (await identityClient.getLoggedInAccounts())[0];
    } catch (error) {
      // Without an answer it isn't known whether the account is still valid, and a new login would fail.
      if (error instanceof NetworkError || isOverload(error)) throw error;
      Observability.logger.warn({
        tags,
        message: 'Failed to refresh access token, continue to new login flow',
        error,
      });
    }
  }

  async function loginInBrowser(): Promise<Account> {
    // Not awaited yet, since it can take long; it has time until the user returns from the browser.
    const clearing = identityClient.clearAllWebviewCookies().catch((error) =>
      Observability.logger.error({
        tags,
        message: 'Exception clearing web-view cookies',
        error,
      }),
    );
    const account = await authorize(identityClient, {
      signUpEnabled: false,
      deviceInstallId: await getInstallId(),
      loginPrompt: true,
      iosPrefersEphemeralSession: true,
      replacesStoredAccounts: true,
    });
    await clearing;
    if (biometricsTypeSupported !== null)
      await maybeEnableBiometrics(identityClient, await isDifferentUser(account));
    return account;
  }

  async function handleLogin() {
    if (isLoggingIn.current) return;
    isLoggingIn.current = true;
    setContentHidden(true);
    await whenLogoutEnded();
    try {
      await begin((await findStoredAccount()) ?? (await loginInBrowser()));
    } catch (error) {
      Observability.logger.warn({ tags, message: 'Login unsuccessful', error });
      if (!isExpected(error))
        Observability.logger.error({ tags, message: 'Unexpected login error', error });
      setContentHidden(false);
      handleError(error instanceof Error ? error : new Error('Unknown error occurred'));
    }
    isLoggingIn.current = false;
  }

  return { handleLogin, isContentHidden };
}

/** The service is busy or down. It hasn't rejected the account, so a retry may succeed without a password. */
const isOverload = (error: unknown) =>
  error instanceof TokenExchangeError &&
  ([429, 430, 502, 503, 504].includes(error.statusCode) ||
    error.errorResponse.error === 'temporarily_unavailable');

const isExpected = (error: unknown) =>
  [AppAuthError, LoginInProgressError, NetworkError].some((kind) => error instanceof kind);
