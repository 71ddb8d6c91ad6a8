import { http, parseUrl } from '@ledgora/platform';
import type { UserInfo } from '../account';
import type { IdentityConfig } from '../config';
import type { EndpointUrls } from '../endpoints';
import {
  DPoPSendError,
  type ErrorResponse,
  getObserveAnalyticsError,
  PINAuthError,
  type PINAuthStage,
  ServerError,
  TokenExchangeError,
  UserInfoError,
  withoutQuery,
} from '../errors';
import type { AnalyticsEventsCoordinator, IdentityAnalyticEvent } from '../events';
import { type Experiments, IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT } from '../experiments';
import {
  IDENTITY_ACCESS_TOKEN_PREFIX,
  LOCAL_DEV_API_HOST_POSTFIX,
  LOCAL_DEV_MY_SHOP_HOST_POSTFIX,
} from '../settings';
import type { AccessToken, IdentityAccessToken } from '../tokens';
import {
  mustPass,
  validateDeviceAuthorizationResponse,
  validateDeviceTokenResponse,
  validatePOSXAuthTokenExchangeResponse,
  validateTokenExchangeResponse,
  validateTokenRefreshResponse,
  validateUserInfoResponse,
  validateWebviewLoginResponse,
} from '../validators';
import { mapDeviceAuthorizationVerifyResponse } from './deviceAuthorizationOutcome';
import { type AnswerPair, convertRequestToParams, NetworkUtil } from './NetworkUtil';

export const CLOCK_SKEW_ENABLED_HEADER = 'Vendrix-Clock-Skew-Experiment-Enabled';
/** The form in which the service issues tokens for this app. */
export const TOKEN_TYPE = `${IDENTITY_ACCESS_TOKEN_PREFIX}3`;

const jsonHeaders = { Accept: 'application/json', 'Accept-Encoding': 'gzip' };
const formHeaders = { ...jsonHeaders, 'Content-Type': 'application/x-www-form-urlencoded' };
const tokenHeaders = { ...formHeaders, 'Token-Type': TOKEN_TYPE };
const bearer = (value: string) => ({ Authorization: `Bearer ${value}` });
const isDone = ({ status }: Response) => status === 200 || status === 201;
const serverError = (error_description: string): ErrorResponse => ({
  error: 'server_error',
  error_description,
});
const requestIdOf = (response: Response) => response.headers.get(NetworkUtil.REQUEST_ID_HEADER);

export interface TokenAnswer {
  access_token: string;
  refresh_token: string;
  expires_in: number;
  scope?: string;
  requestId?: string;
}

/** New tokens for the account's own refresh token. */
export interface RefreshRequest {
  grantType: 'refresh';
  idempotencyToken?: string;
}

/** A token for a single destination. */
export interface ExchangeRequest {
  grantType: 'exchange';
  audience?: string;
  destination?: string;
}

/** The token endpoint's response to a login. */
export interface LoginTokens {
  accessToken: string;
  expiresIn: number;
  refreshToken: string;
  idToken: string;
  tokenType: string;
  requestId: string | null;
}

export interface DeviceAuthorization {
  deviceCode: string;
  userCode: string;
  verificationUri?: string;
  verificationUriComplete?: string;
  expiresIn?: number;
  interval?: number;
  requestId: string | null;
}

/** Creates the proof that a request comes from the device that has the key. */
export type ProofGenerator = (method: string, url: string) => Promise<string>;

export interface PINLoginRequest {
  clientId: string;
  email: string;
  pin: string;
  state: string;
  nonce: string;
  codeChallenge: string;
  codeChallengeMethod: string;
}

/** The identity service knows a developer's own shops by another host than the app does. */
const destinationForLocalDevelopment = (destination: string | undefined) =>
  destination?.endsWith(`${LOCAL_DEV_API_HOST_POSTFIX}/admin`)
    ? destination.replace(LOCAL_DEV_API_HOST_POSTFIX, LOCAL_DEV_MY_SHOP_HOST_POSTFIX)
    : destination;

/** The log entry of a successful request, if the service has given it an id. */
const successOf = (
  requestId: string | null,
  method: string,
  message: string,
): IdentityAnalyticEvent['observeLogPayload'] =>
  requestId
    ? {
        status: 'success',
        message,
        statusCode: 200,
        requestId,
        tags: ['IdentityClient', 'IdentityNetworkWrapper', method],
      }
    : undefined;

