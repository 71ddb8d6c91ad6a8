import type { ObservabilityClient } from '@ledgora/observability';
import type { Account } from '../account';
import { AccountDeletionError, safeGetStringProperty } from '../errors';
import type { AnalyticsEventsCoordinator } from '../events';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { AccountsPersistency } from '../storage';
import { earlierLogin, type IdentityAccessToken } from '../tokens';
import type { AccountManagerImpl } from './AccountManager';
import type { RevokeLogoutTokenLater } from './RevokeLogoutTokenLater';
import type { TokenRevoker } from './TokenRevoker';

/** So long a logout waits for the servers, all together. Then the phone forgets the person anyway. */
const FAREWELL_TIME_MS = 10_000;

export class LogoutManagerImpl {
  constructor(
    private readonly accountManager: AccountManagerImpl,
    private readonly accounts: AccountsPersistency,
    private readonly revoker: TokenRevoker,
    /** Absent where nothing outlives the app: there, tokens kept for later would only lie about. */
    private readonly revokeLater: RevokeLogoutTokenLater | undefined,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly observabilityClient: ObservabilityClient,
  ) {}

  /**
   * Ends the session at the service and, whatever comes of that, on this phone. The farewell signs
   * the person off elsewhere: it comes first, while the session still counts.
   */
  async logout(
    account: Account,
    sendIdTokenHint = true,
    farewell?: () => Promise<void>,
  ): Promise<void> {
    if (account.session.loggedOut) return;
    account.session.leave();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeIsUp = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new Error('No farewell in time')), FAREWELL_TIME_MS);
    });
    let errorMessage: string | undefined;
    const failed = (error: unknown) => {
      this.observabilityClient.logger.warn({
        tags: ['IdentityClient', 'LogoutManager', 'logout'],
        message: 'Failed to logout',
        error,
      });
      errorMessage = safeGetStringProperty(error, 'message');
    };

    // Whoever closes the app meanwhile is signed out, too.
    if (farewell) {
      await this.accounts.withdrawFromSafe().catch(failed);
      await Promise.race([farewell(), timeIsUp]).catch(failed);
    }
    const tokens = await this.tokensOf(account).catch((error) => {
      failed(error);
      return [];
    });
    const revocations = tokens.map((token) =>
      this.revoker.revoke(token, { sendIdTokenHint }).catch((error) => {
        failed(error);
        return this.revokeLater?.backendFailedToRevokeTokenOnLogoutRevokeNextAppLaunch(token);
      }),
    );
    await Promise.race([Promise.all(revocations), timeIsUp]).catch(failed);
    clearTimeout(timer);

    this.analytics.emitEvent({
      type: 'identity_mobile_logout',
      velotraxPayload: { account, errorMessage },
    });
    await this.accountManager.cleanupAccount(account);
  }

  /** Copies of all that the service still takes, so that they outlast the account on this phone. */
  private async tokensOf(account: Account): Promise<IdentityAccessToken[]> {
    const stored = await this.accountManager.getMatchingAccount({ account, getFromCache: false });
    const earlier = await this.accounts.getEarlierRefreshTokens(account);
    return [
      stored.identityAccessToken,
      ...earlier.map((refreshToken) => earlierLogin(account.userInfo.sub, refreshToken)),
    ];
  }
}

export class AccountDeletionManagerImpl {
  constructor(private readonly network: IdentityNetworkWrapper) {}

  /** Has to be called right after the person has proved to be there. */
  async deleteAccountRequestAfterUserPresenceReLogin(account: Account): Promise<void> {
    try {
      await this.network.deleteAccount(account.identityAccessToken);
    } catch (error) {
      throw new AccountDeletionError(account, error);
    }
  }
}
