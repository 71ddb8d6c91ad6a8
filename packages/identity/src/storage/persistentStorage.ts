import { secureStore } from '@ledgora/platform';
import type { AnalyticsEventsCoordinator } from '../events';
import { getIdentityKey, type IdentityStorage, type StoredItem } from './identityStorage';
import { KeychainHealthTracker } from './keychainHealthTracker';
import type { KeychainPadding } from './keychainPadding';
import { createNativeFallbackStorage, type NativeFallbackStorage } from './nativeFallbackStorage';
import {
  PersistentStorageSharedPrefsFallback,
  SHARED_PREFERENCES,
} from './persistentStorageSharedPrefsFallback';

/** An old cipher whose values get lost on some phones. */
const LEGACY_CIPHER = 'FacebookConceal';

/** Stores values in the phone's secure storage. If that fails, a fallback keeps the user signed in. */
export class PersistentStorage implements IdentityStorage {
  private accessibility: 'afterFirstUnlock' | 'afterFirstUnlockThisDeviceOnly';
  private readonly health: KeychainHealthTracker;
  private readonly fallback: PersistentStorageSharedPrefsFallback;

  constructor(
    private readonly padding: KeychainPadding,
    events: AnalyticsEventsCoordinator,
    sharedPrefsFallbackEnabled: boolean,
    enableDeviceMigration: boolean,
    nativeStorage: NativeFallbackStorage = createNativeFallbackStorage(),
  ) {
    this.accessibility = enableDeviceMigration
      ? 'afterFirstUnlock'
      : 'afterFirstUnlockThisDeviceOnly';
    this.health = new KeychainHealthTracker(events);
    this.fallback = new PersistentStorageSharedPrefsFallback(
      sharedPrefsFallbackEnabled,
      nativeStorage,
    );
    if (sharedPrefsFallbackEnabled && secureStore.hasFaultyKeystore())
      this.fallback.forceActivate();
  }

  async getItem(key: string): Promise<string> {
    const service = getIdentityKey(key);
    this.health.trackOperation();
    if (await this.fallback.shouldUseFallback()) {
      const copy = await this.fallback.getItemFromSharedPrefs(service);
      if (copy) this.succeeded(SHARED_PREFERENCES);
      else this.health.recordEmptyRead();
      return copy;
    }
    if (this.fallback.isKeyPendingReconciliation(service)) {
      const copy = await this.fallback.getItemFromSharedPrefs(service);
      if (copy) {
        this.succeeded(SHARED_PREFERENCES);
        return copy;
      }
    }
    try {
      const item = await secureStore.read(service);
      if (!item) {
        this.health.recordEmptyRead();
        if (this.fallback.isEnabled()) await this.removeCopy(service);
        await this.fallback.recordSuccess();
        return '';
      }
      this.succeeded(item.storage);
      const value = this.padding.removePaddingAndControlCharactersToWorkaroundPixelBug(item.secret);
      if (item.storage === LEGACY_CIPHER) this.fallback.shadowWrite(value, service);
      await this.fallback.recordSuccess();
      return value;
    } catch (error) {
      this.health.recordFailure();
      this.health.emitStorageFailureEvent('read', error);
      await this.keychainFailed();
      const copy = await this.fallback.getItemFromSharedPrefs(service);
      if (copy) {
        this.health.emitShadowRecoveryEvent('read', error);
        this.health.emitCipherUsageEvent(SHARED_PREFERENCES);
      }
      return copy;
    }
  }

  async setItem(key: string, value: string): Promise<StoredItem | false> {
    const service = getIdentityKey(key);
    this.health.trackOperation();
    if (await this.fallback.shouldUseFallback()) return this.writeCopy(value, service);
    try {
      return await this.writeToKeychain(key, value);
    } catch {
      // The old value may be damaged and keep the new one from being written.
      await this.removeItem(key);
    }
    try {
      return await this.writeToKeychain(key, value);
    } catch (error) {
      this.health.recordFailure();
      this.health.emitStorageFailureEvent('write', error);
      await this.keychainFailed();
      return this.fallback.isEnabled() ? this.writeCopy(value, service) : false;
    }
  }

