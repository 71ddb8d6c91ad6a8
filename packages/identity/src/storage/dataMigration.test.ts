import { deviceSimulator, secureStore } from '@ledgora/platform';
import { AnalyticsEventsCoordinator } from '../events';
import { DataMigration, DEVICE_MIGRATION_CANARY_KEY } from './dataMigration';
import { KeychainPadding } from './keychainPadding';
import { PersistentStorage } from './persistentStorage';

async function setUp() {
  deviceSimulator.reset();
  const analytics = new AnalyticsEventsCoordinator();
  const events: unknown[] = [];
  analytics.addEventListener(({ type, observePayload }) => {
    if (type.includes('migration')) events.push([type, observePayload?.attributes]);
  });
  const storage = new PersistentStorage(new KeychainPadding(), analytics, false, false);
  await storage.setItem('Accounts', 'the accounts');
  await storage.setItem('RandomSecret', 'a secret');
  return { storage, events, migration: new DataMigration(storage, analytics, true) };
}
afterEach(() => jest.restoreAllMocks());

test('stored values are written in the new form, once', async () => {
  const { storage, events, migration } = await setUp();
  await migration.migrateKeychainAttributes();
  await migration.migrateKeychainAttributes();
  expect(events).toMatchObject([
    ['identity_mobile_data_migration', { result: 'success', migratedCount: 2, failedCount: 0 }],
  ]);
  expect(await storage.getItem('Accounts')).toBe('the accounts');
});

test('users stay signed in if secure storage fails between removing and writing a value', async () => {
  const { storage, migration } = await setUp();
  jest.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('not now'));
  await migration.migrateKeychainAttributes();
  expect(await storage.getItem('Accounts')).toBe('the accounts');
});

test('data from another phone is reported once', async () => {
  const { events, migration } = await setUp();
  await migration.detectDeviceMigration();
  expect(events).toEqual([]);
  await secureStore.reset(DEVICE_MIGRATION_CANARY_KEY);
  await migration.detectDeviceMigration();
  await migration.detectDeviceMigration();
  expect(events).toMatchObject([
    ['identity_mobile_device_migration_started', { hasCanary: false, hasMarker: true }],
    ['identity_mobile_device_migration', { result: 'detected' }],
  ]);
});
