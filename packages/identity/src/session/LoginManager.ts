import type { ObservabilityClient } from '@ledgora/observability';
import { inOwnWindow, type OAuthRequest, type OAuthResult, oauthClient } from '@ledgora/platform';
import { type Account, parseIdToken } from '../account';
import type { IdentityConfig } from '../config';
import type { EndpointUrls } from '../endpoints';
import { AppAuthError, LoggedOutError, LoginInProgressError } from '../errors';
import type { AnalyticsEventsCoordinator, IdentityAnalyticEvent } from '../events';
import { TOKEN_TYPE } from '../network/IdentityNetworkWrapper';
import type { SettingsPersistency } from '../storage';
import type { AccountManagerImpl } from './AccountManager';
import {
  buildLoginBrowserResponseAnalyticsEvent,
  buildLoginResponseAnalyticsEvent,
  type LoginAttributes,
} from './loginEvents';
import {
  buildAdditionalParameters,
  countryCodeOf,
  type LoginOptions,
  OBSERVE_LOGIN_TYPE,
} from './loginParameters';
import type { Sessions } from './Session';
import type { TestAccountHelper } from './TestAccountHelper';
import type { TestAccountLoginService } from './TestAccountLoginService';

export interface LoginParams extends LoginOptions {
  clientId: string;
  config: IdentityConfig;
  endpointUrls: EndpointUrls;
}

/** The state of one login, while another may replace it. */
export interface LoginTurn {
  /** Aborted when the login is abandoned. */
  signal: AbortSignal;
  /** Whether a later login has replaced it, or it would replace a user who is signed in by now. */
  isOutdated: () => boolean;
}

/** Runs one login at a time. */
export class LoginManager {
  private loginInProcess?: AbortController;
  private latest?: AbortController;
  private readonly service: OAuthLoginService;

  constructor(
    settings: SettingsPersistency,
    accountManager: AccountManagerImpl,
    analytics: AnalyticsEventsCoordinator,
    private readonly observabilityClient: ObservabilityClient,
    private readonly sessions: Sessions,
    private readonly testAccountHelper: TestAccountHelper,
    private readonly testAccountLoginService: TestAccountLoginService,
  ) {
    this.service = new OAuthLoginService(analytics, accountManager, settings, sessions);
  }

  get isLoginInProgress() {
    return this.loginInProcess !== undefined;
  }

  login(params: LoginParams): Promise<Account> {
    if (this.loginInProcess)
      return Promise.reject(new LoginInProgressError('Login already in progress'));
    const isTestAccount = this.testAccountHelper.isTestAccountLoginEnabled();
    const service = isTestAccount ? this.testAccountLoginService : this.service;
    this.observabilityClient.logger.debug({
      tags: ['LoginManager', 'loginToBeExecutedConsecutively'],
      message: `Logging in with ${isTestAccount ? 'test account' : 'OAuth'}`,
    });
    const login = new AbortController();
    this.latest = login;
    this.loginInProcess = login;
    const signsOut = () => !!params.replacesStoredAccounts && this.sessions.present().length > 0;
    const turn = {
      signal: login.signal,
      isOutdated: () => this.latest !== login || (login.signal.aborted && signsOut()),
    };
    return service.login(params, turn).finally(() => {
      if (this.loginInProcess === login) this.loginInProcess = undefined;
    });
  }

  /**
   * Abandons the login in progress: the screen that waited for it has gone, and the system may have closed its
   * browser. A late answer is still accepted, unless another login has begun or it would sign a user out.
   */
  leaveLogin() {
    this.loginInProcess?.abort();
    this.loginInProcess = undefined;
  }
}

/** Signs a user in with the system's browser. */
export class OAuthLoginService {
  constructor(
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly accountManager: AccountManagerImpl,
    private readonly settings: SettingsPersistency,
    private readonly sessions: Sessions,
  ) {}