  /** Removes every copy: any that is left could sign a user in again who has logged out. */
  async removeItem(key: string): Promise<boolean> {
    const service = getIdentityKey(key);
    this.health.trackOperation();
    const isFallback = await this.fallback.shouldUseFallback();
    try {
      const removed = await secureStore.reset(service);
      this.health.recordEmptyRead();
      const copyRemoved = await this.removeCopy(service);
      return isFallback ? copyRemoved : removed;
    } catch (error) {
      this.health.recordFailure();
      this.health.emitStorageFailureEvent('delete', error);
      const copyRemoved = await this.removeCopy(service);
      return isFallback && copyRemoved;
    }
  }

  async getItemForMigration(key: string): Promise<string> {
    const item = await secureStore.read(getIdentityKey(key)).catch(() => false as const);
    return item
      ? this.padding.removePaddingAndControlCharactersToWorkaroundPixelBug(item.secret)
      : '';
  }

  deleteItem = (key: string): Promise<boolean> => secureStore.reset(getIdentityKey(key));

  upgradeKeychainAccessibilityIfMigrated() {
    this.accessibility = 'afterFirstUnlock';
  }

  getCurrentCipher = () => this.health.getCurrentCipher();
  getHasHadKeychainError = () => this.health.getHasHadKeychainError();

  getKeychainHealthSnapshot = () => ({
    cipher: this.health.getCurrentCipher(),
    ciphersUsed: this.health.getCiphersUsed(),
    hasHadError: this.health.getHasHadKeychainError(),
    successRate: this.health.getSuccessRate(),
    totalOps: this.health.getTotalOperations(),
    successCount: this.health.getSuccessCount(),
    fallbackActive: this.fallback.isFallbackActive(),
    consecutiveFailures: this.fallback.getConsecutiveFailures(),
    recoveryActive: this.fallback.isRecoveryActive(),
    reconciledKeysCount: this.fallback.getReconciledKeysCount(),
  });

  private async writeToKeychain(key: string, value: string): Promise<StoredItem | false> {
    const service = getIdentityKey(key);
    const stored = await secureStore.write({
      service,
      userName: key,
      secret: this.padding.padValueToAESBlockSizeLengthToWorkaroundPixelBug(value),
      accessibility: this.accessibility,
    });
    if (!stored) return false;
    this.succeeded(stored.storage);
    if (stored.storage === LEGACY_CIPHER) this.fallback.shadowWrite(value, service);
    else if (this.fallback.isEnabled()) void this.fallback.removeItemFromSharedPrefs(service);
    await this.fallback.markKeyReconciled(service);
    await this.fallback.recordSuccess();
    return stored;
  }

  private async writeCopy(value: string, service: string): Promise<StoredItem | false> {
    const stored = await this.fallback.setItemToSharedPrefs(value, service);
    if (stored) this.succeeded(SHARED_PREFERENCES);
    else this.health.recordFailure();
    return stored;
  }

  /** Waits for a write in progress, which would bring the value back. */
  private async removeCopy(service: string) {
    await this.fallback.awaitPendingShadowWrite(service);
    return this.fallback.removeItemFromSharedPrefs(service);
  }

  private succeeded(storage: string) {
    this.health.recordSuccess(storage);
    this.health.emitCipherUsageEvent(storage);
  }

  private async keychainFailed() {
    if (!this.fallback.isEnabled()) return;
    await this.fallback.recordFailure();
    if (!this.fallback.isFallbackActive()) return;
    this.health.setUsingSharedPrefsFallback(true);
    this.health.emitFallbackActivatedEvent(
      'keychain_error',
      this.fallback.getConsecutiveFailures(),
    );
  }
}
