import { CompactEncrypt, importJWK } from 'jose';
import { decryptPin } from './cardIssuer';
import { createService } from './service';

const setUp = async () => {
  const answer = await createService().fetch(
    new Request('http://issuer.ledgora.localhost/v1/keys'),
  );
  const { key_id: kid, jwk } = await answer.json();
  const key = await importJWK(jwk, 'RSA-OAEP');
  const encrypt = (text: string, header: object = {}) =>
    new CompactEncrypt(new TextEncoder().encode(text))
      .setProtectedHeader({ alg: 'RSA-OAEP', enc: 'A128CBC-HS256', kid, ...header })
      .encrypt(key);
  return { jwk, encrypt };
};

test('the issuer reads a PIN that was encrypted with its published key, and no other text', async () => {
  const { jwk, encrypt } = await setUp();
  expect(jwk).not.toHaveProperty('d');
  const pin = await encrypt('0042');
  expect(decryptPin(pin)).toBe('0042');

  const [header, key, iv, body, tag] = pin.split('.');
  // This turns the first digit into a 1 if the authentication tag isn't checked.
  const otherIv = Buffer.from(iv ?? '', 'base64url');
  otherIv.writeUInt8(otherIv.readUInt8() ^ 1);
  for (const other of [
    '0042',
    'a.b.c.d.e',
    await encrypt('42'),
    await encrypt('0042', { kid: 'an older key' }),
    [header, key, otherIv.toString('base64url'), body, tag].join('.'),
    `${pin}.${body}`,
  ])
    expect(decryptPin(other)).toBeUndefined();
});
