import { identityModule } from '@ledgora/platform';
import type { Account } from '../account';
import {
  NetworkError,
  safeGetNumberProperty,
  safeGetStringProperty,
  TokenExchangeError,
  WebviewLoginError,
} from '../errors';
import type { AnalyticsEventsCoordinator } from '../events';
import { extractCookiesAndDomains } from '../network/cookies';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { AccessToken } from '../tokens';
import { isIdentityHost, isToravelAdminHost } from '../urls';
import type { OAuthTokenManager } from './TokenManager';

const WEBVIEW_AUTH_TIMEOUT = 30_000;

export interface HandOffOptions {
  optionalAdditionalHeaders?: Record<string, string>;
  /** Keeps the cookies that the web views already have. */
  forwardExistingWebviewCookiesForReauth?: boolean;
}

type Stage = 'initial_cookie_clear' | 'token_exchange' | 'login_webview' | 'redirection';

function nativeModule() {
  if (!identityModule) throw new Error('VendrixIdentityModule is missing');
  return identityModule;
}

/** The person has logged out, or somebody else has signed in, while the hand-off ran. */
class StaleHandOffError extends Error {}

/** Signs the app's web views in, so that pages of the admin web app know who is there. */
export class WebviewAuthenticator {
  private pending?: { sub: string; promise: Promise<void> };
  /** Clearing all cookies begins a new one; hand-offs of an older one must not sign anybody in. */
  private generation = {};

  constructor(
    private readonly tokenManager: OAuthTokenManager,
    private readonly network: IdentityNetworkWrapper,
    private readonly identityUrl: string,
    private readonly userAgent: string,
    private readonly analytics: AnalyticsEventsCoordinator,
  ) {}

  authenticateWebviews(
    account: Account,
    audience: string,
    scope: string,
    endpoint: string,
    finalUrl: string,
    options?: HandOffOptions,
  ): Promise<void> {
    const { sub } = account.userInfo;
    if (this.pending?.sub === sub) return this.pending.promise;
    const getToken = () => this.tokenManager.requestAccess(account, { audience, scopes: [scope] });
    const handOff = this.handOver(getToken, endpoint, finalUrl, options);
    let timer: ReturnType<typeof setTimeout>;
    const timeout = new Promise<never>((_, reject) => {
      timer = setTimeout(
        () => reject(new WebviewLoginError('timeout', new Error('Timed out'))),
        WEBVIEW_AUTH_TIMEOUT,
      );
    });
    const promise = Promise.race([handOff, timeout]).finally(() => {
      clearTimeout(timer);
      if (this.pending?.promise === promise) this.pending = undefined;
    });
    this.pending = { sub, promise };
    return promise;
  }

  authenticateWebviewsWithToken = (token: AccessToken, endpoint: string, finalUrl: string) =>
    this.handOver(async () => token, endpoint, finalUrl);

  async clearCookies(domain: string) {
    await nativeModule().clearDomainWebviewCookies(domain);
    await nativeModule().clearDomainWebviewCookies(this.identityUrl);
  }

  async clearAllCookies() {
    this.pending = undefined;
    this.generation = {};
    await nativeModule().clearAllWebviewCookies();
  }

  private async handOver(
    getToken: () => Promise<AccessToken>,
    endpoint: string,
    finalUrl: string,
    {
      optionalAdditionalHeaders: headers = {},
      forwardExistingWebviewCookiesForReauth = false,
    }: HandOffOptions = {},
  ): Promise<void> {
    const { generation } = this;
    const refuseWhenStale = () => {
      if (generation !== this.generation) throw new StaleHandOffError('The session has ended');
    };
    let stage: Stage = 'initial_cookie_clear';
    try {
      if (!URL.canParse(endpoint)) throw new Error(`endpoint=${endpoint} was not a valid URL`);
      if (!forwardExistingWebviewCookiesForReauth) await nativeModule().clearAllWebviewCookies();

      stage = 'token_exchange';
      const token = await getToken();

      stage = 'login_webview';
      const login = await this.network.requestWebviewLoginUrl(token, endpoint, finalUrl, headers);
      const { cookieStrings, domains } = extractCookiesAndDomains(login.cookies, endpoint);
      refuseWhenStale();

      stage = 'redirection';
      await nativeModule().followIdentityWebviewRedirects(
        this.userAgent,
        endpoint,
        login.url,
        cookieStrings,
        domains,
        { ...headers, ...this.authorizationFor(login.url, token) },
      );
      if (generation !== this.generation) {
        await nativeModule().clearAllWebviewCookies();
        refuseWhenStale();
      }
      this.analytics.emitEvent({ type: 'identity_mobile_webviewauth_success' });
    } catch (cause) {
      throw this.report(new WebviewLoginError(stage, cause));
    }
  }

  /** The person's token goes to Vendrix's own pages alone, wherever the answer points. */
  private authorizationFor = (url: string, token: AccessToken): Record<string, string> =>
    url.startsWith('https://') && (isToravelAdminHost(url) || isIdentityHost(url))
      ? { Authorization: `Bearer ${token.value}` }
      : {};

  private report(error: WebviewLoginError): WebviewLoginError {
    const { underlyingError: cause, errorStage, observeAnalyticsError } = error;
    const requestId = safeGetStringProperty(cause, 'supportErrorCode');
    const details =
      cause instanceof TokenExchangeError
        ? cause.errorResponse.error
        : cause instanceof NetworkError
          ? 'network_error'
          : undefined;
    this.analytics.emitEvent({
      type: 'identity_mobile_webviewauth_failure',
      observePayload: { attributes: { error: observeAnalyticsError } },
      ...(requestId && {
        observeLogPayload: {
          status: 'failed',
          message: `Webview authentication failed at stage [${errorStage}]`,
          errorDetails: details ?? observeAnalyticsError,
          statusCode: safeGetNumberProperty(cause, 'statusCode'),
          requestId,
          tags: ['IdentityClient', 'WebviewAuthenticator', 'authenticateWebviews'],
        },
      }),
    });
    return error;
  }
}
