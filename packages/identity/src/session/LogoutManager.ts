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

/** How long a logout waits for all its requests. Then the account is removed from the phone anyway. */
const LOGOUT_TIMEOUT_MS = 10_000;

export class LogoutManagerImpl {
  constructor(
    private readonly accountManager: AccountManagerImpl,
    private readonly accounts: AccountsPersistency,
    private readonly revoker: TokenRevoker,
    /** Undefined where the storage doesn't outlive the app: there is no later start that could revoke tokens. */
    private readonly revokeLater: RevokeLogoutTokenLater | undefined,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly observabilityClient: ObservabilityClient,
  ) {}

  /**
   * Ends the session at the service, and on this phone even if that fails. `beforeLogout` runs first, while the
   * tokens are still valid.
   */
  async logout(
    account: Account,
    sendIdTokenHint = true,
    beforeLogout?: () => Promise<void>,
  ): Promise<void> {
    if (account.session.loggedOut) return;
    account.session.leave();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeIsUp = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new Error('No farewell in time')), LOGOUT_TIMEOUT_MS);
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

    // If the app is closed meanwhile, the user is signed out, too.
    if (beforeLogout) {
      await this.accounts.withdrawFromSafe().catch(failed);
      await Promise.race([beforeLogout(), timeIsUp]).catch(failed);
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

  /** Copies of all tokens that are still valid, since the account's own are removed from this phone. */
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

  /** Call it right after a user presence login. */
  async deleteAccountRequestAfterUserPresenceReLogin(account: Account): Promise<void> {
    try {
      await this.network.deleteAccount(account.identityAccessToken);
    } catch (error) {
      throw new AccountDeletionError(account, error);
    }
  }
}
