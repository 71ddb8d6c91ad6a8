import type { Account } from '../account';
import { extractTokenPrefix } from '../account';
import type { IdentityConfig } from '../config';
import {
  AccountKickoutError,
  AudienceKickoutError,
  getObserveAnalyticsError,
  LoggedOutError,
  MfaEnrollmentRequiredError,
  NetworkError,
  safeGetStringProperty,
  TokenExchangeError,
} from '../errors';
import type { AnalyticsEventsCoordinator, EventCoordinator, IdentityEvent } from '../events';
import { type Experiments, IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT } from '../experiments';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { AccountsPersistency, PINAccountsPersistency } from '../storage';
import type { BlockStoreService } from '../storage/BlockStoreService';
import {
  AccessToken,
  type ClockSkewSecondsProvider,
  type ExchangeParams,
  type IdentityAccessToken,
} from '../tokens';
import type { AccountManagerImpl } from './AccountManager';
import type { ClientIdOptimizations } from './ClientIdOptimizations';
import { errorTypeOf, type ResiliencyClockSkewPoller } from './ClockSkewPoller';
import type { IdempotencyTokenGenerator } from './idempotencyToken';
import type { KickoutEventDebouncer } from './KickoutEventDebouncer';
import type { PrefetchIdentityAccessTokenService } from './PrefetchService';
import { ThreadSafeTokenRefresh } from './refreshQueue';

export interface TokenManagerParts {
  config: IdentityConfig;
  experiments: Experiments;
  network: IdentityNetworkWrapper;
  events: EventCoordinator<IdentityEvent>;
  analytics: AnalyticsEventsCoordinator;
  accounts: AccountsPersistency;
  pinAccounts: PINAccountsPersistency;
  accountManager: AccountManagerImpl;
  blockStore: BlockStoreService;
  idempotencyTokenGenerator: IdempotencyTokenGenerator;
  kickoutDebouncer: KickoutEventDebouncer;
  clientId: ClientIdOptimizations;
  prefetchService: PrefetchIdentityAccessTokenService;
  clockSkewPoller: ResiliencyClockSkewPoller;
  clockSkewSecondsProvider: ClockSkewSecondsProvider;
  /** Revokes earlier logins at the service, in the background. */
  endEarlierLogins(account: Account, refreshTokens: readonly string[]): void;
}

const isNetworkLike = (error: unknown) =>
  error instanceof NetworkError ||
  /abort|timed out/i.test(safeGetStringProperty(error, 'message') ?? '');

/** Provides the app's access tokens, and refreshes each account's identity token. */
export class OAuthTokenManager {
  private readonly queue = new ThreadSafeTokenRefresh();

  constructor(private readonly parts: TokenManagerParts) {}

  async requestAccess(
    account: Account,
    params: ExchangeParams,
    forceRefresh = false,
  ): Promise<AccessToken> {
    const found = await this.parts.accountManager.getMatchingAccount({
      account,
      getFromCache: true,
    });
    const token = await this.requestAccessToIdentityAndSchedulePrefetch(found, forceRefresh);
    return this.createAccessTokenNext(found, token, params);
  }

  /** Refreshes a token in place, so that all its holders have the new value. */
  async requestAccessAndUpdateToken(accessToken: AccessToken): Promise<AccessToken> {
    const account = await this.parts.accountManager.getAccountForToken(accessToken);
    const { value, expiryDate } = await this.requestAccess(
      account,
      accessToken.exchangeParams,
      true,
    );
    accessToken.update({ value, expiryDate });
    this.parts.events.emitEvent({ type: 'accessTokenRefreshed', accessToken, account });
    return accessToken;
  }

  async requestAccessToIdentityAndSchedulePrefetch(
    account: Account,
    forceRefresh = false,
  ): Promise<IdentityAccessToken> {
    const token = await this.requestAccessToIdentity(account, forceRefresh);
    this.parts.prefetchService.schedulePrefetch({ account, token });
    return token;
  }

  async requestAccessToIdentity(
    account: Account,
    forceRefresh = false,
  ): Promise<IdentityAccessToken> {
    if (!account.isLoggedIn) throw new LoggedOutError();
    const hasReportedSkew = this.emitTokenValidationNonZeroClockSkew();
    const refresh = (target: Account) =>
      this.queue.addIdentityAccessTokenRefreshToQueue({
        account: target,
        forceRefresh,
        job: () => this.refreshAccessToIdentityIfNeeded(target, forceRefresh, hasReportedSkew),
      });
    if (forceRefresh) return refresh(account);
    const stored = await this.readStored(account);
    return stored.identityAccessToken.isExpired ? refresh(stored) : stored.identityAccessToken;
  }