/** The log entry of a failed request, if the service has given it an id. */
function failureOf(
  error: unknown,
  method: string,
  message: string,
): IdentityAnalyticEvent['observeLogPayload'] {
  if (!(error instanceof UserInfoError && error.requestId)) return undefined;
  const { requestId, statusCode, errorResponse, observeAnalyticsError } = error;
  return {
    status: 'failed',
    message,
    errorDetails: errorResponse.error ?? observeAnalyticsError,
    statusCode,
    requestId,
    tags: ['IdentityClient', 'IdentityNetworkWrapper', method],
  };
}

function toLoginTokens(response: Response, body: AnswerPair['body']): LoginTokens {
  mustPass(validateDeviceTokenResponse(body));
  return {
    accessToken: body.access_token,
    expiresIn: body.expires_in,
    refreshToken: body.refresh_token,
    idToken: body.id_token,
    tokenType: body.token_type,
    requestId: requestIdOf(response),
  };
}

/** All requests to the identity service. Checks the responses and turns failures into typed errors. */
export class IdentityNetworkWrapper {
  constructor(
    private readonly endpoints: EndpointUrls,
    private readonly config: IdentityConfig,
    private readonly experiments: Experiments,
    private readonly networkUtil: NetworkUtil,
    private readonly analytics: AnalyticsEventsCoordinator,
  ) {}

  /** Registers the app by its name, in builds without a fixed client id. */
  async registerIdentityClient(name: string): Promise<string> {
    const { redirectUrl, pinRedirectUrl = null, scopes } = this.config.identityOAuthConfig;
    const response = await http.fetch(this.endpoints.dynamicRegistrationUrl, {
      method: 'POST',
      credentials: 'omit',
      headers: {
        ...this.networkUtil.defaultHeaders,
        ...jsonHeaders,
        'Content-Type': 'application/json',
      },
      body: JSON.stringify({
        confidential: false,
        name,
        public_type: 'mobile',
        redirect_uris: [redirectUrl, pinRedirectUrl],
        scopes: { allowed: scopes },
      }),
    });
    if (response.status !== 200)
      throw new Error(`Client registration failed: ${response.status} ${response.statusText}`);
    return (await response.json()).client_id;
  }

  async requestAudienceId(applicationName: string): Promise<string> {
    if (!this.config.runOnDebugServer)
      throw new Error(
        'requestAudienceId should only be called when `runOnDebugServer` is configured in the IdentityConfig',
      );
    const url = `${this.endpoints.dynamicRegistrationUrl}?name[]=${applicationName}`;
    const response = await http.fetch(url, {
      credentials: 'omit',
      headers: { ...this.networkUtil.defaultHeaders, ...jsonHeaders },
    });
    const id = (await response.json()).applications?.[applicationName]?.client_id;
    if (!id) throw new Error(`No client_id found for application ${applicationName}`);
    return id;
  }

  async userInfo(bearerToken: string, isOnLogin = false): Promise<UserInfo> {
    const startTime = Date.now();
    const { response, body } = await this.networkUtil.resilientFetch(this.endpoints.userInfoUrl, {
      headers: { ...jsonHeaders, ...bearer(bearerToken) },
      // Later, the app asks again at each return, and each failure would delay the other requests.
      maxRetries: isOnLogin ? undefined : 0,
    });
    const requestId = requestIdOf(response);
    const report = (error?: unknown) => {
      const observeLogPayload = error
        ? failureOf(error, 'userInfo', 'User info fetch failed')
        : successOf(requestId, 'userInfo', 'User info fetch success');
      this.analytics.emitEvent({
        type: 'identity_user_info_response',
        observePayload: {
          value: Date.now() - startTime,
          attributes: {
            state: error ? 'failed' : 'success',
            error: error ? getObserveAnalyticsError(error) : undefined,
            isOnLogin,
          },
        },
        ...(observeLogPayload && { observeLogPayload }),
      });
    };
    try {
      if (response.status !== 200) {
        const isAuthError = this.networkUtil.isAuthError(response, body);
        throw new UserInfoError(response.status, isAuthError, requestId, body);
      }
      mustPass(validateUserInfoResponse(body));
    } catch (error) {
      report(error);
      throw error;
    }
    report();
    return {
      sub: body.sub,
      email: body.email,
      emailVerified: body.email_verified,
      givenName: body.given_name,
      familyName: body.family_name,
      locale: body.locale,
      name: body.name,
      tfaEnabled: body.tfa_enabled,
      updatedAt: body.updated_at,
      zoneinfo: body.zoneinfo,
      picture: body.picture,
    };
  }

