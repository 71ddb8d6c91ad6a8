import { shareAsync } from 'expo-sharing';
import { downloadsFolder, MobileBridgeFilePreview } from './downloads.android';

jest.mock('expo-sharing', () => ({ shareAsync: jest.fn(async () => {}) }));

test('a file that stays with the app is shared without a permission for the storage', async () => {
  const file = { path: 'file:///cache/1.csv', name: '1.csv', mimeType: 'text/csv' };
  expect(await downloadsFolder.mayAdd()).toBe(true);
  await MobileBridgeFilePreview.preview((await downloadsFolder.add(file)) ?? '', file.mimeType);
  expect(shareAsync).toHaveBeenCalledWith(file.path, { mimeType: file.mimeType });
});

test('if the server names no real type, the apps for a file are found by its name', async () => {
  await MobileBridgeFilePreview.preview('file:///cache/1.xlsx', 'application/octet-stream');
  expect(shareAsync).toHaveBeenLastCalledWith('file:///cache/1.xlsx', { mimeType: undefined });
});
