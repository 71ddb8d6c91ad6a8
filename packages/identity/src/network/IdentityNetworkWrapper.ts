import { http } from '@ledgora/platform';
import type { UserInfo } from '../account';
import type { IdentityConfig } from '../config';
import type { EndpointUrls } from '../endpoints';
import {
  getObserveAnalyticsError,
  ServerError,
  safeGetNumberProperty,
  safeGetStringProperty,
  TokenExchangeError,
  UserInfoError,
  withoutQuery,
} from '../errors';
import type { AnalyticsEventsCoordinator, IdentityAnalyticEvent } from '../events';
import { type Experiments, IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT } from '../experiments';
import { IDENTITY_ACCESS_TOKEN_PREFIX } from '../settings';
import type { AccessToken, IdentityAccessToken } from '../tokens';
import {
  mustPass,
  validateTokenRefreshResponse,
  validateUserInfoResponse,
  validateWebviewLoginResponse,
} from '../validators';
import { convertRequestToParams, NetworkUtil } from './NetworkUtil';

export const CLOCK_SKEW_ENABLED_HEADER = 'Vendrix-Clock-Skew-Experiment-Enabled';
/** The form in which the service issues tokens for this app. */
export const TOKEN_TYPE = `${IDENTITY_ACCESS_TOKEN_PREFIX}3`;

const jsonHeaders = { Accept: 'application/json', 'Accept-Encoding': 'gzip' };
const formHeaders = { ...jsonHeaders, 'Content-Type': 'application/x-www-form-urlencoded' };
const tokenHeaders = { ...formHeaders, 'Token-Type': TOKEN_TYPE };
const bearer = (value: string) => ({ Authorization: `Bearer ${value}` });
const requestIdOf = (response: Response) => response.headers.get(NetworkUtil.REQUEST_ID_HEADER);

export interface TokenAnswer {
  access_token: string;
  refresh_token: string;
  expires_in: number;
  scope?: string;
  requestId?: string;
}

/** An error's own account of itself for the log, when the service can look its request up. */
function logPayloadOf(error: unknown, method: string, failure: string, success: string) {
  const tags = ['IdentityClient', 'IdentityNetworkWrapper', method];
  const requestId = safeGetStringProperty(error, 'requestId');
  if (!requestId || !(error instanceof UserInfoError || error instanceof ServerError))
    return { failed: undefined, tags, success };
  const details = error instanceof UserInfoError ? error.errorResponse.error : undefined;
  const failed = {
    status: 'failed' as const,
    message: failure,
    errorDetails: details ?? getObserveAnalyticsError(error),
    statusCode: safeGetNumberProperty(error, 'statusCode'),
    requestId,
    tags,
  };
  return { failed, tags, success };
}

/** Every request to the identity service, with the answers checked and the failures named. */
export class IdentityNetworkWrapper {
  constructor(
    private readonly endpoints: EndpointUrls,
    private readonly config: IdentityConfig,
    private readonly experiments: Experiments,
    private readonly networkUtil: NetworkUtil,
    private readonly analytics: AnalyticsEventsCoordinator,
  ) {}

  /** Registers a client by its name, for builds that have no fixed id. */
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
    });
    const requestId = requestIdOf(response);
    const report = (error?: unknown) => {
      const log = logPayloadOf(
        error,
        'userInfo',
        'User info fetch failed',
        'User info fetch success',
      );
      const observeLogPayload: IdentityAnalyticEvent['observeLogPayload'] =
        error || !requestId
          ? log.failed
          : { status: 'success', message: log.success, statusCode: 200, requestId, tags: log.tags };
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

  /** New tokens for a refresh token. */
  async refreshTokens(
    clientId: string,
    { refreshToken }: IdentityAccessToken,
    idempotencyToken?: string,
    signal?: AbortSignal,
  ): Promise<TokenAnswer> {
    const trustsSkew =
      this.config.clockSkewFailsafeEnabled === true &&
      this.experiments.getExperimentSync(IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT) === true;
    const { response, body } = await this.networkUtil.resilientFetch(
      this.endpoints.tokenExchangeUrl,
      {
        method: 'POST',
        signal,
        headers: { ...tokenHeaders, [CLOCK_SKEW_ENABLED_HEADER]: String(trustsSkew) },
        body: convertRequestToParams({
          grant_type: 'refresh_token',
          refresh_token: refreshToken,
          client_id: clientId,
          idempotency_token: idempotencyToken,
        }),
      },
    );
    const requestId = requestIdOf(response);
    if (response.status !== 200) {
      const isAuthError = this.networkUtil.isAuthError(response, body);
      throw new TokenExchangeError(response.status, isAuthError, body, requestId);
    }
    mustPass(validateTokenRefreshResponse(body));
    return requestId ? { ...body, requestId } : body;
  }

  /** The address at which a web view gets signed in, with the cookies that it needs there. */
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
      },
      token,
    );
    const requestId = requestIdOf(response);
    const fail = (reason: string) =>
      new ServerError(response.status, new Error(reason), withoutQuery(url), requestId);
    // The headers stay out of it: they carry the very cookies that sign the person in.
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