  exchangeTokens(
    clientId: string,
    token: IdentityAccessToken,
    request: RefreshRequest,
    signal?: AbortSignal,
  ): Promise<TokenAnswer>;
  exchangeTokens(
    clientId: string,
    token: IdentityAccessToken,
    request: ExchangeRequest,
    signal?: AbortSignal,
  ): Promise<Omit<TokenAnswer, 'refresh_token'>>;
  async exchangeTokens(
    clientId: string,
    token: IdentityAccessToken,
    request: RefreshRequest | ExchangeRequest,
    signal?: AbortSignal,
  ): Promise<TokenAnswer> {
    const trustsSkew =
      this.config.clockSkewFailsafeEnabled === true &&
      this.experiments.getExperimentSync(IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT) === true;
    const answer = await this.networkUtil.resilientFetch(this.endpoints.tokenExchangeUrl, {
      method: 'POST',
      signal,
      headers: { ...tokenHeaders, [CLOCK_SKEW_ENABLED_HEADER]: String(trustsSkew) },
      body: this.buildTokenRequestBody(clientId, token, request),
    });
    const body = this.acceptTokens(answer);
    const requestId = requestIdOf(answer.response);
    const validate =
      request.grantType === 'refresh'
        ? validateTokenRefreshResponse
        : validateTokenExchangeResponse;
    mustPass(validate(body));
    return requestId ? { ...body, requestId } : body;
  }

  private buildTokenRequestBody(
    clientId: string,
    token: IdentityAccessToken,
    request: RefreshRequest | ExchangeRequest,
  ): string {
    if (request.grantType === 'refresh')
      return convertRequestToParams({
        grant_type: 'refresh_token',
        refresh_token: token.refreshToken,
        client_id: clientId,
        idempotency_token: request.idempotencyToken,
      });
    const { audience, destination } = request;
    return convertRequestToParams({
      grant_type: this.endpoints.grantTypeTokenExchange,
      audience,
      destination: this.config.runOnDebugServer
        ? destinationForLocalDevelopment(destination)
        : destination,
      subject_token: token.value,
      subject_token_type: this.endpoints.subjectTokenType,
      client_id: clientId,
    });
  }

  /** Starts the login of a device that can't show the login page. */
  async requestDeviceAuthorization(clientId: string): Promise<DeviceAuthorization> {
    const startTime = Date.now();
    const report = (error?: unknown, requestId: string | null = null) => {
      const message = 'Device authorization request success';
      const observeLogPayload = successOf(requestId, 'requestDeviceAuthorization', message);
      this.analytics.emitEvent({
        type: 'identity_mobile_device_authorization_response',
        observePayload: {
          value: Date.now() - startTime,
          attributes: {
            state: error ? 'failed' : 'success',
            error: error ? getObserveAnalyticsError(error) : undefined,
          },
        },
        ...(observeLogPayload && { observeLogPayload }),
      });
    };
    try {
      const { response, body } = await this.networkUtil.resilientFetch(
        this.endpoints.deviceAuthorizationUrl,
        {
          method: 'POST',
          headers: formHeaders,
          body: convertRequestToParams({
            client_id: clientId,
            scope: this.config.identityOAuthConfig.scopes.join('%20'),
          }),
        },
      );
      mustPass(validateDeviceAuthorizationResponse(body));
      const requestId = requestIdOf(response);
      report(undefined, requestId);
      return {
        deviceCode: body.device_code,
        userCode: body.user_code,
        verificationUri: body.verification_uri,
        verificationUriComplete: body.verification_uri_complete,
        expiresIn: body.expires_in,
        interval: body.interval,
        requestId,
      };
    } catch (error) {
      report(error);
      throw error;
    }
  }

  async issueAccessTokenForDeviceCode(deviceCode: string, clientId: string): Promise<LoginTokens> {
    const answer = await this.askForTokensOnce({
      grant_type: 'urn:ietf:params:oauth:grant-type:device_code',
      device_code: deviceCode,
      client_id: clientId,
    });
    return toLoginTokens(answer.response, this.acceptTokens(answer));
  }

  /** Signs the device that shows this code in to the account of the token. */
  async verifyDeviceAuthorization(token: IdentityAccessToken, userCode: string) {
    const { response, body } = await this.networkUtil.resilientFetch(
      this.endpoints.deviceAuthorizationVerifyUrl,
      {
        method: 'POST',
        headers: { ...formHeaders, ...bearer(token.value) },
        body: `user_code=${encodeURIComponent(userCode)}`,
      },
    );
    return mapDeviceAuthorizationVerifyResponse(response.status, body);
  }

