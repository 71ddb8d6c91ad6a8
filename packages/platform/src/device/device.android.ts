import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { buildSettings } from '../build/settings';
import type * as device from './device';

export const deviceInfo: device.DeviceInfo = {
  applicationName: Application.applicationName ?? 'Ledgora',
  appVersion: Application.nativeApplicationVersion ?? '',
  buildNumber: Application.nativeBuildVersion ?? '0',
  bundleId: Application.applicationId ?? '',
  deviceId: Device.designName ?? '',
  brand: Device.brand ?? '',
  manufacturer: Device.manufacturer ?? '',
  model: Device.modelName ?? '',
  systemName: 'Android',
  systemVersion: Device.osVersion ?? '',
};

export const appInfo: device.AppInfo = {
  buildFlavour: buildSettings.flavour,
  buildNumber: deviceInfo.buildNumber,
  appVersion: deviceInfo.appVersion,
  buildIdentifier: deviceInfo.appVersion,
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
