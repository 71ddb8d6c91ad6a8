import { sha256 as sha256Bytes } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from './encoding';

type Data = string | Uint8Array<ArrayBuffer>;
const bytesOf = (data: Data) => (typeof data === 'string' ? utf8ToBytes(data) : data);

export const sha256 = async (data: Data) => bytesToHex(sha256Bytes(bytesOf(data)));
/** Imported when it is needed, since only photos of checks use it. */
export async function md5(data: Data) {
  const hashes = await import('@noble/hashes/legacy.js');
  return bytesToHex(hashes.md5(bytesOf(data)));
}
