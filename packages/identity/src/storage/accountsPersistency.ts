import { createLock } from '@ledgora/platform';
import {
  type Account,
  BiometricAuthState,
  deserializeAccount,
  extractTokenPrefix,
  migrateSerializedData,
  parseIdToken,
  type SerializedAccount,
  serializeAccount,
} from '../account';
import { BiometricStorageError } from '../errors';
import type { AnalyticsEventsCoordinator } from '../events';
import type { Sessions } from '../session/Session';
import { earlierLogin, type IdentityAccessToken } from '../tokens';
import type { BiometricAuthenticationAccountsPersistencyImpl } from './biometricAccounts';
import type { IdentityStorage } from './identityStorage';

export const ACCOUNTS_KEY = 'Accounts';
const DAY_MS = 24 * 60 * 60 * 1000;
const STARTUP_EVENT_DELAY_MS = 1000;

const inactivityBuckets: [number, string][] = [
  [0, 'active'],
  [7, '0-7d'],
  [14, '7-14d'],
  [21, '14-21d'],
  [28, '21-28d'],
  [60, '1-2m'],
  [90, '2-3m'],
];

function sessionData({ identityAccessToken, userInfo }: SerializedAccount) {
  if (!identityAccessToken?.idToken) return undefined;
  const issuedAt = parseIdToken(identityAccessToken.idToken).iat;
  const expiry = identityAccessToken.accessTokenExpirationDate;
  const idleDays = expiry && Math.floor((Date.now() - new Date(expiry).getTime()) / DAY_MS);
  return {
    sessionAgeDays:
      issuedAt === undefined ? 0 : Math.max(0, Math.floor((Date.now() - issuedAt * 1000) / DAY_MS)),
    sessionInactivityBucket:
      idleDays === undefined || !expiry
        ? 'unknown'
        : (inactivityBuckets.find(([below]) => idleDays < below)?.[1] ?? '3m+'),
    ...(userInfo?.emailVerified !== undefined && { emailVerified: userInfo.emailVerified }),
  };
}

/** The list of signed-in accounts. A lock keeps changes from overwriting each other. */
export class AccountsPersistencyImpl {
  private hasReportedStart = false;
  private cachedStoredAccounts?: Account[];
  private cachedStoredAccountsPromise?: Promise<Account[]>;
  private readonly withLock = createLock();

  constructor(
    private readonly tokenStorage: IdentityStorage,
    private readonly analyticEventCoordinator: AnalyticsEventsCoordinator,
    private readonly biometricPersistency: BiometricAuthenticationAccountsPersistencyImpl,
    private readonly clockSkewSecondsProvider: () => number,
    private readonly sessions: Sessions,
  ) {}

  put = (account: Account): Promise<void> =>
    this.withLock(async () => {
      const accounts = await this.readFromStorage();
      const { sub, email } = account.userInfo;
      const index = accounts.findIndex(
        ({ userInfo }) => userInfo?.sub === sub || userInfo?.email === email,
      );
      const former = accounts[index];
      const continues = !!former && this.sessions.of(former.userInfo.sub) === account.session;
      if (former && !continues) this.sessions.end(former.userInfo.sub);
      if (!account.isLoggedIn) return;
      await this.write(account, accounts, index, continues ? refreshTokensOf(former) : []);
      this.sessions.assign(sub, account.session);
    });

  /**
   * Replaces all stored accounts. It doesn't read protected ones, since the phone would ask for the
   * user's fingerprint. Turns the protection off, but remembers if the user had already done so.
   * Returns the logins of the other accounts, which the caller has to revoke.
   */
  putAlone = (account: Account): Promise<IdentityAccessToken[]> =>
    this.withLock(async () => {
      const { sub } = account.userInfo;
      // Without a session the accounts haven't been read yet, and reading them could ask for the fingerprint.
      const stored = this.sessions.isEmpty() ? [] : await this.readFromStorage();
      const former = stored.find(({ userInfo }) => userInfo?.sub === sub);
      this.sessions.endAll();
      if ((await this.getCurrentBiometricAuthenticationState()) !== BiometricAuthState.Disabled)
        // If this fails, the next protected accounts overwrite what is left.
        await this.biometricPersistency.resetBiometricStorage().catch(() => {});
      await this.write(account, [], -1, former && refreshTokensOf(former));
      this.sessions.assign(sub, account.session);
      return stored
        .filter((other) => other !== former)
        .flatMap((other) =>
          refreshTokensOf(other).map((token) => earlierLogin(other.userInfo?.sub, token)),
        );
    });

