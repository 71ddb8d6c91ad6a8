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
  /** Further parameters that the browser returned, for example `fwd`: "country=CA". */
  authorizeParameters?: { fwd?: string };
}

/** Signs the user in with the system's browser, by the authorization-code flow with PKCE. */
export interface OAuthClient {
  /** Fetches the service's configuration in advance, so that the browser opens without a delay. */
  prefetchConfiguration(request: OAuthRequest): Promise<void>;
  /** Rejects with an error that has a `code` and a `message` from the library's fixed vocabulary. */
  authorize(request: OAuthRequest): Promise<OAuthResult | undefined>;
}
export declare const oauthClient: OAuthClient;
