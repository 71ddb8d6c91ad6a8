import { buildSettings } from '../build/settings';
import { buildIdentifier, deviceInfo } from './device';

/** The running build and the phone under it, read once. */
export interface AppInfo {
  /** "release" in the builds that customers get. */
  buildFlavour: string;
  /** A text of digits. */
  buildNumber: string;
  appVersion: string;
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

export const appInfo: AppInfo = {
  buildFlavour: buildSettings.flavour,
  buildNumber: deviceInfo.buildNumber,
  appVersion: deviceInfo.appVersion,
  buildIdentifier,
  bundleIdentifier: deviceInfo.bundleId,
  deviceManufacturer: deviceInfo.manufacturer,
  deviceModel: deviceInfo.model,
  platform: deviceInfo.systemName,
  osVersion: deviceInfo.systemVersion,
  crossPlatformId: null,
  advertisingId: null,
  doNotTrack: true,
  lastUpdateTimeSeconds: 0,
  iosInstallReceipt: null,
};
