/**
 * The host application's part in signing in: web-view cookies, key pairs and a fallback storage.
 */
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
  /**
   * Returns the key pair with this name. Creates it if there is none or if a new one is requested.
   */
  generateProofOfPossessionKeys(
    keyName: string,
    accessGroup: string,
    isRotation: boolean,
  ): Promise<{ keyComponents: { modulus: string; publicExponent: string } }>;
  deleteProofOfPossessionKeys(keyName: string): Promise<void>;
  /** The text's RS256 signature in base64. */
  signWithProofOfPossessionKey(keyName: string, accessGroup: string, text: string): Promise<string>;
  /**
   * Signs in without the user, for automated runs. Returns the address at which the login ended.
   */
  openLoginAuth(
    authorizationUrl: string,
    redirectUrl: string,
    headers: Record<string, string>,
    isTestAccount: boolean,
    password?: string,
  ): Promise<string>;
  /** Tokens that move to the user's next phone, by account. */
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
/** Undefined if the host application doesn't have it. */
export declare const identityModule: VendrixIdentityModule | undefined;

export interface BackgroundModule {
  /** Keeps the app from locking itself while the user signs in with the browser. */
  setAuthenticating(isAuthenticating: boolean): void;
}
export declare const backgroundModule: BackgroundModule;
