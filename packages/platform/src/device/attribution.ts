/** The phone's id for all apps of one vendor; null if the system has none. */
export declare function getDeviceIdForVendor(): Promise<string | null>;
/** The install referrer: what the app store tells about how the user found the app. */
export declare function getInstallReferrerInfo(): Promise<string | null>;
/** Only systems other than Android have one. */
export declare function requestAttributionToken(): Promise<string | null>;
