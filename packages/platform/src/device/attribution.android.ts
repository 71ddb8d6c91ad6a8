import * as Application from 'expo-application';
import type * as attribution from './attribution';

export const getDeviceIdForVendor: typeof attribution.getDeviceIdForVendor = async () =>
  Application.getAndroidId() || null;
export const getInstallReferrerInfo: typeof attribution.getInstallReferrerInfo = async () =>
  (await Application.getInstallReferrerAsync()) || null;
export const requestAttributionToken: typeof attribution.requestAttributionToken = async () => null;
