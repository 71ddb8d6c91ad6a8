type HeaderMap = Record<string, string>;

export interface OAuthRequest {
  issuer: string;
  clientId: string;
  redirectUrl: string;
  scopes: string[];
  useNonce: true;
  dangerouslyAllowInsecureHttpRequests: false;
  warmAndPrefetchChrome: true;
  androidTrustedWebActivity: boolean;
  iosPrefersEphemeralSession?: boolean;
  extraParameters?: Record<string, string>;
  extraHeaders?: { common: HeaderMap; token: HeaderMap; authorize: HeaderMap };
}

export interface OAuthResult {
  accessToken: string;
  accessTokenExpirationDate: string;
  idToken: string;
  refreshToken: string;
  scopes?: string[];
  /** What else the browser brought back, for example `fwd`: "country=CA". */
  authorizeParameters?: { fwd?: string };
}

/** Signs a person in with the system's browser, by the authorization-code flow with PKCE. */
export interface OAuthClient {
  /** Gets the service's configuration ready, so that the browser opens without a wait. */
  prefetchConfiguration(request: OAuthRequest): Promise<void>;
  /** Rejects with an error that has a `code` and a `message` from the library's fixed vocabulary. */
  authorize(request: OAuthRequest): Promise<OAuthResult | undefined>;
}
export declare const oauthClient: OAuthClient;