  /**
   * Stores refreshed tokens if the account still has the refresh token that was used for them.
   * Returns false if the user has logged out or signed in again meanwhile. After a new login, the
   * tokens are kept with those of the earlier logins.
   */
  putIfUnchanged = (account: Account, usedRefreshToken: string): Promise<boolean> =>
    this.withLock(async () => {
      const accounts = await this.readFromStorage();
      const index = accounts.findIndex((stored) => this.isOf(account, stored));
      const stored = accounts[index];
      if (!stored || !account.isLoggedIn) return false;
      const { earlierRefreshTokens: earlier = [] } = stored;
      if (stored.identityAccessToken.refreshToken === usedRefreshToken) {
        await this.write(account, accounts, index, earlier);
        return true;
      }
      const { refreshToken } = account.identityAccessToken;
      if (![usedRefreshToken, ...refreshTokensOf(stored)].includes(refreshToken)) {
        const others = earlier.filter((token) => token !== usedRefreshToken);
        const renewed = { ...stored, earlierRefreshTokens: [refreshToken, ...others] };
        await this.writeCurrent(replaced(accounts, index, renewed));
      }
      return false;
    });

  /** Keeps the refresh token of a failed login until the logout. Returns false if the user isn't signed in. */
  putEarlier = (sub: string, refreshToken: string): Promise<boolean> =>
    this.withLock(async () => {
      // Otherwise the phone could ask for the user's fingerprint just for this.
      if (!this.sessions.has(sub)) return false;
      // A logout in progress may already have read the list.
      if (this.sessions.of(sub).isLeaving) return false;
      const accounts = await this.readFromStorage();
      const index = accounts.findIndex(({ userInfo }) => userInfo?.sub === sub);
      const stored = accounts[index];
      if (!stored) return false;
      const earlierRefreshTokens = [refreshToken, ...(stored.earlierRefreshTokens ?? [])];
      await this.writeCurrent(replaced(accounts, index, { ...stored, earlierRefreshTokens }));
      return true;
    });

  /** The refresh tokens of the session's earlier logins, which the logout has to revoke. */
  getEarlierRefreshTokens = (account: Account): Promise<string[]> =>
    this.withLock(async () => {
      const stored = (await this.readFromStorage()).find((stored) => this.isOf(account, stored));
      return stored?.earlierRefreshTokens ?? [];
    });

  /**
   * Removes the protected accounts from the phone and keeps them in memory, unless unprotected ones
   * are stored on the phone, too.
   */
  withdrawFromSafe = (): Promise<void> =>
    this.withLock(() => this.biometricPersistency.withdrawFromSafe(this.writeToStorage));

  remove = (account: Account): Promise<void> =>
    this.withLock(async () => {
      const accounts = await this.readFromStorage();
      const others = accounts.filter((stored) => !this.isOf(account, stored));
      if (others.length === accounts.length) return;
      await this.writeCurrent(others);
      this.sessions.end(account.userInfo.sub);
    });

  removeAll = (): Promise<void> =>
    this.withLock(() => {
      this.sessions.endAll();
      return this.writeCurrent([]);
    });

  getStoredAccounts = (): Promise<Account[]> =>
    this.withLock(async () => {
      const stored = await this.readFromStorage();
      if (!this.hasReportedStart) {
        this.hasReportedStart = true;
        this.reportStart(stored);
      }
      const accounts = stored
        .map((account) =>
          deserializeAccount(
            account,
            undefined,
            this.clockSkewSecondsProvider,
            this.sessions.of(account.userInfo?.sub),
          ),
        )
        .filter(({ isLoggedIn }) => isLoggedIn);
      if (!this.biometricPersistency.getBiometricAuthenticationOptions())
        this.cachedStoredAccounts = accounts;
      return accounts;
    });

  async getCachedStoredAccounts(): Promise<Account[]> {
    if (this.cachedStoredAccountsPromise) return this.cachedStoredAccountsPromise;
    if (this.cachedStoredAccounts) return this.cachedStoredAccounts;
    this.cachedStoredAccountsPromise = this.getStoredAccounts().finally(() => {
      this.cachedStoredAccountsPromise = undefined;
    });
    return this.cachedStoredAccountsPromise;
  }

  getCurrentBiometricAuthenticationState = () =>
    this.biometricPersistency.getBiometricAuthenticationState();

  enableBiometricStorage = () =>
    this.withLock(async () => {
      // Otherwise, if the app is closed before the logout has finished, the user would be signed in again.
      if (this.sessions.present().some(({ isLeaving }) => isLeaving))
        throw new BiometricStorageError('unableToEnable');
      await this.biometricPersistency.enableBiometricStorage(
        this.readFromStorage,
        this.writeToStorage,
      );
    });