  /** The stored token, even if it has expired; null if there is none. */
  async restoreAccessFromDiskDEPRECATED(
    account: Account,
    params: ExchangeParams,
  ): Promise<AccessToken | null> {
    try {
      const stored = await this.readStored(account);
      return this.createAccessTokenNext(stored, stored.identityAccessToken, params);
    } catch {
      return null;
    }
  }

  createAccessTokenNext(
    account: Account,
    { value, expiryDate }: IdentityAccessToken,
    params: ExchangeParams,
  ): AccessToken {
    return new AccessToken(
      {
        accountUuid: account.userInfo.sub,
        pinAccountParentSub: account.pinAccountParentSub,
        accessToken: value,
        accessTokenExpirationDate: expiryDate,
      },
      params,
      account.session,
      this.parts.clockSkewSecondsProvider,
    );
  }

  async lostAccessToDestinationAndThrow(
    isMfaRequired: boolean,
    token: AccessToken,
    reason?: string,
  ): Promise<never> {
    const { accountManager, events, analytics, kickoutDebouncer } = this.parts;
    const account = await accountManager.getAccountForToken(token);
    if (account.session.isLeaving) throw new LoggedOutError();
    if (isMfaRequired) {
      const error = new MfaEnrollmentRequiredError(account, token.exchangeParams);
      events.emitEvent({ type: 'mfaEnrollmentRequired', error });
      analytics.emitEvent({ type: 'identity_mobile_mfa_enrollment_required' });
      throw error;
    }
    const error = new AudienceKickoutError(account, token.exchangeParams, reason);
    kickoutDebouncer.audienceKickout({ type: 'audienceTokenKickout', error });
    throw error;
  }

  /** Refreshes the given token in place. The caller has to store it. */
  async dangerouslyRefreshIdentityAccessTokens(
    clientId: string,
    token: IdentityAccessToken,
    idempotencyToken?: string,
    signal?: AbortSignal,
  ) {
    const answer = await this.parts.network.exchangeTokens(
      clientId,
      token,
      { grantType: 'refresh', idempotencyToken },
      signal,
    );
    this.parts.analytics.setTokenPrefix(extractTokenPrefix(answer.access_token));
    token.update({
      value: answer.access_token,
      expiryDate: new Date(Date.now() + answer.expires_in * 1000),
      refreshToken: answer.refresh_token,
      scopes: answer.scope?.split(' '),
    });
    return { requestId: answer.requestId };
  }

  private readStored = (account: Account) =>
    this.parts.accountManager.getMatchingAccount({ account, getFromCache: false });

  private get isFailsafeDisabled(): boolean {
    const { config, experiments } = this.parts;
    return !(
      config.clockSkewFailsafeEnabled === true &&
      experiments.getExperimentSync(IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT) === true
    );
  }

  private async refreshAccessToIdentityIfNeeded(
    account: Account,
    forceRefresh: boolean,
    hasReportedSkew: boolean,
  ): Promise<IdentityAccessToken> {
    const token = account.identityAccessToken;
    const isInSkewWindow = token.isExpiredWithoutSkew && !token.isExpired;
    const retriesSkew = forceRefresh && !this.isFailsafeDisabled && isInSkewWindow;
    const hasSkewChanged = retriesSkew && (await this.refreshClockSkew());

    const mustRefresh = forceRefresh && this.parts.clockSkewSecondsProvider() === 0;
    if (!token.isExpired && !mustRefresh) {
      if (hasSkewChanged) this.emitSkewEvent('retry_success');
      return token;
    }
    if (hasSkewChanged) this.emitSkewEvent('retry_failure', 'ExpiredAuthTokenError');
    return this.refreshIdentityToken(account, forceRefresh, retriesSkew, hasReportedSkew);
  }

  private async refreshIdentityToken(
    account: Account,
    forceRefresh: boolean,
    hasRetriedSkew: boolean,
    hasReportedSkew: boolean,
  ): Promise<IdentityAccessToken> {
    const target = await this.readStored(account);
    const token = target.identityAccessToken;
    const wasExpired = token.isExpired;
    // Another refresh has finished since the caller read the account.
    if (!forceRefresh && !wasExpired) return token;
    const usedRefreshToken = token.refreshToken;
    const idempotencyToken = await this.parts.idempotencyTokenGenerator.forRefresh(token);
    const clientId = this.parts.clientId.getClientId();
    const report = this.refreshReporter(target, clientId);

    try {
      const refreshed = await this.requestAndStore(target, clientId, idempotencyToken);
      report();
      return refreshed;
    } catch (error) {
      if (target.session.loggedOut) throw new LoggedOutError();
      const isAuthError = error instanceof TokenExchangeError && error.isAuthError;
      if (!this.isFailsafeDisabled && !(forceRefresh && !wasExpired)) {
        const recovered = await this.recoverByClockSkew(target, error, {
          isRefused: isAuthError,
          usedRefreshToken,
          hasRetriedSkew,
          hasReportedSkew,
        });
        if (recovered) return recovered;
      }
      if (isAuthError) {
        report(getObserveAnalyticsError(error));
        // The user has signed in again meanwhile, so the refusal of the old token doesn't matter.
        const stored = (await this.readStored(target)).identityAccessToken;
        if (stored.refreshToken !== usedRefreshToken) return stored;
        return this.kickOut(target, error);
      }
      if (!isNetworkLike(error)) {
        report('error occurred');
        throw error;
      }
      report(safeGetStringProperty(error, 'observeAnalyticsError') ?? 'network_timeout');
      if (forceRefresh || token.isExpired) throw error;
      return token;
    }
  }

