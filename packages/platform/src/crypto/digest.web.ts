import { md5 as md5Bytes } from '@noble/hashes/legacy.js';
import { sha256 as sha256Bytes } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from './encoding';

type Data = string | Uint8Array<ArrayBuffer>;
const bytesOf = (data: Data) => (typeof data === 'string' ? utf8ToBytes(data) : data);

export const sha256 = async (data: Data) => bytesToHex(sha256Bytes(bytesOf(data)));
export const md5 = async (data: Data) => bytesToHex(md5Bytes(bytesOf(data)));
