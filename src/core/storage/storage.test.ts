import { keyStore } from '@ledgora/platform';
import { getItem, PersistentStorageKey, removeTransientKeys, saveItem } from './storage';

test('if the phone’s storage is full the value is lost without an error; other failures throw', async () => {
  const write = jest.spyOn(keyStore, 'setItem');
  write.mockRejectedValueOnce(new Error('write failed: No space left on Device'));
  await expect(saveItem('a', 1)).resolves.toBeUndefined();
  write.mockRejectedValueOnce(new Error('store is closed'));
  await expect(saveItem('a', 1)).rejects.toThrow('store is closed');
});

test('a value that isn’t JSON counts as missing', async () => {
  await keyStore.setItem('broken', '{');
  expect(await getItem('broken')).toBeUndefined();
  expect(await getItem('missing')).toBeUndefined();
});

test('a logout keeps the phone’s own settings and payments with an unknown outcome', async () => {
  await keyStore.setItem('INSTALL_ID', '"x"');
  await saveItem(PersistentStorageKey.DeviceFlagOverrideValues, { a: true });
  await saveItem('STORED_BUSINESS_7', 'b');
  await saveItem('NOW_FEED_DISMISSALS', []);
  await saveItem('OPEN_PAYMENTS_5e1c', {});
  await removeTransientKeys();
  expect((await keyStore.getAllKeys()).sort()).toEqual([
    'DEVICE_FLAG_OVERRIDE_VALUES',
    'INSTALL_ID',
    'OPEN_PAYMENTS_5e1c',
  ]);
});
