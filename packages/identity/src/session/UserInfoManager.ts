import { Account, type UserInfo } from '../account';
import { LoggedOutError, UserInfoError } from '../errors';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { AccountsPersistency, PINAccountsPersistency } from '../storage';
import type { AccountManagerImpl } from './AccountManager';
import type { OAuthTokenManager } from './TokenManager';

export class UserInfoManagerImpl {
  constructor(
    private readonly network: IdentityNetworkWrapper,
    private readonly accountManager: AccountManagerImpl,
    private readonly tokenManager: OAuthTokenManager,
    private readonly accounts: AccountsPersistency,
    private readonly pinAccounts: PINAccountsPersistency,
  ) {}

  /** Loads the user info from the identity service, and updates the stored account. */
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
    const store = pinAccountParentSub ? this.pinAccounts : this.accounts;
    // Writing takes seconds on some phones.
    const isNews = JSON.stringify(userInfo) !== JSON.stringify(stored.userInfo);
    const isStored = isNews && (await store.putIfUnchanged(updated, token.refreshToken));
    // Fails after a logout during the request. If only the tokens were refreshed meanwhile, the answer is valid.
    if (!isStored && !updated.isLoggedIn) throw new LoggedOutError();
    return userInfo;
  }
}