  /** Exchanges a login's code for tokens. The app itself has read the code from the final URL. */
  async requestOAuthPostLoginTokens(
    code: string,
    codeVerifier: string,
    clientId: string,
    redirectUrl: string,
  ): Promise<TokenAnswer & { id_token: string }> {
    const answer = await this.networkUtil.resilientFetch(this.endpoints.tokenExchangeUrl, {
      method: 'POST',
      headers: tokenHeaders,
      body: convertRequestToParams({
        grant_type: 'authorization_code',
        code: encodeURIComponent(code),
        redirect_uri: redirectUrl,
        code_verifier: codeVerifier,
        client_id: clientId,
      }),
    });
    return this.acceptTokens(answer);
  }

  /** Exchanges the token of an older point of sale for new ones. */
  async exchangePOSXAuthToken(legacy: {
    clientId: string;
    deviceUUID: string;
    audience: string;
    scopes?: string[];
    destination: string;
    legacyToken: string;
  }): Promise<TokenAnswer & { id_token: string }> {
    const answer = await this.networkUtil.resilientFetch(this.endpoints.tokenExchangeUrl, {
      method: 'POST',
      headers: formHeaders,
      body: convertRequestToParams({
        grant_type: this.endpoints.grantTypeTokenExchange,
        subject_token_type: 'urn:vendrix:oauth:token-type:pos_xauth_token',
        client_id: legacy.clientId,
        device_uuid: legacy.deviceUUID,
        audience: legacy.audience,
        scope: legacy.scopes?.join('%20'),
        destination: legacy.destination,
        subject_token: legacy.legacyToken,
      }),
    });
    const body = this.acceptTokens(answer);
    const requestId = requestIdOf(answer.response);
    mustPass(validatePOSXAuthTokenExchangeResponse(body));
    return requestId ? { ...body, requestId } : body;
  }

  async sendDPoPPublicKey(token: IdentityAccessToken, prove: ProofGenerator): Promise<unknown> {
    const url = this.endpoints.dPoPPublicKeyUrl;
    const { response, body } = await this.networkUtil.resilientFetch(url, {
      method: 'POST',
      headers: { ...formHeaders, ...bearer(token.value) },
      headersForOnce: async () => ({ DPoP: await prove('POST', url) }),
    });
    if (isDone(response)) return body;
    const isAuthError = this.networkUtil.isAuthError(response, body);
    throw new DPoPSendError(response.status, isAuthError, body, requestIdOf(response));
  }

  /** Checks a staff member's PIN and returns the URL at which their login continues. */
  async requestPINAuthorizationUrl(
    token: IdentityAccessToken,
    login: PINLoginRequest,
    prove: ProofGenerator,
  ): Promise<string> {
    const stage = 'loginURLRequest';
    const redirectUrl = this.pinRedirectUrl(stage);
    const url = this.endpoints.pinLoginUrl;
    const { response, body } = await this.networkUtil.resilientFetch(url, {
      method: 'POST',
      headers: { ...jsonHeaders, 'Content-Type': 'application/json', ...bearer(token.value) },
      headersForOnce: async () => ({ DPoP: await prove('POST', url) }),
      body: JSON.stringify({
        client_id: login.clientId,
        scopes: this.config.identityOAuthConfig.scopes,
        redirect_uri: redirectUrl,
        email: login.email,
        pin: login.pin,
        response_type: 'code',
        state: login.state,
        nonce: login.nonce,
      }),
    });
    const { status } = response;
    const requestId = requestIdOf(response);
    if (!isDone(response)) {
      const isAuthError = this.networkUtil.isInvalidAccessTokenError(response, body);
      throw new PINAuthError(status, isAuthError, body, requestId, stage);
    }
    if (!body.oauth_url) {
      const reason = serverError('No oauth_url found in response');
      throw new PINAuthError(status, false, reason, requestId, stage);
    }
    return `${body.oauth_url}&code_challenge=${login.codeChallenge}&code_challenge_method=${login.codeChallengeMethod}`;
  }

