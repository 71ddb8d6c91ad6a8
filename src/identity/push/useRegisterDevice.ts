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
import { PushTokenType } from '#core/schema';

const authorization: Record<PermissionStatus, string> = {
  granted: 'AUTHORIZED',
  limited: 'AUTHORIZED',
  unavailable: 'AUTHORIZED',
  denied: 'NOT_AUTHORIZED',
  blocked: 'NOT_AUTHORIZED',
};
const options = { fetchPolicy: 'no-cache', errorPolicy: 'all' } as const;

/** Registers the phone for the bank's push messages, and deregisters it. */
export function useRegisterDevice() {
  const [i18n] = useI18n();
  const client = useBankingApolloClient();

  return {
    /** Returns whether the phone is registered with this push token now. */
    async registerDevice(token: string): Promise<boolean> {
      const permission = await permissions.check('notifications');
      const device = {
        deviceId: await getInstallId(),
        pushToken: { token, type: PushTokenType.Fcm },
        appVersion: appInfo.appVersion,
        clientSdkVersion: '0',
        // The bank accepts only these two, and tablets may report another name.
        deviceOs: appInfo.platform === 'Android' ? 'ANDROID' : 'IOS',
        locale: i18n.locale,
        make: deviceInfo.manufacturer,
        model: deviceInfo.model,
        osVersion: deviceInfo.systemVersion,
        pushAuthorizationStatus: authorization[permission],
        timeZone: timeZone.get(),
      };
      const { errors } = await client.mutate({
        mutation: RegisterMobileDeviceDocument,
        variables: { device },
        ...options,
      });
      return succeeded('registerDevice', 'Register device failed', errors);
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
