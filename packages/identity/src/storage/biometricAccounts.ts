import { Observability } from '@ledgora/observability';
import {
  BiometricAuthState,
  migrateSerializedData,
  type SerializedAccount,
  serializeAccountForBiometrics,
} from '../account';
import { BiometricStorageError, safeGetStringProperty } from '../errors';
import type { BiometricOptions, BiometricStorage } from './biometricStorage';
import type { PersistentStorage } from './persistentStorage';

const STATE_KEY = 'AccountsBiometricEnabled';
const ACCOUNTS_KEY = 'Accounts';
const REFRESH_TOKENS_KEY = 'BiometricRefreshTokens';

/** The tokens that could be used instead of the user's password. */
type ProtectedTokens = Pick<SerializedAccount, 'earlierRefreshTokens'> & {
  sub: string;
  refreshToken: string;
};

export type ReadAccounts = () => Promise<SerializedAccount[]>;
export type WriteAccounts = (
  accounts: SerializedAccount[],
  state: BiometricAuthState,
) => Promise<void>;

/**
 * Protects the accounts by fingerprint or face: their refresh tokens are stored separately, and
 * only the phone's owner can read them. After the first read, the whole list stays in memory.
 */
export class BiometricAuthenticationAccountsPersistencyImpl {
  /** Undefined until the list has been read or written. The first read asks for the fingerprint. */
  private biometricStorageCache?: SerializedAccount[];
  /** Cached because each request checks it, and secure storage is slow on some phones. */
  private isKnownToBeOff = false;

  constructor(
    private readonly biometricStorage: BiometricStorage,
    private readonly persistentStorage: PersistentStorage,
    private readonly options: () => BiometricOptions | undefined,
    /** Whether unprotected accounts are also kept in secure storage, under the same key. */
    private readonly keepsAccountsInSafe: boolean,
  ) {}

  getBiometricAuthenticationOptions = () => this.options();

  async getBiometricAuthenticationState(): Promise<BiometricAuthState> {
    if (!this.options()) return BiometricAuthState.Unknown;
    // If secure storage fails for a moment, the accounts must stay protected.
    if (this.biometricStorageCache) return BiometricAuthState.Enabled;
    if (this.isKnownToBeOff) return BiometricAuthState.Disabled;
    const state = await this.readState();
    this.isKnownToBeOff = state === BiometricAuthState.Disabled;
    return state;
  }

  private async readState(): Promise<BiometricAuthState> {
    const stored = await this.persistentStorage.getItem(STATE_KEY);
    if (stored === 'Enabled') return BiometricAuthState.Enabled;
    return stored === 'Disabled' ? BiometricAuthState.Disabled : BiometricAuthState.Unknown;
  }

  async enableBiometricStorage(read: ReadAccounts, write: WriteAccounts): Promise<void> {
    const before = await this.getBiometricAuthenticationState();
    if (before === BiometricAuthState.Enabled) return;
    if (!(await this.confirmOwner())) throw new BiometricStorageError('unableToConfirm');
    const accounts = await read();
    try {
      await this.storeState('Enabled');
      await this.protect(accounts);
      if ((await this.readState()) !== BiometricAuthState.Enabled)
        throw new Error('The phone did not keep the setting');
      if (!this.keepsAccountsInSafe) await write([], BiometricAuthState.Disabled);
    } catch {
      this.biometricStorageCache = undefined;
      await write(accounts, BiometricAuthState.Disabled);
      if (before === BiometricAuthState.Unknown) await this.resetBiometricStorage().catch(() => {});
      else await this.persistentStorage.setItem(STATE_KEY, 'Disabled');
      throw new BiometricStorageError('unableToEnable');
    }
  }

  async disableBiometricStorage(read: ReadAccounts, write: WriteAccounts): Promise<void> {
    const before = await this.getBiometricAuthenticationState();
    if (before === BiometricAuthState.Unknown) throw new BiometricStorageError('unableToDisable');
    if (before === BiometricAuthState.Disabled) return;
    const accounts = await read();
    try {
      await this.storeState('Disabled');
      await write(accounts, BiometricAuthState.Disabled);
      this.biometricStorageCache = undefined;
    } catch {
      await this.persistentStorage.setItem(STATE_KEY, 'Enabled');
      throw new BiometricStorageError('unableToDisable');
    }
    await this.removeProtectedItems();
  }

  /** Removes everything it can, and then throws the first error. */
  async resetBiometricStorage(): Promise<void> {
    this.biometricStorageCache = undefined;
    this.isKnownToBeOff = false;
    const results = await Promise.allSettled([
      this.persistentStorage.removeItem(STATE_KEY),
      this.removeProtectedItems(),
    ]);
    for (const result of results) if (result.status === 'rejected') throw result.reason;
  }

