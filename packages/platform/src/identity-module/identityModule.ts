/** The host application's part in signing in: web-view cookies, key pairs, a store of last resort. */
export interface VendrixIdentityModule {
  followIdentityWebviewRedirects(
    userAgent: string,
    endpoint: string,
    loginUrl: string,
    cookies: string[],
    domains: string[],
    headers: Record<string, string>,
    signal?: AbortSignal,
  ): Promise<void>;
  clearDomainWebviewCookies(domain: string): Promise<void>;
  clearAllWebviewCookies(): Promise<void>;
  /** A key pair kept under this name: made when there is none, or when a new one is asked for. */
  generateProofOfPossessionKeys(
    keyName: string,
    accessGroup: string,
    isRotation: boolean,
  ): Promise<{ keyComponents: { modulus: string; publicExponent: string } }>;
  deleteProofOfPossessionKeys(keyName: string): Promise<void>;
  /** The text's RS256 signature in base64. */
  signWithProofOfPossessionKey(keyName: string, accessGroup: string, text: string): Promise<string>;
  /** Signs in without a person, for automated runs; gives the address that the login ended at. */
  openLoginAuth(
    authorizationUrl: string,
    redirectUrl: string,
    headers: Record<string, string>,
    isTestAccount: boolean,
    password?: string,
  ): Promise<string>;
  /** Tokens that move to the person's next phone, by their account. */
  getBlockStoreAccountUUIDsAndroid(): Promise<string[]>;
  getBlockStoreTokensForIdAndroid(
    uuid: string,
  ): Promise<{ idToken: string; refreshToken: string } | null>;
  saveBlockStoreTokensAndroid(uuid: string, idToken: string, refreshToken: string): Promise<void>;
  removeBlockStoreAccountAndroid(uuid: string): Promise<void>;
  fallbackStorageGetStringAndroid(key: string): Promise<string | null>;
  fallbackStorageSetStringAndroid(key: string, value: string): Promise<void>;
  fallbackStorageRemoveStringAndroid(key: string): Promise<void>;
}
/** Absent where the host application doesn't have it. */
export declare const identityModule: VendrixIdentityModule | undefined;

export interface BackgroundModule {
  /** Keeps the app from locking itself while the person is in the browser on its behalf. */
  setAuthenticating(isAuthenticating: boolean): void;
}
export declare const backgroundModule: BackgroundModule;
