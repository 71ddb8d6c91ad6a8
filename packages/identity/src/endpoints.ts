/** The URLs of the identity service. */
export const createEndpointUrls = (issuer: string, chromeCustomTabAndroid?: boolean) =>
  ({
    issuer,
    loginUrl: `${issuer}/oauth/authorize`,
    oauthTokenKeys: `${issuer}/oauth/discovery/keys`,
    tokenExchangeUrl: `${issuer}/oauth/token`,
    dynamicRegistrationUrl: `${issuer}/oauth/client`,
    deviceAuthorizationUrl: `${issuer}/oauth/device_authorization`,
    deviceAuthorizationVerifyUrl: `${issuer}/oauth/device_auth/verify`,
    userInfoUrl: `${issuer}/oauth/userinfo`,
    logoutUrl: `${issuer}/api/v1/logout`,
    deleteAccountUrl: `${issuer}/api/v1/erasure_requests`,
    dPoPPublicKeyUrl: `${issuer}/api/v1/dpop_public_keys`,
    pinLoginUrl: `${issuer}/api/v1/pin_account_logins`,
    grantTypeTokenExchange: 'urn:ietf:params:oauth:grant-type:token-exchange',
    subjectTokenType: 'urn:ietf:params:oauth:token-type:access_token',
    useNonce: true,
    dangerouslyAllowInsecureHttpRequests: false,
    warmAndPrefetchChrome: true,
    androidTrustedWebActivity: chromeCustomTabAndroid !== true,
  }) as const;

export type EndpointUrls = ReturnType<typeof createEndpointUrls>;