  /** Keeps the accounts only in memory, if unprotected accounts are kept there, too. */
  async withdrawFromSafe(write: WriteAccounts): Promise<void> {
    const accounts = this.biometricStorageCache;
    if (!accounts || this.keepsAccountsInSafe) return;
    try {
      await write(accounts, BiometricAuthState.Unknown);
      await this.resetBiometricStorage();
    } catch (error) {
      this.biometricStorageCache = accounts;
      throw error;
    }
  }

  async readFromStorageBiometricsEnabled(): Promise<SerializedAccount[]> {
    if (this.biometricStorageCache) return this.biometricStorageCache;
    const stored: SerializedAccount[] = JSON.parse(
      (await this.persistentStorage.getItem(ACCOUNTS_KEY)) || '[]',
    );
    // After a forced logout there is nothing to unlock.
    if (stored.length === 0) return stored;
    migrateSerializedData(stored);
    const tokens: ProtectedTokens[] = JSON.parse(
      (await this.biometricStorage.getItem(REFRESH_TOKENS_KEY)) || '[]',
    );
    this.biometricStorageCache = stored.flatMap((account) => {
      const { refreshToken, earlierRefreshTokens } =
        tokens.find(({ sub }) => sub === account.userInfo?.sub) ?? {};
      if (!refreshToken) return [];
      return [
        {
          ...account,
          earlierRefreshTokens,
          identityAccessToken: {
            idToken: account.identityAccessToken.idToken,
            scopes: account.identityAccessToken.scopes,
            refreshToken,
            accessToken: '',
            accessTokenExpirationDate: Date.now(),
          },
        },
      ];
    });
    return this.biometricStorageCache;
  }

  /**
   * Ignores a failing storage, since the accounts are still in memory. They stay protected even if
   * the phone reports no sensor: it does so, too, while a camera blocks the one for faces.
   */
  async writeToStorageBiometricsEnabled(accounts: SerializedAccount[]): Promise<void> {
    this.biometricStorageCache = accounts;
    try {
      await this.protect(accounts);
    } catch (error) {
      // Logged here because the app passes no logger to this package. It explains why users have to
      // enter their password again.
      Observability.logger.error({
        tags: ['IdentityClient', 'BiometricStorage', 'write'],
        message: 'The phone did not keep the protected accounts',
        metadata: { code: safeGetStringProperty(error, 'code') ?? 'unknown' },
      });
    }
  }

  /**
   * Asks for the fingerprint by writing a protected value and reading it back. The refresh tokens
   * replace it right afterwards. With another key, the phone would have to create a new encryption
   * key, which may take seconds.
   */
  private async confirmOwner(): Promise<boolean> {
    if (!(await this.biometricStorage.isBiometrySupported()))
      throw new BiometricStorageError('notSupported', 'write');
    if (!(await this.biometricStorage.setItem(REFRESH_TOKENS_KEY, '[]'))) return false;
    const isThere = await this.biometricStorage.getItem(REFRESH_TOKENS_KEY).then(
      (value) => value === '[]',
      () => false,
    );
    if (!isThere) await this.biometricStorage.removeItem(REFRESH_TOKENS_KEY);
    return isThere;
  }

  /** Stores the accounts and their refresh tokens. Throws if either fails. */
  private async protect(accounts: SerializedAccount[]) {
    const tokens = accounts.map(
      ({ userInfo, identityAccessToken, earlierRefreshTokens }): ProtectedTokens => ({
        sub: userInfo?.sub,
        refreshToken: identityAccessToken.refreshToken,
        earlierRefreshTokens,
      }),
    );
    const stored =
      (await this.biometricStorage.setItem(REFRESH_TOKENS_KEY, JSON.stringify(tokens))) &&
      (await this.persistentStorage.setItem(
        ACCOUNTS_KEY,
        JSON.stringify(accounts.map(serializeAccountForBiometrics)),
      ));
    if (!stored) throw new Error('The phone did not keep the accounts');
    this.biometricStorageCache = accounts;
  }

  private async storeState(state: 'Enabled' | 'Disabled') {
    this.isKnownToBeOff = false;
    if (!(await this.persistentStorage.setItem(STATE_KEY, state)))
      throw new Error('The phone did not keep the setting');
  }

  private async removeProtectedItems() {
    await this.biometricStorage.removeItem(REFRESH_TOKENS_KEY);
    if (!this.keepsAccountsInSafe) await this.persistentStorage.removeItem(ACCOUNTS_KEY);
  }
}
