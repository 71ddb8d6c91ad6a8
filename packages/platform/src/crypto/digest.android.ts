import { CryptoDigestAlgorithm, digest } from 'expo-crypto';
import { bytesToHex, utf8ToBytes } from './encoding';

const digestWith =
  (algorithm: CryptoDigestAlgorithm) => async (data: string | Uint8Array<ArrayBuffer>) =>
    bytesToHex(
      new Uint8Array(await digest(algorithm, typeof data === 'string' ? utf8ToBytes(data) : data)),
    );

export const sha256 = digestWith(CryptoDigestAlgorithm.SHA256);
export const md5 = digestWith(CryptoDigestAlgorithm.MD5);
