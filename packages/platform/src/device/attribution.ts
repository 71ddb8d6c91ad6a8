/** Names the phone to all apps of one maker; nothing where the system has no such id. */
export declare function getDeviceIdForVendor(): Promise<string | null>;
/** What the shop that the app came from says of the way there. */
export declare function getInstallReferrerInfo(): Promise<string | null>;
/** Only other systems than Android give one. */
export declare function requestAttributionToken(): Promise<string | null>;
