import { Account, type UserInfo } from '../account';
import { LoggedOutError, NetworkError } from '../errors';
import type { AnalyticsEventsCoordinator, EventCoordinator, IdentityEvent } from '../events';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { AccountsPersistency, PINAccountsPersistency } from '../storage';
import {
  type AccessToken,
  type ClockSkewSecondsProvider,
  IdentityAccessToken,
  type LogoutRegistry,
} from '../tokens';
import { buildLoginBrowserResponseAnalyticsEvent, type LoginAttributes } from './loginEvents';

export interface IssuedTokens {
  accessToken: string;
  accessTokenExpirationDate: Date | string | number;
  idToken: string;
  refreshToken: string;
  scopes?: string[];
}

export interface AccountOptions {
  identityBearerToken: string;
  isSharedDevice: boolean;
  countryCode: string | null;
  analyticsParams?: LoginAttributes;
  pinAccountParentSub?: string;
}

/** Turns fresh tokens into a stored account, and finds stored accounts again. */
export class AccountManagerImpl {
  constructor(
    private readonly network: IdentityNetworkWrapper,
    private readonly logoutRegistry: LogoutRegistry,
    private readonly accounts: AccountsPersistency,
    private readonly pinAccounts: PINAccountsPersistency,
    private readonly events: EventCoordinator<IdentityEvent>,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly clockSkewSecondsProvider: ClockSkewSecondsProvider,
  ) {}

  async fetchUserInfoAndPersistAccount(
    tokens: IssuedTokens,
    options: AccountOptions,
  ): Promise<Account> {
    let userInfo: UserInfo;
    try {
      userInfo = await this.network.userInfo(options.identityBearerToken, true);
    } catch (error) {
      this.reportFailure(options, {
        errorType: error instanceof NetworkError ? 'networkError' : 'serverError',
        errorStage: 'user_info',
        errorDetails: 'unable to fetch user info',
        errorMessage: 'Unable to fetch userinfo',
      });
      throw error;
    }
    try {
      const account = this.createAccount(tokens, userInfo, options);
      if (account.pinAccountParentSub) {
        await this.pinAccounts.add(account, account.pinAccountParentSub);
        this.events.emitEvent({ type: 'pinLogin', account });
      } else {
        await this.accounts.put(account);
        this.events.emitEvent({ type: 'login', account });
      }
      return account;
    } catch (error) {
      this.reportFailure(options, {
        errorType: 'serverError',
        errorStage: 'persistance',
        errorDetails: 'unable to persist account',
        errorMessage: 'unable to persist account',
      });
      throw error;
    }
  }

  /** The stored account of the same person. */
  getMatchingAccount = ({ account, getFromCache }: { account: Account; getFromCache: boolean }) =>
    this.find(account.userInfo.sub, account.pinAccountParentSub, getFromCache);

  getAccountForToken = (token: AccessToken | IdentityAccessToken) =>
    this.find(token.accountUuid, token.pinAccountParentSub, false);

  /** Logs an account out on this phone, with everything that was handed out for it. */
  async cleanupAccount(account: Account): Promise<void> {
    account.clearAccessToken();
    this.logoutRegistry.logout(account);
    if (account.pinAccountParentSub) {
      await this.pinAccounts.remove(account.pinAccountParentSub, account);
    } else {
      await this.pinAccounts.removeAll(account);
      await this.accounts.remove(account);
    }
  }

  private async find(sub: string, parentSub: string | undefined, fromCache: boolean) {
    const bySub = (account: Account) => account.userInfo.sub === sub;
    const found = fromCache
      ? (await this.accounts.getCachedStoredAccounts()).find(bySub)
      : parentSub
        ? await this.pinAccounts.getStoredAccount(parentSub, sub)
        : (await this.accounts.getStoredAccounts()).find(bySub);
    if (!found) throw new LoggedOutError();
    return found;
  }

  private createAccount(tokens: IssuedTokens, userInfo: UserInfo, options: AccountOptions) {
    const { isSharedDevice, countryCode, pinAccountParentSub } = options;
    const token = { ...tokens, accountUuid: userInfo.sub, pinAccountParentSub };
    return new Account({
      token: new IdentityAccessToken(token, this.clockSkewSecondsProvider),
      userInfo,
      isSharedDevice,
      countryCode,
      pinAccountParentSub,
    });
  }

  private reportFailure(
    { analyticsParams }: AccountOptions,
    failure: Record<'errorType' | 'errorStage' | 'errorDetails' | 'errorMessage', string>,
  ) {
    if (!analyticsParams) return;
    this.analytics.emitEvent(
      buildLoginBrowserResponseAnalyticsEvent({
        ...failure,
        state: 'failed',
        isSignUp: analyticsParams.openBrowserInAccountCreation,
        observeParams: analyticsParams,
      }),
    );
  }
}