  async login(params: LoginParams, { signal, isOutdated }: LoginTurn): Promise<Account> {
    const { signUpConfig, replacesStoredAccounts } = params;
    const sessionsAtStart = replacesStoredAccounts ? [] : this.sessions.present();
    const attributes: LoginAttributes = {
      loginType: OBSERVE_LOGIN_TYPE,
      openBrowserInAccountCreation: !!signUpConfig?.openBrowserInAccountCreation,
      userPresence: !!params.userPresence,
      tfaPrompt: !!params.tfaPrompt,
      loginPrompt: !!params.loginPrompt,
    };
    const isSharedDevice = await this.settings.isSharedDevice();
    const common = {
      isSignUp: attributes.openBrowserInAccountCreation,
      signupFunnelUuid: signUpConfig?.signupFunnelUuid,
      observeParams: attributes,
    };
    this.analytics.emitEvent({
      type: 'identity_mobile_login_browser_started',
      observePayload: { attributes: { ...attributes } },
      velotraxPayload: { isSignUp: common.isSignUp, signupFunnelUuid: common.signupFunnelUuid },
    });

    const startTime = Date.now();
    const report = (outcome: Parameters<typeof buildLoginResponseAnalyticsEvent>[0]) => {
      const value = Date.now() - startTime;
      this.analytics.emitEvent(buildLoginBrowserResponseAnalyticsEvent(outcome));
      this.analytics.emitEvent(buildLoginResponseAnalyticsEvent({ ...outcome, value }));
    };

    let result: OAuthResult | undefined;
    try {
      const request = buildRequest(params, isSharedDevice);
      result = await inOwnWindow(() => oauthClient.authorize(request), 'activity', signal);
    } catch (cause) {
      const error = new AppAuthError(cause, 'browserLogin');
      const { stage, errorDetails } = error.cardinalitySafeError;
      report({
        ...common,
        state: error.type === 'userCancelledFlow' ? 'cancelled' : 'failed',
        errorType: error.type,
        errorStage: stage,
        errorDetails,
        errorMessage: error.type,
        observeLogPayload: failedLogin(error, errorDetails),
      });
      throw error;
    }
    if (!result) {
      report({
        ...common,
        state: 'failed',
        errorType: 'serverError',
        errorStage: 'unknown_error',
        errorDetails: 'authorize_result_null',
        errorMessage: 'Unknown login error',
      });
      throw new AppAuthError(new Error('Unknown login error occured'), 'browserLogin');
    }

    const scopes = result.scopes?.length ? result.scopes : params.config.identityOAuthConfig.scopes;
    const tokens = { ...result, scopes };
    const account = await this.accountManager
      .fetchUserInfoAndPersistAccount(tokens, {
        identityBearerToken: result.accessToken,
        isSharedDevice,
        countryCode: countryCodeOf(result.authorizeParameters?.fwd),
        analyticsParams: attributes,
        replacesStoredAccounts,
        sessionsAtStart,
        isOutdated,
      })
      .catch(async (error) => {
        // A logout meanwhile has ended this login as well.
        if (!(error instanceof LoggedOutError))
          void this.accountManager.abandon(tokens).catch(() => {});
        throw error;
      });
    const { amr, isAccountCreated } = parseIdToken(result.idToken);
    report({ ...common, state: 'success', isSignUp: isAccountCreated, account, amr });
    return account;
  }
}

const failedLogin = (
  error: AppAuthError,
  errorDetails: string,
): IdentityAnalyticEvent['observeLogPayload'] =>
  error.requestId === null
    ? undefined
    : {
        status: 'failed',
        message: 'Login browser failed',
        errorDetails,
        tags: ['IdentityClient', 'OAuthLoginService', 'login'],
      };

function buildRequest(params: LoginParams, isSharedDevice: boolean): OAuthRequest {
  const { clientId, config, endpointUrls, iosPrefersEphemeralSession } = params;
  const headers = { 'Token-Type': TOKEN_TYPE };
  return {
    clientId,
    issuer: endpointUrls.issuer,
    redirectUrl: config.identityOAuthConfig.redirectUrl,
    scopes: config.identityOAuthConfig.scopes,
    useNonce: endpointUrls.useNonce,
    dangerouslyAllowInsecureHttpRequests: endpointUrls.dangerouslyAllowInsecureHttpRequests,
    warmAndPrefetchChrome: endpointUrls.warmAndPrefetchChrome,
    androidTrustedWebActivity: endpointUrls.androidTrustedWebActivity,
    iosPrefersEphemeralSession,
    extraParameters: buildAdditionalParameters(isSharedDevice, params),
    extraHeaders: { common: headers, token: headers, authorize: headers },
  };
}
