import { createPrivateKey, createPublicKey, generateKeyPairSync } from 'node:crypto';

/**
 * A new pair of RSA keys. It goes by way of text: Node 20 may stand still for ever when it collects garbage
 * while a key that it has only just made is exported as a JWK.
 */
export function createKeyPair() {
  const { privateKey, publicKey } = generateKeyPairSync('rsa', {
    modulusLength: 2048,
    privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
    publicKeyEncoding: { type: 'spki', format: 'pem' },
  });
  return { privateKey: createPrivateKey(privateKey), publicKey: createPublicKey(publicKey) };
}
