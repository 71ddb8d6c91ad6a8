import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { useDialog } from '#components/dialogs';
import { useIdentityContext } from '#core/account';
import { useActiveShop, useBusiness, useResetDestinations } from '#core/business';
import { ProductStatus } from '#core/schema';
import { LAST_PERSON_KEY, removeItem } from '#core/storage';
import { deleteSession } from '../login/authorize';
import { useEnrollTrustedDevice } from '../push/useEnrollTrustedDevice';
import { useRegisterDevice } from '../push/useRegisterDevice';
import { identityStrings } from '../strings';
import { runAllSteps } from './runAllSteps';
import { shareLogout } from './runningLogout';
import { useLogoutSteps } from './useLogout';

/** Deregisters the phone at the bank. Needs valid tokens, so it runs before the logout. */
export function useDeviceRegistrationCleanup() {
  const { activeShop } = useActiveShop();
  const { statusForBanking } = useBusiness();
  const { unenrollTrustedDevice } = useEnrollTrustedDevice();
  const { deregisterDevice } = useRegisterDevice();
  const { account } = useIdentityContext();

  return async () => {
    if (!activeShop || statusForBanking !== ProductStatus.Onboarded) return;
    const attempt = async (step: string, run: () => Promise<void>, otherwise: string) => {
      // The first request took too long: by now another user may be signed in.
      if (account?.session.loggedOut) return;
      try {
        await run();
      } catch (error) {
        Observability.logger.error({
          tags: ['useDeviceRegistrationCleanup', step],
          message: error instanceof Error ? error.message : otherwise,
          error,
        });
      }
    };
    await attempt(
      'unenrollTrustedDevice',
      unenrollTrustedDevice,
      'Exception unenrolling trusted device',
    );
    await attempt('deregisterDevice', deregisterDevice, 'Exception deregistering device');
  };
}

/** The logout by the user: it asks first, and removes all their data from the phone. */
export function useFullLogout() {
  const [i18n] = useI18n(identityStrings);
  const { account, identityClient } = useIdentityContext();
  const { showDialog, hideDialog } = useDialog();
  const cleanUpRegistrations = useDeviceRegistrationCleanup();
  const logout = useLogoutSteps();
  const resetDestinations = useResetDestinations();
  const [logoutLoading, setLogoutLoading] = useState(false);
  const tags = ['useFullLogout', 'fullLogout'];

  const removeEverything = () =>
    runAllSteps([
      [
        () => account && deleteSession(identityClient, account, cleanUpRegistrations),
        { tags, message: 'Exception deleting session' },
      ],
      [() => logout({ deleteSensitiveData: true, tags })],
      [
        () => identityClient.resetAccountBiometricAuthentication(),
        { tags, message: 'Exception resetting biometric protection' },
      ],
      [() => removeItem(LAST_PERSON_KEY)],
      [resetDestinations],
    ]);

  async function confirm() {
    hideDialog();
    Observability.logger.info({ tags, message: 'User initiated full logout' });
    setLogoutLoading(true);
    // Failures are logged; the user is signed out in any case.
    await shareLogout(true, removeEverything).catch(() => {});
    setLogoutLoading(false);
  }

  // Also true if the user has left the screen during the logout, and returns to it.
  const isUnderWay = !!account?.session.isLeaving && !account.session.loggedOut;

  return {
    logoutLoading: logoutLoading || isUnderWay,
    fullLogout() {
      const email = account?.userInfo.email;
      showDialog({
        title: email
          ? i18n.translate('confirmLogout.title', { email })
          : i18n.translate('confirmLogout.titleNoEmail'),
        body: i18n.translate('confirmLogout.message'),
        actions: [
          {
            label: i18n.translate('confirmLogout.cancel'),
            variant: 'tertiary',
            onPress: hideDialog,
          },
          {
            label: i18n.translate('confirmLogout.confirm'),
            variant: 'destructive',
            onPress: () => void confirm(),
          },
        ],
      });
    },
  };
}
