import {
  base64ToBytes,
  bytesToBase64Url,
  bytesToHex,
  randomBytes,
  utf8ToBytes,
} from '@ledgora/platform';
import { cbc } from '@noble/ciphers/aes.js';
import { hmac } from '@noble/hashes/hmac.js';
import { sha1 } from '@noble/hashes/legacy.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { concatBytes } from '@noble/hashes/utils.js';
import { mgf1, OAEP } from 'micro-rsa-dsa-dh/rsa.js';

/** The public half of an RSA key (RFC 7517), its numbers in base64url. */
export interface RsaPublicJwk {
  n: string;
  e: string;
}

const numberOf = (text: string) => BigInt(`0x${bytesToHex(base64ToBytes(text))}`);

/**
 * Encrypts a text as a compact JWE (RFC 7516) with RSA-OAEP and A128CBC-HS256. Phones lack
 * WebCrypto, which the usual libraries need.
 */
export function encryptJwe(text: string, { n, e }: RsaPublicJwk, keyId: string): string {
  const header = bytesToBase64Url(
    utf8ToBytes(JSON.stringify({ alg: 'RSA-OAEP', enc: 'A128CBC-HS256', kid: keyId })),
  );
  const key = randomBytes(32);
  const iv = randomBytes(16);
  const wrapped = OAEP(sha1, mgf1(sha1)).encrypt({ n: numberOf(n), e: numberOf(e) }, key);
  const body = cbc(key.subarray(16), iv).encrypt(utf8ToBytes(text));
  const headerBits = new Uint8Array(8);
  new DataView(headerBits.buffer).setUint32(4, header.length * 8);
  const tag = hmac(
    sha256,
    key.subarray(0, 16),
    concatBytes(utf8ToBytes(header), iv, body, headerBits),
  );
  return [header, ...[wrapped, iv, body, tag.subarray(0, 16)].map(bytesToBase64Url)].join('.');
}
