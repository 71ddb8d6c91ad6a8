import { useI18n } from '@ledgora/i18n';
import { BiometricAuthState, BiometricStorageError, type IdentityClient } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { secureStore, useOnAppRefocus } from '@ledgora/platform';
import { atom, useAtomValue, useSetAtom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { useCallback, useEffect, useState } from 'react';
import { useIdentityContext } from '#core/account';
import { multiRemove } from '#core/storage';
import { identityStrings } from '../strings';

const queries = atom(0);
const biometryType = unwrap(
  atom(async (get) => {
    get(queries);
    try {
      return await secureStore.supportedBiometryType();
    } catch (error) {
      Observability.logger.error({
        tags: ['biometricsTypeSupportedInnerAtom'],
        message: 'Error getting supported biometry type',
        error,
      });
      return null;
    }
  }),
  (previous) => previous,
);

const looks = {
  Fingerprint: { name: 'biometricTypes.fingerprint', icon: 'fingerprint-id' },
  Face: { name: 'biometricTypes.face', icon: 'face-id' },
  Iris: { name: 'biometricTypes.iris', icon: 'face-id' },
} as const;
const unknownLook = { name: 'biometricTypes.biometric', icon: 'face-id' } as const;

/** The phone's biometric sensor, and whether it protects the stored login. */
export function useBiometricLogin() {
  const [i18n] = useI18n(identityStrings);
  const { identityClient } = useIdentityContext();
  const biometricsTypeSupported = useAtomValue(biometryType);
  const askAgain = useSetAtom(queries);
  const [biometricsEnabled, setBiometricsEnabled] = useState(false);

  // A fingerprint may have been added in the system's settings meanwhile.
  useOnAppRefocus(() => askAgain((count) => count + 1));
  const refreshEnabled = useCallback(
    () =>
      identityClient
        .getAccountBiometricAuthenticationState()
        .then((state) => setBiometricsEnabled(state === BiometricAuthState.Enabled))
        .catch(() => {}),
    [identityClient],
  );
  useEffect(() => void refreshEnabled(), [refreshEnabled]);

  const look = biometricsTypeSupported ? looks[biometricsTypeSupported] : unknownLook;
  return {
    /** Null without a sensor, undefined until the phone has answered. */
    biometricsTypeSupported,
    biometricsTypeSupportedLocalized: i18n.translate(look.name),
    biometricsTypeIcon: look.icon,
    biometricsEnabled,
    async updateBiometricsLogin(enabled: boolean) {
      try {
        if (enabled) await identityClient.enableAccountBiometricAuthentication();
        else await identityClient.disableAccountBiometricAuthentication();
        setBiometricsEnabled(enabled);
      } catch (error) {
        // The protection may be off although removing the key has failed.
        await refreshEnabled();
        throw error;
      }
    },
  };
}

/** Protects the stored login, unless this user has already decided on that. */
export async function maybeEnableBiometrics(
  identityClient: IdentityClient,
  isDifferentUser: boolean,
): Promise<void> {
  const tags = ['maybeEnableBiometrics'];
  try {
    const state = await identityClient.getAccountBiometricAuthenticationState();
    const isUndecided = state === BiometricAuthState.Unknown || isDifferentUser;
    if (!isUndecided) return;
    await identityClient.enableAccountBiometricAuthentication();
    Observability.logger.debug({ tags, message: 'Enabled biometric authentication' });
  } catch (error) {
    const wasRefused =
      error instanceof BiometricStorageError && error.message.includes('unableToConfirm');
    if (wasRefused)
      Observability.logger.debug({
        tags,
        message: 'User cancelled biometric prompt',
        metadata: { error },
      });
    else
      Observability.logger.error({
        tags,
        message:
          error instanceof Error ? error.message : 'Exception enabling biometric authentication',
        error,
      });
  }
}

const formerServers = ['biometrics-check.vendrix.com', 'ledgora.vendrix.com'];

/** Removes the data of an earlier version of the biometric login. */
export async function clearOldUnusedKeys(): Promise<void> {
  const removals = [
    multiRemove(['HAS_ENABLED_BIOMETRIC_LOGIN', 'BIOMETRICS_ID_TOKEN']),
    ...formerServers.map((server) => secureStore.resetInternetCredentials(server)),
  ];
  void Promise.allSettled(removals);
}
