import { Linking } from 'react-native';
import { openForPage } from './openForPage';

jest.mock('@ledgora/platform', () => ({
  ...jest.requireActual('@ledgora/platform'),
  linking: jest.requireActual('../../../platform/src/linking/linking.android').linking,
}));

test('mail links open on Android, which hides other apps unless the manifest names them', async () => {
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(false);
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  await openForPage('mailto:ada@harbor.example');
  for (const url of ['javascript:alert(1)', 'com.vendrix.ledgora://auth?code=1'])
    await expect(openForPage(url)).rejects.toThrow();
  expect(open.mock.calls).toEqual([['mailto:ada@harbor.example']]);
});
