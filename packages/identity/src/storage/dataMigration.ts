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

/** Brings what older releases stored into the present form. */
export class DataMigration {
  constructor(
    private readonly storage: IdentityStorage,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly isDeviceMigrationEnabled: boolean,
  ) {}

  /** Nothing waits for it: the old tokens are of no use to anybody. */
  async begin(): Promise<void> {
    this.storage.removeItem(OLD_TOKEN_DATA_KEY).catch(() => {});
  }

  /** Writes everything once more, so that it lies in the safe under the present rules. */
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

  /** The marker moves to a new phone with the app's data; the canary stays behind. */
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
      // It only counts phones; the next start tries again.
    }
  }
}

/** Old and new form have one key, so the value is for a moment only in memory. */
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
