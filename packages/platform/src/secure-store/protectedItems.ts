import { chacha20poly1305 } from '@noble/ciphers/chacha.js';
import { base64ToBytes, bytesToBase64, bytesToUtf8, utf8ToBytes } from '../crypto/encoding';
import { randomBytes, uuid } from '../crypto/random';

/** Encrypted texts, by the names of their keys. */
type Texts = Record<string, string>;

const cipher = (key: Uint8Array) =>
  // Each key encrypts a single text, so the nonce can always be the same.
  chacha20poly1305(key, new Uint8Array(12));

/** Some phones return garbage after a value that doesn't fill whole blocks. */
const inBlocks = (text: string) => text.padEnd(Math.ceil(text.length / 8) * 8);

interface Safe {
  readText(): Promise<string | undefined>;
  /** Rejects if the text wasn't stored. */
  writeText(text: string): Promise<void>;
}

const readTexts = async (safe: Safe): Promise<Texts> => JSON.parse((await safe.readText()) ?? '{}');
const writeTexts = (safe: Safe, texts: Texts) => safe.writeText(inBlocks(JSON.stringify(texts)));

/**
 * Stores a text of any length that can only be read with the phone's owner present. Phones protect
 * at most 245 bytes in this way, so they only protect the key that encrypts the text. Each call
 * makes a new key, since reading the old one would ask for the owner. The old text is kept until
 * the new key is stored.
 */
export async function protect<Result>(
  text: string,
  safe: Safe,
  writeKey: (key: string) => Promise<Result>,
): Promise<Result> {
  const previous = await readTexts(safe);
  const name = uuid();
  const key = randomBytes(32);
  const added = { [name]: bytesToBase64(cipher(key).encrypt(utf8ToBytes(text))) };
  await writeTexts(safe, { ...previous, ...added });
  const result = await writeKey(inBlocks(`key:${name}:${bytesToBase64(key)}`));
  // If this fails, the old text does no harm, and is removed by the next change.
  if (result) await writeTexts(safe, added).catch(() => {});
  return result;
}

/** Returns the text of a protected item; undefined if it is gone. */
export async function unprotect(secret: string, safe: Safe): Promise<string | undefined> {
  const [, name, key] = /^key:([\da-f-]{36}):([\w+/]{43}=)/.exec(secret) ?? [];
  // Older versions of the app stored short texts directly.
  if (!name || !key) return secret;
  const encrypted = (await readTexts(safe))[name];
  return encrypted && bytesToUtf8(cipher(base64ToBytes(key)).decrypt(base64ToBytes(encrypted)));
}
