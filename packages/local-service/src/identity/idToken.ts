import { createHash, createSign } from 'node:crypto';
import type { Controls } from '../controls';
import { createKeyPair } from '../createKeyPair';
import type { Grant } from './sessions';

const { privateKey, publicKey } = createKeyPair();
const jwk = publicKey.export({ format: 'jwk' });
const kid = createHash('sha256').update(`${jwk.n}`).digest('base64url').slice(0, 12);

export const signingKeys = { keys: [{ ...jwk, kid, alg: 'RS256', use: 'sig' }] };

const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** The signed statement of who signed in, for which app, when and how. */
export function createIdToken(
  issuer: string,
  { session, nonce }: Pick<Grant, 'session' | 'nonce'>,
  controls: Controls,
) {
  const now = Math.floor(Date.now() / 1000);
  const text = [
    part({ alg: 'RS256', typ: 'JWT', kid }),
    part({
      iss: issuer,
      sub: session.person.sub,
      aud: session.clientId,
      iat: now,
      exp: controls.idTokenExpiry === 'wrong' ? now - 3600 : now + 3600,
      nonce,
      auth_time: session.authTime,
      sid: session.id,
      amr: session.amr,
      account_created: false,
    }),
  ].join('.');
  return `${text}.${createSign('RSA-SHA256').update(text).sign(privateKey, 'base64url')}`;
}
