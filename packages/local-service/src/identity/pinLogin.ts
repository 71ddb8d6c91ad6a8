import { createPublicKey, randomUUID, verify } from 'node:crypto';
import type { Context } from 'hono';
import type { World } from '../world';
import { invalidToken, type SignedIn } from './bearer';

/** Every staff member's PIN. */
export const samplePin = '2468';

const decode = (part = '') => JSON.parse(Buffer.from(part, 'base64url').toString());

interface PinLogin {
  email: string;
  clientId: string;
  redirectUri: string;
  scope: string;
  state: string;
  nonce: string;
}

/**
 * PIN logins of staff members, on a device with a known key to which another person is signed in.
 */
export function createPinLogins(world: World, issuer: string) {
  const logins = new Map<string, PinLogin>();
  const keys = new Set<string>();
  const usedProofs = new Set<string>();

  /** Returns the key of a valid proof for this request, or nothing. */
  function provenKey(c: Context): string | undefined {
    const proof = c.req.header('dpop')?.split('.') ?? [];
    try {
      const { jwk, typ } = decode(proof[0]);
      const { htm, htu, iat, jti } = decode(proof[1]);
      const key = createPublicKey({ key: jwk, format: 'jwk' });
      const text = Buffer.from(`${proof[0]}.${proof[1]}`);
      const isSound =
        typ === 'dpop+jwt' &&
        htm === c.req.method &&
        htu === issuer + c.req.path &&
        Math.abs(Date.now() - iat) < 60_000 &&
        !usedProofs.has(jti) &&
        verify('RSA-SHA256', text, key, Buffer.from(proof[2] ?? '', 'base64url'));
      usedProofs.add(jti);
      return isSound ? jwk.n : undefined;
    } catch {
      return undefined;
    }
  }

  return {
    addKey(c: Context<SignedIn>) {
      const key = provenKey(c);
      if (!key) return c.json({ error: 'invalid_dpop_proof' }, 400);
      keys.add(key);
      return c.json({}, 201);
    },

    async begin(c: Context<SignedIn>) {
      if (!keys.has(provenKey(c) ?? '')) return c.json({ error: 'invalid_dpop_proof' }, 400);
      const asked = await c.req.json();
      if (!world.person(asked.email) || asked.pin !== samplePin)
        return c.json({ error: 'access_denied' }, 401);
      if (!world.clients.mayBeAnsweredAt(asked.client_id, asked.redirect_uri))
        return c.json({ error: 'invalid_request' }, 400);
      const id = randomUUID();
      logins.set(id, {
        email: asked.email,
        clientId: asked.client_id,
        redirectUri: asked.redirect_uri,
        scope: asked.scopes.join(' '),
        state: asked.state,
        nonce: asked.nonce,
      });
      return c.json({ oauth_url: `${issuer}/oauth/pin_authorize?login=${id}` }, 201);
    },

    authorize(c: Context<SignedIn>) {
      const { login: id = '', code_challenge: codeChallenge = '' } = c.req.query();
      const login = logins.get(id);
      logins.delete(id);
      const person = login && world.person(login.email);
      if (!person || !codeChallenge) return invalidToken(c);
      const code = world.sessions.grantCode({
        ...login,
        session: world.sessions.open(person, login.clientId, ['pin']),
        codeChallenge,
      });
      // The browser follows this redirect without the app's mapping of local addresses, so the
      // address must be reachable as it is.
      const redirectUri = login.redirectUri.replace(issuer, new URL(c.req.url).origin);
      return c.redirect(`${redirectUri}?${new URLSearchParams({ code, state: login.state })}`);
    },
  };
}
