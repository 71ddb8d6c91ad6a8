import { deviceInfo } from '@ledgora/platform';

const { appVersion, brand, buildNumber, bundleId, deviceId, model, systemName, systemVersion } =
  deviceInfo;

/** Some phones' models have a "®" or a dash in their names, and Android refuses to send such a header. */
const asHeader = (text: string) => text.replace(/[^ -~]/g, '');

/** The user agent of GraphQL requests, the identity client and the web bridge. */
export const userAgentForAPI = () =>
  asHeader(
    `Vendrix Banking/${systemName}/${appVersion} (${deviceId}/${bundleId}/${systemVersion}) - Build ${buildNumber}`,
  );

/** The user agent of the event pipeline. */
export const userAgentForVelotrax = () =>
  asHeader(`Vendrix Banking/${appVersion}/${systemName}/${systemVersion}/${brand}/${model}`);
