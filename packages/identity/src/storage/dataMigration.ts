import { secureStore } from '@ledgora/platform';
import type { AnalyticsEventsCoordinator } from '../events';
import { identityExperiments } from '../experiments';
import type { IdentityStorage } from './identityStorage';
import { PersistentStorage } from './persistentStorage';

export const OLD_TOKEN_DATA_KEY = 'TOKEN_DATA';
export const KEYCHAIN_FLAGS_MIGRATION_KEY = 'KeychainFlagsMigratedCompleted';
export const DEVICE_MIGRATION_CANARY_KEY = 'Identityv2.DeviceMigrationCanary';
export const DEVICE_MIGRATION_MARKER_KEY = 'Identityv2.DeviceMigrationMarker';

const keysToRewrite = [
  'Accounts',
  'PIN_Accounts',
  'SharedDeviceKey',
  'RandomSecret',
  'ClientIdKey',
  'isLoginScreenVisible',
  'RevokeLogoutTokenLater',
  ...identityExperiments,
];

/** Converts what older versions of the app have stored. */
export class DataMigration {
  constructor(
    private readonly storage: IdentityStorage,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly isDeviceMigrationEnabled: boolean,
  ) {}

  /** Removes tokens of an old format. The start doesn't wait for it. */
  async begin(): Promise<void> {
    this.storage.removeItem(OLD_TOKEN_DATA_KEY).catch(() => {});
  }

  /** Writes all values again, so that the current access rules of secure storage apply to them. */
  async migrateKeychainAttributes(): Promise<void> {
    const { storage } = this;
    if (!(storage instanceof PersistentStorage)) return;
    if (await storage.getItem(KEYCHAIN_FLAGS_MIGRATION_KEY)) return;

    const startTime = Date.now();
    const failures: string[] = [];
    let migratedCount = 0;
    let skippedCount = 0;
    for (const key of keysToRewrite) {
      try {
        const outcome = await rewrite(storage, key);
        if (outcome === 'migrated') migratedCount += 1;
        else if (outcome === 'skipped') skippedCount += 1;
        else failures.push(`${key}:verification_mismatch`);
      } catch (error) {
        failures.push(`${key}:${error instanceof Error ? error.message : 'unknown_error'}`);
      }
    }
    const value = Date.now() - startTime;
    const hasFailed = failures.length > 0;
    this.analytics.emitEvent({
      type: 'identity_mobile_data_migration',
      observePayload: {
        value,
        attributes: {
          result: hasFailed ? 'fail' : 'success',
          migratedCount,
          skippedCount,
          failedCount: failures.length,
        },
      },
      observeLogPayload: {
        status: hasFailed ? 'failed' : 'success',
        message: hasFailed
          ? `Migration failed for keys: ${failures.join(', ')}`
          : `Migration completed in ${value}ms: ${migratedCount} migrated, ${skippedCount} skipped`,
        tags: ['KeychainMigration'],
      },
    });
    await storage.setItem(KEYCHAIN_FLAGS_MIGRATION_KEY, new Date().toISOString());
  }

  async upgradeAccessibilityIfPreviouslyMigrated(): Promise<void> {
    const { storage } = this;
    if (!(storage instanceof PersistentStorage)) return;
    if (await storage.getItem(KEYCHAIN_FLAGS_MIGRATION_KEY))
      storage.upgradeKeychainAccessibilityIfMigrated();
  }

  /** When the user moves to a new phone, the marker is copied with the app's data, and the canary isn't. */
  async detectDeviceMigration(): Promise<void> {
    if (!this.isDeviceMigrationEnabled) return;
    try {
      const hasCanary = !!(await secureStore.read(DEVICE_MIGRATION_CANARY_KEY));
      const hasMarker = !!(await secureStore.read(DEVICE_MIGRATION_MARKER_KEY));
      if (hasMarker && !hasCanary) {
        this.analytics.emitEvent({
          type: 'identity_mobile_device_migration_started',
          observePayload: { attributes: { hasCanary, hasMarker } },
        });
        this.analytics.emitEvent({
          type: 'identity_mobile_device_migration',
          observePayload: { attributes: { result: 'detected' } },
        });
      }
      const secret = new Date().toISOString();
      if (!hasCanary)
        await secureStore.write({
          service: DEVICE_MIGRATION_CANARY_KEY,
          userName: 'canary',
          secret,
          accessibility: 'afterFirstUnlockThisDeviceOnly',
        });
      if (!hasMarker)
        await secureStore.write({
          service: DEVICE_MIGRATION_MARKER_KEY,
          userName: 'marker',
          secret,
          accessibility: 'afterFirstUnlock',
        });
    } catch {
      // This only serves statistics, and the next start tries again.
    }
  }
}

/** The old value has to be removed first, so for a moment it is only in memory. */
async function rewrite(storage: PersistentStorage, key: string) {
  const value = await storage.getItemForMigration(key);
  if (!value) return 'skipped';
  await storage.deleteItem(key);
  const writeAndCompare = async () => {
    await storage.setItem(key, value);
    return (await storage.getItem(key)) === value;
  };
  const isWritten = (await writeAndCompare().catch(() => false)) || (await writeAndCompare());
  return isWritten ? 'migrated' : 'mismatch';
}
