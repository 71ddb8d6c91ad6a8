/** The running build and the phone under it, read once. */
export interface AppInfo {
  /** "release" in the builds that customers get. */
  buildFlavour: string;
  /** A text of digits. */
  buildNumber: string;
  appVersion: string;
  /** The version, and for some builds "-" and a suffix. */
  buildIdentifier: string;
  bundleIdentifier: string;
  deviceManufacturer: string;
  deviceModel: string;
  platform: string;
  osVersion: string;
  crossPlatformId: string | null;
  advertisingId: string | null;
  doNotTrack: boolean;
  lastUpdateTimeSeconds: number;
  iosInstallReceipt: string | null;
}
export declare const appInfo: AppInfo;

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
