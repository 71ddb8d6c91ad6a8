type Bytes = Uint8Array<ArrayBuffer>;

export const utf8ToBytes = (text: string): Bytes => new TextEncoder().encode(text);
export const bytesToUtf8 = (bytes: Uint8Array) => new TextDecoder().decode(bytes);

export const bytesToHex = (bytes: Uint8Array) =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');

export function hexToBytes(hex: string): Bytes {
  if (!/^([0-9a-f]{2})*$/i.test(hex)) throw new Error('Not hexadecimal text');
  return Uint8Array.from(hex.match(/../g) ?? [], (pair) => Number.parseInt(pair, 16));
}

export function bytesToBase64(bytes: Uint8Array): string {
  let text = '';
  // Converts in chunks, because a function call takes a limited number of arguments.
  for (let i = 0; i < bytes.length; i += 0x8000)
    text += String.fromCharCode(...bytes.subarray(i, i + 0x8000));
  return btoa(text);
}

/** Without padding, as tokens and addresses carry it. */
export const bytesToBase64Url = (bytes: Uint8Array) =>
  bytesToBase64(bytes).replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');

/** Reads base64 and base64url, with or without padding; throws on anything else. */
export function base64ToBytes(text: string): Bytes {
  const characters = atob(text.replaceAll('-', '+').replaceAll('_', '/').replace(/=+$/, ''));
  const bytes = new Uint8Array(characters.length);
  // `Uint8Array.from` would take a phone ten times as long, and the text may be a whole file.
  for (let i = 0; i < bytes.length; i++) bytes[i] = characters.charCodeAt(i);
  return bytes;
}
