import { bytesToBase64, utf8ToBytes } from '../crypto/encoding';
import { openVault } from '../secure-store/vault';
import type { VendrixIdentityModule } from './identityModule';

const algorithm = { name: 'RSASSA-PKCS1-v1_5', hash: 'SHA-256' };
const vaultKey = (keyName: string) => `proof:${keyName}`;

async function readKey(keyName: string): Promise<JsonWebKey | undefined> {
  const text = await (await openVault()).get(vaultKey(keyName));
  return text ? JSON.parse(text) : undefined;
}

async function createKey(keyName: string): Promise<JsonWebKey> {
  const { privateKey } = await crypto.subtle.generateKey(
    { ...algorithm, modulusLength: 2048, publicExponent: new Uint8Array([1, 0, 1]) },
    true,
    ['sign', 'verify'],
  );
  const key = await crypto.subtle.exportKey('jwk', privateKey);
  await (await openVault()).set(vaultKey(keyName), JSON.stringify(key));
  return key;
}

/** The simulated phone's key pairs, in its secure store. */
export const proofKeys: Pick<
  VendrixIdentityModule,
  'generateProofOfPossessionKeys' | 'deleteProofOfPossessionKeys' | 'signWithProofOfPossessionKey'
> = {
  async generateProofOfPossessionKeys(keyName, _accessGroup, isRotation) {
    const known = isRotation ? undefined : await readKey(keyName);
    const { n = '', e = '' } = known ?? (await createKey(keyName));
    return { keyComponents: { modulus: n, publicExponent: e } };
  },
  async deleteProofOfPossessionKeys(keyName) {
    await (await openVault()).delete(vaultKey(keyName));
  },
  async signWithProofOfPossessionKey(keyName, _accessGroup, text) {
    const stored = await readKey(keyName);
    if (!stored) throw new Error(`There is no key called ${keyName}`);
    const key = await crypto.subtle.importKey('jwk', stored, algorithm, false, ['sign']);
    return bytesToBase64(
      new Uint8Array(await crypto.subtle.sign(algorithm, key, utf8ToBytes(text))),
    );
  },
};
