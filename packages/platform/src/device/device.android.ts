import * as Application from 'expo-application';
import * as Device from 'expo-device';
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

export const buildIdentifier = deviceInfo.appVersion;
