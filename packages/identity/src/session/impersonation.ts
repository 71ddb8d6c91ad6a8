import { type Account, BiometricAuthState } from '../account';
import type { AccountsPersistency } from '../storage';
import type { AccessToken, ExchangeParams, IdentityAccessToken } from '../tokens';
import type { ImpersonationManager } from './ImpersonationManager';
import type { LogoutManagerImpl } from './LogoutManager';
import type { OAuthTokenManager } from './TokenManager';
import type { UserInfoManagerImpl } from './UserInfoManager';

/** The parts of the identity client that differ while staff act for a shop. */
export interface ActingParts {
  tokenManager: Pick<
    OAuthTokenManager,
    | 'requestAccess'
    | 'requestAccessAndUpdateToken'
    | 'requestAccessToIdentityAndSchedulePrefetch'
    | 'restoreAccessFromDiskDEPRECATED'
  > & {
    lostAccessToDestinationAndThrow(
      isMfaRequired: boolean,
      token: AccessToken,
      reason?: string,
    ): Promise<void>;
  };
  userInfoManager: Pick<UserInfoManagerImpl, 'getUserInfo'>;
  logoutManager: Pick<LogoutManagerImpl, 'logout'>;
  accountsPersistency: Pick<
    AccountsPersistency,
    | 'getCachedStoredAccounts'
    | 'getCurrentBiometricAuthenticationState'
    | 'enableBiometricStorage'
    | 'disableBiometricStorage'
    | 'resetBiometricStorage'
  >;
}

class TokenManagerImpersonation {
  constructor(private readonly manager: ImpersonationManager) {}

  requestAccess = (_account: Account, params: ExchangeParams) =>
    this.manager.dummyAccessToken(params);
  requestAccessAndUpdateToken = ({ exchangeParams }: AccessToken) =>
    this.manager.dummyAccessToken(exchangeParams);
  async requestAccessToIdentityAndSchedulePrefetch(): Promise<IdentityAccessToken> {
    const data = await this.manager.getImpersonatedData();
    if (!data) throw new Error('No impersonated data found');
    return this.manager.dummyIdentityAccessToken(data);
  }
  /** Staff aren't kicked out when they lack a permission. */
  async lostAccessToDestinationAndThrow() {}
  restoreAccessFromDiskDEPRECATED = async () => null;
}

const notImplemented = async () => {
  throw new Error('Method not implemented.');
};

class AccountsPersistencyImpersonation {
  constructor(private readonly manager: ImpersonationManager) {}

  async getCachedStoredAccounts(): Promise<Account[]> {
    const account = await this.manager.account();
    return account ? [account] : [];
  }
  getCurrentBiometricAuthenticationState = async () => BiometricAuthState.Enabled;
  enableBiometricStorage = notImplemented;
  disableBiometricStorage = notImplemented;
  resetBiometricStorage = notImplemented;
}

export const createImpersonatedParts = (manager: ImpersonationManager): ActingParts => ({
  tokenManager: new TokenManagerImpersonation(manager),
  userInfoManager: { getUserInfo: () => manager.userInfo() },
  logoutManager: {
    async logout(_account, _sendIdTokenHint, beforeLogout) {
      await beforeLogout?.().catch(() => {});
      await manager.logout();
    },
  },
  accountsPersistency: new AccountsPersistencyImpersonation(manager),
});
