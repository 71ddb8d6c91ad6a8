import { appInfo } from '@ledgora/platform';

/** "release" in the builds that customers get. */
export const BUILD_FLAVOUR = appInfo.buildFlavour;
export const BUILD_NUMBER = appInfo.buildNumber;
export const APP_VERSION = appInfo.appVersion;
/** The version, for some builds followed by "-" and a suffix. */
export const BUILD_IDENTIFIER = appInfo.buildIdentifier;
export const BUNDLE_IDENTIFIER = appInfo.bundleIdentifier;
export const DEVICE_MANUFACTURER = appInfo.deviceManufacturer;
export const DEVICE_MODEL = appInfo.deviceModel;
/** The system's name: "Android". */
export const PLATFORM = appInfo.platform;
export const OS_VERSION = appInfo.osVersion;
export const CROSS_PLATFORM_ID = appInfo.crossPlatformId;
export const ADVERTISING_ID = appInfo.advertisingId;
export const DO_NOT_TRACK = appInfo.doNotTrack;
export const LAST_UPDATE_TIME_SECONDS = appInfo.lastUpdateTimeSeconds;
export const IOS_INSTALL_RECEIPT = appInfo.iosInstallReceipt;
