import { buildSettings } from '../build/settings';
import type * as device from './device';

export const deviceInfo: device.DeviceInfo = {
  applicationName: 'Ledgora',
  appVersion: '1.0.0',
  buildNumber: '1',
  bundleId: 'com.vendrix.banking',
  deviceId: 'simulator',
  brand: 'Ledgora',
  manufacturer: 'Ledgora',
  model: 'Simulated phone',
  systemName: 'Android',
  systemVersion: '15',
};

export const appInfo: device.AppInfo = {
  buildFlavour: buildSettings.flavour,
  buildNumber: deviceInfo.buildNumber,
  appVersion: deviceInfo.appVersion,
  buildIdentifier: `${deviceInfo.appVersion}-${buildSettings.serviceEnvironment}`,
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
