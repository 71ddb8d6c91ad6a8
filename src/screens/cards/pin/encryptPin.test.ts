import { deviceSimulator } from '@ledgora/platform';
import { compactDecrypt, exportJWK, generateKeyPair } from 'jose';
import { encryptPin } from './encryptPin';

afterEach(() => deviceSimulator.reset());

test('the PIN is encrypted with the issuer’s current key, and keeps its leading zeros', async () => {
  const { publicKey, privateKey } = await generateKeyPair('RSA-OAEP', { extractable: true });
  const jwk = { ...(await exportJWK(publicKey)), kid: 'its own name' };
  let asked = 0;
  deviceSimulator.network.connect(async () => Response.json({ jwk, key_id: `key ${++asked}` }));

  const texts = [await encryptPin('0042'), await encryptPin('0042')];
  expect(new Set(texts).size).toBe(2);
  const read = await Promise.all(texts.map((text) => compactDecrypt(text, privateKey)));
  expect(read.map(({ plaintext }) => new TextDecoder().decode(plaintext))).toEqual([
    '0042',
    '0042',
  ]);
  expect(read.map(({ protectedHeader }) => protectedHeader)).toEqual(
    ['key 1', 'key 2'].map((kid) => ({ alg: 'RSA-OAEP', enc: 'A128CBC-HS256', kid })),
  );
});

test.each([
  ['no key', () => Response.json({ error: 'Try later' }, { status: 500 })],
  ['no JSON', () => new Response('Bad gateway', { status: 502 })],
])('%s: nothing is encrypted', async (_name, answer) => {
  deviceSimulator.network.connect(async () => answer());
  await expect(encryptPin('0042')).rejects.toThrow();
});
