import { deviceInfo } from '@ledgora/platform';

const { appVersion, brand, buildNumber, bundleId, deviceId, model, systemName, systemVersion } =
  deviceInfo;

/** The user agent of GraphQL requests, the identity client and the web bridge. */
export const userAgentForAPI = () =>
  `Vendrix Banking/${systemName}/${appVersion} (${deviceId}/${bundleId}/${systemVersion}) - Build ${buildNumber}`;

/** The user agent of the event pipeline. */
export const userAgentForVelotrax = () =>
  `Vendrix Banking/${appVersion}/${systemName}/${systemVersion}/${brand}/${model}`;
