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

export const buildIdentifier = `${deviceInfo.appVersion}-${buildSettings.serviceEnvironment}`;
