import { createLock } from '@ledgora/platform';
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
import { nativeModule } from './nativeModule';
import { Session } from './Session';
import type { TestAccountHelper } from './TestAccountHelper';
import type { OAuthTokenManager } from './TokenManager';
import type { WebviewCookies } from './WebviewCookies';

const WEBVIEW_AUTH_TIMEOUT = 30_000;

export interface HandOffOptions {
  optionalAdditionalHeaders?: Record<string, string>;
  /** Keeps the web views' present cookies. */
  forwardExistingWebviewCookiesForReauth?: boolean;
}

type Stage = 'initial_cookie_clear' | 'token_exchange' | 'login_webview' | 'redirection';

/** The user's token is sent only to Vendrix's own hosts, and only by HTTPS. */
const mayHaveToken = (url: string) =>
  url.startsWith('https://') && (isToravelAdminHost(url) || isIdentityHost(url));

/** Signs the app's web views in to the admin web app. */
export class WebviewAuthenticator {
  private pending?: { session: Session; promise: Promise<void> };
  /** Aborted and replaced when all cookies are cleared, which ends the sign-ins in progress. */
  private generation = new AbortController();
  /** An aborted sign-in clears its cookies before the next one sets others. */
  private readonly withLock = createLock();

  constructor(
    private readonly tokenManager: OAuthTokenManager,
    private readonly network: IdentityNetworkWrapper,
    private readonly identityUrl: string,
    private readonly userAgent: string,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly testAccountHelper: TestAccountHelper,
    private readonly cookies: WebviewCookies,
  ) {}

  authenticateWebviews(
    account: Account,
    audience: string,
    scope: string,
    endpoint: string,
    finalUrl: string,
    options?: HandOffOptions,
  ): Promise<void> {
    const { session } = account;
    if (this.pending?.session === session) return this.pending.promise;
    const getToken = () => this.tokenManager.requestAccess(account, { audience, scopes: [scope] });
    const promise = this.inTime(session, (signal) =>
      this.handOver(getToken, endpoint, finalUrl, options, session, signal),
    ).finally(() => {
      if (this.pending?.promise === promise) this.pending = undefined;
    });
    this.pending = { session, promise };
    return promise;
  }

  authenticateWebviewsWithToken(token: AccessToken, endpoint: string, finalUrl: string) {
    const session = token.logoutMarker instanceof Session ? token.logoutMarker : undefined;
    return this.inTime(session, (signal) =>
      this.handOver(async () => token, endpoint, finalUrl, {}, session, signal),
    );
  }

  async clearCookies(domain: string) {
    await this.cookies.clearDomain(domain);
    await this.cookies.clearDomain(this.identityUrl);
  }

  async clearAllCookies() {
    this.pending = undefined;
    this.generation.abort();
    this.generation = new AbortController();
    await this.cookies.clearAll();
  }

  /** Retries to clear a previous user's cookies. Rejects while some may remain. */
  async clearLeftCookies() {
    if (!(await this.cookies.mayBeOfOthers())) return;
    // Waits for a sign-in in progress, which clears them, too, and then sets others.
    await this.withLock(async () => {
      if (await this.cookies.mayBeOfOthers()) await this.cookies.clearAll();
    });
  }

  /** Limits the time of a sign-in, since the next one waits for it. */
  private inTime(session: Session | undefined, begin: (signal: AbortSignal) => Promise<void>) {
    const waiting = new AbortController();
    const giveUp = () => waiting.abort();
    const ends = [this.generation.signal, ...(session ? [session.signal] : [])];
    for (const end of ends) end.addEventListener('abort', giveUp);
    let timer: ReturnType<typeof setTimeout>;
    const timeout = new Promise<never>((_, reject) => {
      timer = setTimeout(() => {
        reject(new WebviewLoginError('timeout', new Error('Timed out')));
        giveUp();
      }, WEBVIEW_AUTH_TIMEOUT);
    });
    return Promise.race([begin(waiting.signal), timeout]).finally(() => {
      clearTimeout(timer);
      for (const end of ends) end.removeEventListener('abort', giveUp);
    });
  }

  private handOver(
    getToken: () => Promise<AccessToken>,
    endpoint: string,
    finalUrl: string,
    {
      optionalAdditionalHeaders = {},
      forwardExistingWebviewCookiesForReauth = false,
    }: HandOffOptions = {},
    session: Session | undefined,
    signal: AbortSignal,
  ): Promise<void> {
    const { generation } = this;
    const isOvertaken = () => generation.signal.aborted || !!session?.loggedOut;
    const refuseWhenOvertaken = () => {
      if (isOvertaken() || signal.aborted) throw new Error('Nobody waits for it any longer');
    };
    return this.withLock(async () => {
      let stage: Stage = 'initial_cookie_clear';
      try {
        if (!URL.canParse(endpoint)) throw new Error(`endpoint=${endpoint} was not a valid URL`);
        if (!mayHaveToken(endpoint)) throw new Error('The endpoint is none of Vendrix');
        refuseWhenOvertaken();
        const headers = {
          ...optionalAdditionalHeaders,
          ...this.testAccountHelper.getCloudflareBypassHeader(),
        };
        if (!forwardExistingWebviewCookiesForReauth || (await this.cookies.mayBeOfOthers()))
          await this.cookies.clearAll();

        stage = 'token_exchange';
        const token = await getToken();

        stage = 'login_webview';
        const login = await this.network.requestWebviewLoginUrl(
          token,
          endpoint,
          finalUrl,
          headers,
          signal,
        );
        refuseWhenOvertaken();
        const { cookieStrings, domains } = extractCookiesAndDomains(login.cookies, endpoint);

        stage = 'redirection';
        await nativeModule().followIdentityWebviewRedirects(
          this.userAgent,
          endpoint,
          login.url,
          cookieStrings,
          domains,
          {
            ...headers,
            ...(mayHaveToken(login.url) && { Authorization: `Bearer ${token.value}` }),
          },
          signal,
        );
        refuseWhenOvertaken();
        this.analytics.emitEvent({ type: 'identity_mobile_webviewauth_success' });
      } catch (cause) {
        // A late answer may have set its cookies anyway.
        if (isOvertaken()) await this.clearCookies(endpoint).catch(() => {});
        throw this.report(new WebviewLoginError(stage, cause));
      }
    });
  }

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
