import {
  base64ToBytes,
  bytesToBase64,
  bytesToBase64Url,
  md5,
  sha256,
  utf8ToBytes,
} from '@ledgora/platform';

test('digests have the format that servers expect', async () => {
  expect(await sha256('abc')).toBe(
    'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad',
  );
  expect(await md5(utf8ToBytes('é'))).toBe('66ddcd97cfdeabb2f6fb8a999b4bc76f');
});

test.each([
  [[251, 255, 254], '+//+', '-__-'],
  [[104, 105], 'aGk=', 'aGk'],
  [[], '', ''],
])('bytes %j are encoded as %s or %s, and decoded from both', (bytes, plain, url) => {
  const data = Uint8Array.from(bytes);
  expect([bytesToBase64(data), bytesToBase64Url(data)]).toEqual([plain, url]);
  expect([base64ToBytes(plain), base64ToBytes(url)]).toEqual([data, data]);
});
