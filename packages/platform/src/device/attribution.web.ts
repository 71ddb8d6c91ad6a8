import type * as attribution from './attribution';

export const getDeviceIdForVendor: typeof attribution.getDeviceIdForVendor = async () => null;
export const getInstallReferrerInfo: typeof attribution.getInstallReferrerInfo = async () => null;
export const requestAttributionToken: typeof attribution.requestAttributionToken = async () => null;
