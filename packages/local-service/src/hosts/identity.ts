import { createHash } from 'node:crypto';
import { Hono } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';
import { createBrowserLogin } from '../identity/browserLogin';
import { createBrowsers } from '../identity/browsers';
import { verifyDevice } from '../identity/devices';
import { signingKeys } from '../identity/idToken';
import { createPinLogins } from '../identity/pinLogin';
import { createProfile } from '../identity/profile';
import { tokenEndpoint } from '../identity/tokenEndpoint';
import { createWebLogin } from '../identity/webLogin';

const issuer = 'https://identity.ledgora.localhost';

export const host: Host = {
  name: 'identity.ledgora.localhost',
  create({ world }) {
    const browsers = createBrowsers(world);
    const pinLogins = createPinLogins(world, issuer);
    const discovery = (clockSkew: number) => ({
      issuer,
      authorization_endpoint: `${issuer}/oauth/authorize`,
      token_endpoint: `${issuer}/oauth/token`,
      userinfo_endpoint: `${issuer}/oauth/userinfo`,
      jwks_uri: `${issuer}/oauth/discovery/keys`,
      registration_endpoint: `${issuer}/oauth/client`,
      device_authorization_endpoint: `${issuer}/oauth/device_authorization`,
      response_types_supported: ['code'],
      id_token_signing_alg_values_supported: ['RS256'],
      code_challenge_methods_supported: ['S256'],
      clock_skew: clockSkew,
    });

    return new Hono<SignedIn>()
      .get('/.well-known/openid-configuration', (c) => {
        // Before the login it isn't known whose controls apply, so the largest skew of all counts.
        const skew = Math.max(...world.people.map((p) => world.controls(p).clockSkewSeconds));
        const body = JSON.stringify(discovery(skew));
        const etag = `"${createHash('sha256').update(body).digest('hex').slice(0, 16)}"`;
        if (c.req.header('if-none-match') === etag) return c.body(null, 304, { etag });
        return c.body(body, 200, { etag, 'content-type': 'application/json' });
      })
      .get('/oauth/discovery/keys', (c) => c.json(signingKeys))
      .on(['GET', 'POST'], '/oauth/authorize', createBrowserLogin(world, browsers))
      .on(['GET', 'POST'], '/login', createWebLogin(world, browsers))
      .on(['GET', 'POST'], '/accounts/:sub/redirect', createProfile(browsers))
      .post('/oauth/token', (c) => tokenEndpoint(c, world, issuer))
      .post('/oauth/client', (c) => world.clients.register(c))
      .get('/oauth/client', (c) => world.clients.find(c))
      .post('/api/v1/dpop_public_keys', bearer(world), pinLogins.addKey)
      .post('/api/v1/pin_account_logins', bearer(world), pinLogins.begin)
      .get('/oauth/pin_authorize', bearer(world), pinLogins.authorize)
      .get('/pin/callback', (c) => c.json({}))
      .post('/oauth/device_authorization', async (c) => {
        const form = new URLSearchParams(await c.req.text());
        const device = world.devices.begin(form.get('client_id') ?? '', form.get('scope') ?? '');
        return c.json({
          device_code: device.deviceCode,
          user_code: device.userCode,
          verification_uri: `${issuer}/device`,
          verification_uri_complete: `${issuer}/device?user_code=${device.userCode}`,
          expires_in: device.expiresIn,
          interval: 5,
        });
      })
      .post('/oauth/device_auth/verify', bearer(world), (c) => verifyDevice(c, world.devices))
      .get('/oauth/userinfo', bearer(world), (c) => {
        const { person } = c.get('session');
        const status = world.controls(person).userInfoStatus as ContentfulStatusCode;
        if (status !== 200) return c.json({ error: 'server_error' }, status);
        return c.json({
          sub: person.sub,
          email: person.email,
          email_verified: true,
          given_name: person.givenName,
          family_name: person.familyName,
          name: `${person.givenName} ${person.familyName}`,
          tfa_enabled: person.twoStepEnabled,
          locale: 'en-US',
          zoneinfo: 'America/New_York',
          updated_at: 1_760_000_000,
        });
      })
      .delete('/api/v1/logout', bearer(world), (c) => {
        const session = c.get('session');
        const status = world.controls(session.person).logoutStatus as ContentfulStatusCode;
        if (status !== 200) return c.json({ error: 'not_now' }, status);
        session.revoked = true;
        return c.json({});
      })
      .post('/api/v1/erasure_requests', bearer(world), (c) => c.json({}));
  },
};