  private async requestAndStore(
    target: Account,
    clientId: string,
    idempotencyToken: string,
  ): Promise<IdentityAccessToken> {
    const { accounts, pinAccounts, events } = this.parts;
    const token = target.identityAccessToken;
    const usedRefreshToken = token.refreshToken;
    const { signal } = target.session;
    await this.dangerouslyRefreshIdentityAccessTokens(clientId, token, idempotencyToken, signal);
    const store = target.pinAccountParentSub ? pinAccounts : accounts;
    if (!(await store.putIfUnchanged(target, usedRefreshToken))) {
      // The user has logged out meanwhile, which throws here, or signed in again: then those tokens are valid.
      return (await this.readStored(target)).identityAccessToken;
    }
    if (!target.pinAccountParentSub) void this.parts.blockStore.saveTokensForAccount(target);
    events.emitEvent({ type: 'identityTokenRefreshed', account: target, accessToken: token });
    return token;
  }

  private async kickOut(account: Account, cause: TokenExchangeError): Promise<never> {
    if (account.session.isLeaving) throw new LoggedOutError();
    const error = new AccountKickoutError(account, cause);
    const { accounts, accountManager, kickoutDebouncer, endEarlierLogins } = this.parts;
    kickoutDebouncer.accountKickout({ type: 'accountKickout', error });
    const earlier = await accounts.getEarlierRefreshTokens(account);
    await accountManager.cleanupAccount(account);
    endEarlierLogins(account, earlier);
    throw error;
  }

  /** Returns the stored token if it had only expired by this phone's clock. */
  private async recoverByClockSkew(
    target: Account,
    error: unknown,
    known: {
      isRefused: boolean;
      usedRefreshToken: string;
      hasRetriedSkew: boolean;
      hasReportedSkew: boolean;
    },
  ): Promise<IdentityAccessToken | undefined> {
    const hasSkewChanged = !known.hasRetriedSkew && (await this.refreshClockSkew());
    const stored = (await this.readStored(target)).identityAccessToken;
    const wasRefused = known.isRefused && stored.refreshToken === known.usedRefreshToken;
    if (wasRefused || stored.isExpired) {
      if (hasSkewChanged) this.emitSkewEvent('retry_failure', errorTypeOf(error));
      return undefined;
    }
    if (hasSkewChanged) this.emitSkewEvent('retry_success');
    if (!known.hasReportedSkew) this.emitTokenValidationNonZeroClockSkew();
    return stored;
  }

  /** Updates the clock skew from the service; returns whether there is any. */
  private async refreshClockSkew(): Promise<boolean> {
    const { lastFetchSucceeded, lastFetchErrorType, clockSkewSeconds } =
      await this.parts.clockSkewPoller.refresh('on_demand');
    if (!lastFetchSucceeded) {
      this.emitSkewEvent('fetch_failed', lastFetchErrorType ?? 'unknown');
      return false;
    }
    this.emitSkewEvent(clockSkewSeconds > 0 ? 'retry_attempt' : 'no_change');
    return clockSkewSeconds > 0;
  }

  private emitSkewEvent(what: string, errorType?: string) {
    this.parts.analytics.emitEvent({
      type: `TokenProtocol_clock_skew_refresh_${what}`,
      observePayload: {
        attributes: { token_type: 'auth', ...(errorType && { error_type: errorType }) },
      },
    });
  }

  private emitTokenValidationNonZeroClockSkew(): boolean {
    const skew = this.parts.clockSkewSecondsProvider();
    if (!(skew > 0)) return false;
    this.parts.analytics.emitEvent({
      type: 'TokenProtocol_token_validation_non_zero_clock_skew',
      observePayload: { attributes: { token_type: 'auth', clock_skew_seconds: skew } },
    });
    return true;
  }

  private refreshReporter(account: Account, audience: string) {
    const startTime = Date.now();
    return (error?: string) => {
      const duration = Date.now() - startTime;
      this.parts.analytics.emitEvent({
        type: 'identity_mobile_token_refresh_response',
        observePayload: {
          value: duration,
          attributes: { state: error ? 'failed' : 'success', audience, error },
        },
        velotraxPayload: { account, errorMessage: error, issuedTokenType: 'refresh', duration },
      });
    };
  }
}
