import { Account, parseIdToken, type UserInfo } from '../account';
import { LoggedOutError, LoginInProgressError, NetworkError } from '../errors';
import type { AnalyticsEventsCoordinator, EventCoordinator, IdentityEvent } from '../events';
import type { IdentityNetworkWrapper, TokenAnswer } from '../network/IdentityNetworkWrapper';
import type { AccountsPersistency, PINAccountsPersistency } from '../storage';
import type { BlockStoreService } from '../storage/BlockStoreService';
import {
  type AccessToken,
  type ClockSkewSecondsProvider,
  IdentityAccessToken,
  type LogoutMarker,
} from '../tokens';
import { buildLoginBrowserResponseAnalyticsEvent, type LoginAttributes } from './loginEvents';
import { Session, type Sessions } from './Session';
import type { TokenRevoker } from './TokenRevoker';

export interface IssuedTokens {
  accessToken: string;
  accessTokenExpirationDate: Date | string | number;
  idToken: string;
  refreshToken: string;
  scopes?: string[];
}

export const issuedTokens = (
  answer: TokenAnswer & { id_token: string },
  scopes: string[],
): IssuedTokens => ({
  accessToken: answer.access_token,
  accessTokenExpirationDate: new Date(Date.now() + answer.expires_in * 1000),
  idToken: answer.id_token,
  refreshToken: answer.refresh_token,
  scopes,
});

export interface AccountOptions {
  identityBearerToken: string;
  isSharedDevice: boolean;
  countryCode?: string | null;
  analyticsParams?: LoginAttributes;
  pinAccountParentSub?: string;
  /** Removes the accounts that were stored before. */
  replacesStoredAccounts?: boolean;
  /** The sessions at the start of the login. It fails if one of them has ended since. */
  sessionsAtStart?: readonly Session[];
  /** Whether a later login has replaced this one. */
  isOutdated?: () => boolean;
}

/** Stores the account for new tokens, and finds stored accounts. */
export class AccountManagerImpl {
  constructor(
    private readonly network: IdentityNetworkWrapper,
    private readonly sessions: Sessions,
    private readonly accounts: AccountsPersistency,
    private readonly pinAccounts: PINAccountsPersistency,
    private readonly events: EventCoordinator<IdentityEvent>,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly clockSkewSecondsProvider: ClockSkewSecondsProvider,
    private readonly blockStore: BlockStoreService,
    /** Ends a login at the service, where it outlives its access token. */
    private readonly revoke: TokenRevoker['revoke'],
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
    if (options.isOutdated?.()) throw new LoginInProgressError('Another login has begun');
    const account = this.createAccount(tokens, userInfo, options);
    const { identityAccessToken } = account;
    /** Revokes the new tokens, since they won't be stored. */
    const refuse = () => {
      void this.revoke(identityAccessToken).catch(() => {});
      throw new LoggedOutError();
    };
    if (options.sessionsAtStart?.some(({ isLeaving }) => isLeaving)) refuse();
    try {
      if (account.pinAccountParentSub) {
        await this.pinAccounts.add(account, account.pinAccountParentSub);
        this.events.emitEvent({ type: 'pinLogin', account });
      } else {
        if (options.replacesStoredAccounts) {
          const others = await this.accounts.putAlone(account);
          for (const login of others) void this.revoke(login).catch(() => {});
          // The PIN accounts below the replaced accounts are removed, too.
          await this.pinAccounts.removeOthers(userInfo.sub).catch(() => {});
        } else await this.accounts.put(account);
        // The service has ended the session that this login continues.
        if (!account.isLoggedIn) refuse();
        void this.blockStore.saveTokensForAccount(account);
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

  /**
   * Ends a login that has failed after its tokens were issued. If the same user is signed in, the tokens are kept
   * until the logout: revoking them might end the present login.
   */
  async abandon(tokens: IssuedTokens): Promise<void> {
    const { sub = '' } = parseIdToken(tokens.idToken);
    if (await this.accounts.putEarlier(sub, tokens.refreshToken)) return;
    const token = new IdentityAccessToken({ ...tokens, accountUuid: sub });
    await this.revoke(token, { sendIdTokenHint: false });
  }

  /** The stored account of the same user and session. */
  getMatchingAccount = ({ account, getFromCache }: { account: Account; getFromCache: boolean }) =>
    this.find(account.userInfo.sub, account.pinAccountParentSub, account.session, getFromCache);

  getAccountForToken = (token: AccessToken) =>
    this.find(token.accountUuid, token.pinAccountParentSub, token.logoutMarker, false);

  /** Ends an account's session on this phone, and aborts its requests. */
  async cleanupAccount(account: Account): Promise<void> {
    account.session.markLoggedOut();
    if (account.pinAccountParentSub) {
      await this.pinAccounts.remove(account.pinAccountParentSub, account);
    } else {
      await this.accounts.remove(account);
      await this.pinAccounts.removeAll(account);
      void this.blockStore.removeAccount(account.userInfo.sub);
    }
  }

  private async find(
    sub: string,
    parentSub: string | undefined,
    session: LogoutMarker | undefined,
    fromCache: boolean,
  ) {
    const bySub = (account: Account) => account.userInfo.sub === sub;
    const found = parentSub
      ? await this.pinAccounts.getStoredAccount(parentSub, sub)
      : fromCache
        ? (await this.accounts.getCachedStoredAccounts()).find(bySub)
        : (await this.accounts.getStoredAccounts()).find(bySub);
    if (!found?.isLoggedIn || (session && found.session !== session)) throw new LoggedOutError();
    return found;
  }

  private createAccount(tokens: IssuedTokens, userInfo: UserInfo, options: AccountOptions) {
    const { isSharedDevice, countryCode, pinAccountParentSub } = options;
    const token = { ...tokens, accountUuid: userInfo.sub, pinAccountParentSub };
    return new Account({
      token: new IdentityAccessToken(token, this.clockSkewSecondsProvider),
      // The same user may also be signed in without the PIN, which is another session.
      session:
        options.replacesStoredAccounts || pinAccountParentSub
          ? new Session()
          : this.sessions.forLogin(userInfo.sub),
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
