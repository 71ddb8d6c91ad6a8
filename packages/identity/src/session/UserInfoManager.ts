import { Account, type UserInfo } from '../account';
import { LoggedOutError, UserInfoError } from '../errors';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { AccountsPersistency } from '../storage';
import type { AccountManagerImpl } from './AccountManager';
import type { OAuthTokenManager } from './TokenManager';

export class UserInfoManagerImpl {
  constructor(
    private readonly network: IdentityNetworkWrapper,
    private readonly accountManager: AccountManagerImpl,
    private readonly tokenManager: OAuthTokenManager,
    private readonly accounts: AccountsPersistency,
  ) {}

  /** What the identity service says of the person now; the stored account learns it too. */
  async getUserInfo(account: Account): Promise<UserInfo> {
    try {
      return await this.refreshAndGet(account, false);
    } catch (error) {
      if (!(error instanceof UserInfoError && error.isAuthError)) throw error;
      return this.refreshAndGet(account, true);
    }
  }

  private async refreshAndGet(account: Account, forceRefresh: boolean): Promise<UserInfo> {
    const stored = await this.accountManager.getMatchingAccount({ account, getFromCache: false });
    const token = await this.tokenManager.requestAccessToIdentityAndSchedulePrefetch(
      account,
      forceRefresh,
    );
    const userInfo = await this.network.userInfo(token.value);
    const { isSharedDevice, countryCode, pinAccountParentSub } = stored;
    const updated = new Account({
      token,
      session: stored.session,
      userInfo,
      isSharedDevice,
      countryCode,
      pinAccountParentSub,
    });
    const isStored = await this.accounts.putIfUnchanged(updated, token.refreshToken);
    // Whoever logged out while the service answered must not come back by its answer. Whoever got new
    // tokens meanwhile is still there.
    if (!isStored && !updated.isLoggedIn) throw new LoggedOutError();
    return userInfo;
  }
}
