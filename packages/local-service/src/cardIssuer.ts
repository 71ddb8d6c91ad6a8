import {
  constants,
  createDecipheriv,
  createHmac,
  type KeyObject,
  privateDecrypt,
  randomUUID,
  timingSafeEqual,
} from 'node:crypto';
import { createKeyPair } from './createKeyPair';

let pair: { keyId: string; privateKey: KeyObject; publicKey: KeyObject } | undefined;

/** Made at the first request, and kept as long as the process runs. */
const keyPair = () => {
  pair ??= { keyId: randomUUID(), ...createKeyPair() };
  return pair;
};

/** What a PIN is encrypted with on its way to the card issuer. */
export function issuerKey() {
  const { keyId, publicKey } = keyPair();
  return { key_id: keyId, jwk: publicKey.export({ format: 'jwk' }) };
}

/**
 * The four digits in a JWE (RFC 7516, RSA-OAEP with A128CBC-HS256) made with the issuer's present key.
 * Nothing for any other text.
 */
export function decryptPin(jwe: string): string | undefined {
  const { keyId, privateKey } = keyPair();
  const parts = jwe.split('.');
  try {
    const [header, wrapped, iv, body, tag] = parts.map((part) => Buffer.from(part, 'base64url'));
    const { alg, enc, kid } = JSON.parse(String(header));
    if (alg !== 'RSA-OAEP' || enc !== 'A128CBC-HS256' || kid !== keyId) return undefined;
    if (!wrapped || !iv || !body || !tag || parts.length !== 5) return undefined;

    const padding = constants.RSA_PKCS1_OAEP_PADDING;
    const key = privateDecrypt({ key: privateKey, padding, oaepHash: 'sha1' }, wrapped);
    const headerText = Buffer.from(parts[0] ?? '');
    const headerBits = Buffer.alloc(8);
    headerBits.writeBigUInt64BE(BigInt(headerText.length * 8));
    const digest = createHmac('sha256', key.subarray(0, 16))
      .update(Buffer.concat([headerText, iv, body, headerBits]))
      .digest();
    if (!timingSafeEqual(digest.subarray(0, 16), tag)) return undefined;

    const cipher = createDecipheriv('aes-128-cbc', key.subarray(16), iv);
    const pin = Buffer.concat([cipher.update(body), cipher.final()]).toString();
    return /^\d{4}$/.test(pin) ? pin : undefined;
  } catch {
    return undefined;
  }
}