  async requestPINAuthorizationCode(
    token: IdentityAccessToken,
    authorizationUrl: string,
    state: string,
  ): Promise<string> {
    const { response, body } = await this.networkUtil.resilientFetch(authorizationUrl, {
      headers: bearer(token.value),
    });
    const fail = (status: number, reason: ErrorResponse) => {
      const isAuthError = this.networkUtil.isAuthError(response, body);
      return new PINAuthError(status, isAuthError, reason, requestIdOf(response), 'authorization');
    };
    if (!isDone(response)) throw fail(response.status, body);
    const answer = parseUrl(response.url)?.searchParams;
    const code = answer?.get('code');
    if (!code) throw fail(500, serverError('No code found in response url'));
    if (answer?.get('state') !== state)
      throw fail(500, serverError('The response url is for another login'));
    return code;
  }

  async issueAccessTokenForPINCode(
    code: string,
    clientId: string,
    codeVerifier: string,
  ): Promise<LoginTokens> {
    const stage = 'tokenExchange';
    const { response, body } = await this.askForTokensOnce({
      grant_type: 'authorization_code',
      code: encodeURIComponent(code),
      redirect_uri: this.pinRedirectUrl(stage),
      code_verifier: codeVerifier,
      client_id: clientId,
    });
    if (response.status === 200) return toLoginTokens(response, body);
    const isAuthError = this.networkUtil.isAuthError(response, body);
    throw new PINAuthError(response.status, isAuthError, body, requestIdOf(response), stage);
  }

  private pinRedirectUrl(stage: PINAuthStage): string {
    const { pinRedirectUrl } = this.config.identityOAuthConfig;
    if (pinRedirectUrl) return pinRedirectUrl;
    const reason = {
      error: 'configuration_error',
      error_description: "No 'pinRedirectUrl' found in IdentityConfig.",
    };
    throw new PINAuthError(400, false, reason, '', stage);
  }

  /** Returns the response's body if the service has issued tokens. */
  private acceptTokens({ response, body }: AnswerPair): AnswerPair['body'] {
    if (response.status === 200) return body;
    const isAuthError = this.networkUtil.isAuthError(response, body);
    throw new TokenExchangeError(response.status, isAuthError, body, requestIdOf(response));
  }

  /** Never retries: the callers do so themselves, or have a code that is valid only once. */
  private async askForTokensOnce(form: Record<string, string>): Promise<AnswerPair> {
    const response = await http.fetch(this.endpoints.tokenExchangeUrl, {
      method: 'POST',
      credentials: 'omit',
      headers: { ...this.networkUtil.defaultHeaders, ...tokenHeaders },
      body: convertRequestToParams(form),
    });
    return { response, body: await response.json() };
  }

  /** Requests the URL at which a web view signs in, and the cookies that it needs there. */
  async requestWebviewLoginUrl(
    token: AccessToken,
    endpoint: string,
    finalUrl: string,
    extraHeaders: Record<string, string> = {},
    signal?: AbortSignal,
  ) {
    const url = `${endpoint}/login/webview?toravel_sessions_supported=true&final_url=${encodeURIComponent(finalUrl)}`;
    const { response, body } = await this.networkUtil.resilientFetchWithToken(
      url,
      {
        method: 'POST',
        credentials: 'include',
        headers: { ...jsonHeaders, ...extraHeaders },
        signal,
        // The caller retries by itself, and the user is waiting.
        maxRetries: 0,
        isUrgent: true,
      },
      token,
    );
    const requestId = requestIdOf(response);
    const fail = (reason: string) =>
      new ServerError(response.status, new Error(reason), withoutQuery(url), requestId);
    // The error leaves out the headers, since they contain the cookies that sign the user in.
    if (response.status !== 200) throw fail(String(response.status));
    const cookies = response.headers.get('set-cookie');
    if (!cookies) throw fail('No cookies found on webview login call');
    mustPass(validateWebviewLoginResponse(body));
    return { url: body.url as string, expiresAt: body.expires_at as number, cookies, requestId };
  }

  async logout(token: IdentityAccessToken, sendIdTokenHint = true): Promise<Response> {
    const hint =
      sendIdTokenHint && token.idToken ? `?id_token_hint=${encodeURIComponent(token.idToken)}` : '';
    const { response } = await this.networkUtil.resilientFetch(this.endpoints.logoutUrl + hint, {
      method: 'DELETE',
      headers: { Accept: 'text/html', 'Accept-Encoding': 'gzip', ...bearer(token.value) },
    });
    return response;
  }

  deleteAccount = (token: IdentityAccessToken) =>
    this.networkUtil.resilientFetch(this.endpoints.deleteAccountUrl, {
      method: 'POST',
      headers: { ...jsonHeaders, ...bearer(token.value) },
    });
}
