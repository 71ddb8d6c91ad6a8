export interface DeviceInfo {
  applicationName: string;
  appVersion: string;
  buildNumber: string;
  bundleId: string;
  deviceId: string;
  brand: string;
  manufacturer: string;
  model: string;
  systemName: string;
  systemVersion: string;
}
export declare const deviceInfo: DeviceInfo;
/** The version, and for some builds "-" and a suffix. */
export declare const buildIdentifier: string;