  disableBiometricStorage = () =>
    this.withLock(() =>
      this.biometricPersistency.disableBiometricStorage(this.readFromStorage, this.writeToStorage),
    );

  resetBiometricStorage = () =>
    this.withLock(async () => {
      this.sessions.endAll();
      try {
        await this.biometricPersistency.resetBiometricStorage();
      } finally {
        await this.writeCurrent([]);
      }
    });

  /** Whether a stored account belongs to the same session. */
  private isOf = ({ userInfo: { sub }, session }: Account, stored: SerializedAccount) =>
    stored.userInfo?.sub === sub && this.sessions.of(sub) === session;

  private async write(
    account: Account,
    accounts: SerializedAccount[],
    index: number,
    earlierRefreshTokens: string[] = [],
  ) {
    const serialized = serializeAccount(account);
    if (!serialized) return;
    if (earlierRefreshTokens.length > 0) serialized.earlierRefreshTokens = earlierRefreshTokens;
    await this.writeCurrent(
      index < 0 ? [...accounts, serialized] : replaced(accounts, index, serialized),
    );
  }

  private async writeCurrent(accounts: SerializedAccount[]) {
    await this.writeToStorage(accounts, await this.getCurrentBiometricAuthenticationState());
    this.cachedStoredAccounts = undefined;
  }

  private readFromStorage = async (): Promise<SerializedAccount[]> => {
    const state = await this.getCurrentBiometricAuthenticationState();
    if (state === BiometricAuthState.Enabled)
      return this.biometricPersistency.readFromStorageBiometricsEnabled();
    try {
      const accounts = JSON.parse((await this.tokenStorage.getItem(ACCOUNTS_KEY)) || '[]');
      migrateSerializedData(accounts);
      return accounts;
    } catch (error) {
      this.analyticEventCoordinator.emitEvent({
        type: 'identity_mobile_account_kickout',
        observeLogPayload: {
          status: 'failed',
          // The parser's own message may quote the stored text, and with it a token.
          message: `Failed to parse accounts JSON, clearing corrupted data: ${(error as Error).name}`,
          tags: ['AccountsPersistency', 'readFromStorage', 'jsonParseFailed'],
        },
      });
      await this.tokenStorage.removeItem(ACCOUNTS_KEY);
      return [];
    }
  };

  private writeToStorage = async (
    accounts: SerializedAccount[],
    state: BiometricAuthState,
  ): Promise<void> => {
    if (state === BiometricAuthState.Enabled)
      return this.biometricPersistency.writeToStorageBiometricsEnabled(accounts);
    await this.tokenStorage.setItem(ACCOUNTS_KEY, JSON.stringify(accounts));
  };

  /** Reports once how many accounts were signed in at the start, and how old the first session is. */
  private reportStart(accounts: SerializedAccount[]) {
    const events = this.analyticEventCoordinator;
    const [first] = accounts;
    // An analytics listener may throw, and the user has to stay signed in.
    const attempt = (run: () => void, onFailure: string) => {
      try {
        run();
      } catch (error) {
        console.log(`${onFailure} ${(error as Error).name}`);
      }
    };
    attempt(() => {
      if (first) events.setTokenPrefix(extractTokenPrefix(first.identityAccessToken?.accessToken));
    }, 'Error setting token prefix');
    const { sessionAgeDays, ...session } = (first && sessionData(first)) ?? {};
    setTimeout(
      () =>
        events.emitEvent({
          type: 'identity_mobile_startup',
          observePayload: { attributes: {}, value: accounts.length },
          observeLogPayload: {
            status: 'success',
            message: 'Identity Started',
            tags: ['IdentityClient', 'AccountsPersistency', 'startup'],
            metadata: {
              accountCount: String(accounts.length),
              ...(sessionAgeDays !== undefined && { sessionAgeDays: String(sessionAgeDays) }),
              ...session,
            },
          },
        }),
      STARTUP_EVENT_DELAY_MS,
    );
    attempt(() => {
      for (const account of accounts) {
        const data = sessionData(account);
        if (!data) continue;
        const { sessionAgeDays: value, ...attributes } = data;
        events.emitEvent({
          type: 'identity_mobile_session_length_on_startup',
          observePayload: { attributes, value },
        });
      }
    }, 'Error emitting session length analytics');
  }
}

export type AccountsPersistency = AccountsPersistencyImpl;

const replaced = (accounts: SerializedAccount[], index: number, by: SerializedAccount) =>
  accounts.map((account, at) => (at === index ? by : account));

const refreshTokensOf = ({ identityAccessToken, earlierRefreshTokens = [] }: SerializedAccount) => [
  identityAccessToken.refreshToken,
  ...earlierRefreshTokens,
];
