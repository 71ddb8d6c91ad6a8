import type { ObservabilityClient } from '@ledgora/observability';
import type { Account } from '../account';
import { AccountDeletionError, ServerError, safeGetStringProperty } from '../errors';
import type { AnalyticsEventsCoordinator } from '../events';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { AccountManagerImpl } from './AccountManager';
import type { RevokeLogoutTokenLater } from './RevokeLogoutTokenLater';
import type { OAuthTokenManager } from './TokenManager';

/** Whether the service holds the session for ended: a token that it no longer knows is ended too. */
export const isLogoutDone = ({ status }: Response) =>
  (status >= 200 && status < 300) || status === 401;

export class LogoutManagerImpl {
  constructor(
    private readonly accountManager: AccountManagerImpl,
    private readonly tokenManager: OAuthTokenManager,
    private readonly network: IdentityNetworkWrapper,
    private readonly revokeLater: RevokeLogoutTokenLater,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly observabilityClient: ObservabilityClient,
  ) {}

  /** Ends the session at the service and, whatever comes of that, on this phone. */
  async logout(account: Account, sendIdTokenHint = true): Promise<void> {
    let errorMessage: string | undefined;
    try {
      const token = await this.tokenManager.requestAccessToIdentityAndSchedulePrefetch(account);
      const response = await this.network.logout(token, sendIdTokenHint);
      if (!isLogoutDone(response)) throw new ServerError(response.status, 'Logout was refused');
    } catch (error) {
      this.observabilityClient.logger.warn({
        tags: ['IdentityClient', 'LogoutManager', 'logout'],
        message: 'Failed to logout',
        error,
      });
      errorMessage = safeGetStringProperty(error, 'message');
      // Without a token there is nothing left that could be revoked.
      if (account.isLoggedIn)
        void this.revokeLater.backendFailedToRevokeTokenOnLogoutRevokeNextAppLaunch(
          account.identityAccessToken,
        );
    }
    this.analytics.emitEvent({
      type: 'identity_mobile_logout',
      velotraxPayload: { account, errorMessage },
    });
    await this.accountManager.cleanupAccount(account);
  }
}

export class AccountDeletionManagerImpl {
  constructor(private readonly network: IdentityNetworkWrapper) {}

  /** To be called right after the person has proved to be there. */
  async deleteAccountRequestAfterUserPresenceReLogin(account: Account): Promise<void> {
    try {
      await this.network.deleteAccount(account.identityAccessToken);
    } catch (error) {
      throw new AccountDeletionError(account, error);
    }
  }
}
