import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import {
  appInfo,
  deviceInfo,
  getInstallId,
  type PermissionStatus,
  permissions,
  timeZone,
} from '@ledgora/platform';
import { useBankingApolloClient } from '#api';
import { DeregisterMobileDeviceDocument, RegisterMobileDeviceDocument } from '#api/banking/device';
import { isAccessDenied } from '#core/errors';
import { PushTokenType } from '#core/schema';

const authorization: Record<PermissionStatus, string> = {
  granted: 'AUTHORIZED',
  limited: 'AUTHORIZED',
  unavailable: 'AUTHORIZED',
  denied: 'NOT_AUTHORIZED',
  blocked: 'NOT_AUTHORIZED',
};

/** What the bank is told of the phone's settings. The user may change them while the app is open. */
export interface PhoneSettings {
  locale: string;
  pushAuthorizationStatus: string;
  timeZone: string;
}

/** Neither a registration, which the app sends by itself, nor a logout may open the login. */
const options = { fetchPolicy: 'no-cache', errorPolicy: 'all', context: { silent: true } } as const;

/** Registers the phone for the bank's push messages, and deregisters it. */
export function useRegisterDevice() {
  const [i18n] = useI18n();
  const client = useBankingApolloClient();

  return {
    getPhoneSettings: async (): Promise<PhoneSettings> => ({
      locale: i18n.locale,
      pushAuthorizationStatus: authorization[await permissions.check('notifications')],
      timeZone: timeZone.get(),
    }),
    /** Returns whether the phone is registered with this push token now; false if the bank has refused it. */
    async registerDevice(token: string, settings: PhoneSettings): Promise<boolean> {
      const device = {
        ...settings,
        deviceId: await getInstallId(),
        pushToken: { token, type: PushTokenType.Fcm },
        appVersion: appInfo.appVersion,
        clientSdkVersion: '0',
        // The bank accepts only these two, and tablets may report another name.
        deviceOs: appInfo.platform === 'Android' ? 'ANDROID' : 'IOS',
        make: deviceInfo.manufacturer,
        model: deviceInfo.model,
        osVersion: deviceInfo.systemVersion,
      };
      const { errors } = await client.mutate({
        mutation: RegisterMobileDeviceDocument,
        variables: { device },
        ...options,
      });
      const isRegistered = succeeded('registerDevice', 'Register device failed', errors);
      if (!isRegistered && !isAccessDenied({ graphQLErrors: errors }))
        throw new Error('Register device failed');
      return isRegistered;
    },
    async deregisterDevice(): Promise<void> {
      const { errors } = await client.mutate({
        mutation: DeregisterMobileDeviceDocument,
        variables: { deviceId: await getInstallId() },
        ...options,
      });
      succeeded('deregisterDevice', 'Deregister device failed', errors);
    },
  };
}

function succeeded(step: string, message: string, graphQLErrors: readonly unknown[] = []) {
  if (graphQLErrors.length === 0) return true;
  Observability.logger.error({
    tags: ['useRegisterDevice', step],
    message,
    error: new Error(message),
    metadata: { graphQLErrors },
  });
  return false;
}
