import { deviceInfo } from '@ledgora/platform';

const { appVersion, brand, buildNumber, bundleId, deviceId, model, systemName, systemVersion } =
  deviceInfo;

/** How GraphQL requests, the identity client and the web bridge introduce themselves. */
export const userAgentForAPI = () =>
  `Vendrix Banking/${systemName}/${appVersion} (${deviceId}/${bundleId}/${systemVersion}) - Build ${buildNumber}`;

/** How the event pipeline introduces itself. */
export const userAgentForVelotrax = () =>
  `Vendrix Banking/${appVersion}/${systemName}/${systemVersion}/${brand}/${model}`;
