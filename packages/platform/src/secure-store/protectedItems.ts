import { chacha20poly1305 } from '@noble/ciphers/chacha.js';
import { base64ToBytes, bytesToBase64, bytesToUtf8, utf8ToBytes } from '../crypto/encoding';
import { randomBytes, uuid } from '../crypto/random';

/** Encrypted texts, by the names of their keys. */
type Texts = Record<string, string>;

const cipher = (key: Uint8Array) =>
  // Each key encrypts a single text, so that the nonce may stay the same.
  chacha20poly1305(key, new Uint8Array(12));

/** Some phones return rubbish behind a value that doesn't fill whole blocks. */
const inBlocks = (text: string) => text.padEnd(Math.ceil(text.length / 8) * 8);

interface Safe {
  readText(): Promise<string | undefined>;
  /** Rejects unless the text was kept. */
  writeText(text: string): Promise<void>;
}

const readTexts = async (safe: Safe): Promise<Texts> => JSON.parse((await safe.readText()) ?? '{}');
const writeTexts = (safe: Safe, texts: Texts) => safe.writeText(inBlocks(JSON.stringify(texts)));

/**
 * Stores a text of any length where the phone's owner has to be there to read it. The phone protects
 * no more than 245 bytes in this way: a key, which is made anew each time, since reading the former
 * one would ask for the owner. Until the new key is stored, the text of the former one stays.
 */
export async function protect<Result>(
  text: string,
  safe: Safe,
  writeKey: (key: string) => Promise<Result>,
): Promise<Result> {
  const former = await readTexts(safe);
  const name = uuid();
  const key = randomBytes(32);
  const added = { [name]: bytesToBase64(cipher(key).encrypt(utf8ToBytes(text))) };
  await writeTexts(safe, { ...former, ...added });
  const result = await writeKey(inBlocks(`key:${name}:${bytesToBase64(key)}`));
  // A text too many does no harm, and goes with the next change.
  if (result) await writeTexts(safe, added).catch(() => {});
  return result;
}

/** The text that a protected item leads to; nothing when it is gone. */
export async function unprotect(secret: string, safe: Safe): Promise<string | undefined> {
  const [, name, key] = /^key:([\da-f-]{36}):([\w+/]{43}=)/.exec(secret) ?? [];
  // Older versions of the app stored short texts themselves.
  if (!name || !key) return secret;
  const encrypted = (await readTexts(safe))[name];
  return encrypted && bytesToUtf8(cipher(base64ToBytes(key)).decrypt(base64ToBytes(encrypted)));
}
