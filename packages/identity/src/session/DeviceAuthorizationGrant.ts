import type { Account } from '../account';
import {
  getObserveAnalyticsError,
  safeGetNumberProperty,
  safeGetStringProperty,
  TokenExchangeError,
} from '../errors';
import type { AnalyticsEventsCoordinator, IdentityAnalyticEvent } from '../events';
import type {
  DeviceAuthorization,
  IdentityNetworkWrapper,
} from '../network/IdentityNetworkWrapper';
import type { SettingsPersistency } from '../storage';
import type { AccountManagerImpl, IssuedTokens } from './AccountManager';
import type { LoginAttributes } from './loginEvents';

export const DEVICE_AUTH_DEFAULT_INTERVAL_IN_SECONDS = 5;
/** After how many seconds of unknown errors the polling stops. */
export const MAXIMUM_INTERVAL_BEFORE_AUTH_TIMEOUT = 120;

const loginAttributes: LoginAttributes = {
  loginType: 'device_auth',
  openBrowserInAccountCreation: false,
  userPresence: false,
  tfaPrompt: false,
  loginPrompt: false,
};
const attributes = { ...loginAttributes, isSignUp: false };

const answers = ['authorization_pending', 'access_denied', 'expired_token', 'slow_down'] as const;
type Outcome =
  | { type: 'authorized'; account: Account }
  | { type: (typeof answers)[number] }
  | { type: 'unknown_failure'; error: unknown };

export type DeviceLoginFailure =
  { type: 'access_denied' | 'expired_token' } | { type: 'unknown_failure'; error: unknown };

export interface DeviceLogin {
  /** Shown to the user: the code, and where to confirm it. */
  userCode: string;
  verificationUri?: string;
  verificationUriComplete?: string;
  /** Resolves when the user has confirmed. Rejects with a `DeviceLoginFailure`. */
  checkForAuthorization(): Promise<Account>;
  /** Stops the polling. Its promise then never settles. */
  stopPendingAuthorization(): void;
}

/** Signs in on a device that can't show the login page itself (RFC 8628). */
export class DeviceAuthorizationGrant {
  private cumulativeErrorSeconds = 0;

  constructor(
    private readonly settings: SettingsPersistency,
    private readonly network: IdentityNetworkWrapper,
    private readonly accountManager: AccountManagerImpl,
    private readonly analytics: AnalyticsEventsCoordinator,
  ) {}

  async login(clientId: string, scopes: string[]): Promise<DeviceLogin> {
    this.cumulativeErrorSeconds = 0;
    const isSharedDevice = await this.settings.isSharedDevice();
    this.analytics.emitEvent({
      type: 'identity_mobile_login_browser_started',
      observePayload: { attributes: { ...attributes } },
    });
    const device = await this.network.requestDeviceAuthorization(clientId);
    let tokens: IssuedTokens | undefined;
    // The code can be used once. If a later step fails, the next poll continues with these tokens.
    const takeTokens = async () => {
      tokens ??= await this.exchangeCode(device.deviceCode, clientId, scopes);
      return tokens;
    };
    return this.createLogin(device, () => this.signIn(takeTokens, isSharedDevice));
  }

  private createLogin(
    { userCode, verificationUri, verificationUriComplete, interval }: DeviceAuthorization,
    ask: () => Promise<Outcome>,
  ): DeviceLogin {
    let intervalInSeconds = interval ?? DEVICE_AUTH_DEFAULT_INTERVAL_IN_SECONDS;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isStopped = false;

    const checkForAuthorization = () =>
      new Promise<Account>((resolve, reject) => {
        isStopped = false;
        let timeInPolls = 0;
        const schedule = () => {
          if (!isStopped) timer = setTimeout(poll, intervalInSeconds * 1000);
        };
        const fail = (failure: DeviceLoginFailure) => {
          this.report(timeInPolls, failure);
          reject(failure);
        };
        const poll = async () => {
          const startTime = Date.now();
          const outcome = await ask();
          timeInPolls += Date.now() - startTime;

          if (outcome.type === 'unknown_failure') {
            if (this.cumulativeErrorSeconds >= MAXIMUM_INTERVAL_BEFORE_AUTH_TIMEOUT)
              return fail(outcome);
            this.cumulativeErrorSeconds += intervalInSeconds;
            return schedule();
          }
          this.cumulativeErrorSeconds = 0;
          switch (outcome.type) {
            case 'authorized':
              this.report(timeInPolls);
              return resolve(outcome.account);
            case 'slow_down':
              intervalInSeconds += DEVICE_AUTH_DEFAULT_INTERVAL_IN_SECONDS;
              return schedule();
            case 'authorization_pending':
              return schedule();
            default:
              return fail({ type: outcome.type });
          }
        };
        schedule();
      });

    return {
      userCode,
      verificationUri,
      verificationUriComplete,
      checkForAuthorization,
      stopPendingAuthorization() {
        if (timer === undefined) return;
        isStopped = true;
        clearTimeout(timer);
        timer = undefined;
      },
    };
  }

  private async exchangeCode(
    deviceCode: string,
    clientId: string,
    scopes: string[],
  ): Promise<IssuedTokens> {
    const tokens = await this.network.issueAccessTokenForDeviceCode(deviceCode, clientId);
    const accessTokenExpirationDate = new Date(Date.now() + tokens.expiresIn * 1000);
    return { ...tokens, accessTokenExpirationDate, scopes };
  }

  private async signIn(
    takeTokens: () => Promise<IssuedTokens>,
    isSharedDevice: boolean,
  ): Promise<Outcome> {
    try {
      const tokens = await takeTokens();
      const account = await this.accountManager.fetchUserInfoAndPersistAccount(tokens, {
        identityBearerToken: tokens.accessToken,
        isSharedDevice,
        analyticsParams: loginAttributes,
      });
      return { type: 'authorized', account };
    } catch (error) {
      const type =
        error instanceof TokenExchangeError && error.isAuthError
          ? answers.find((answer) => answer === error.errorResponse.error)
          : undefined;
      return type ? { type } : { type: 'unknown_failure', error };
    }
  }

  private report(value: number, failure?: DeviceLoginFailure) {
    const error = failure?.type === 'unknown_failure' ? failure.error : undefined;
    const errorDetails = error ? getObserveAnalyticsError(error) : failure?.type;
    const statusCode = safeGetNumberProperty(error, 'statusCode');
    const requestId = safeGetStringProperty(error, 'requestId');
    const observeLogPayload: IdentityAnalyticEvent['observeLogPayload'] = failure && {
      status: 'failed',
      message: 'Device authorization login failed',
      errorDetails,
      ...(statusCode !== undefined && requestId !== undefined && { statusCode, requestId }),
      tags: ['IdentityClient', 'DeviceAuthorizationGrant', 'checkForAuthorization'],
    };
    for (const type of ['identity_mobile_login_browser_response', 'identity_mobile_login_response'])
      this.analytics.emitEvent({
        type,
        observePayload: {
          value,
          attributes: { ...attributes, state: failure ? 'failed' : 'success', errorDetails },
        },
        ...(observeLogPayload && { observeLogPayload }),
      });
  }
}
