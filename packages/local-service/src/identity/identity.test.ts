import { createHash } from 'node:crypto';
import { createService, samplePassword } from '../index';

const redirectUri = 'com.vendrix.ledgora://auth/callback';
const clientId = '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713';
const verifier = 'a-verifier-that-only-the-app-knows-0123456789';

function setUp() {
  const service = createService();
  const ask = (path: string, init?: RequestInit) =>
    service.fetch(new Request(`http://identity.ledgora.localhost${path}`, init));
  const authorize = async (changes: Record<string, string> = {}, answer: object = {}) => {
    const query = new URLSearchParams({
      client_id: clientId,
      redirect_uri: redirectUri,
      response_type: 'code',
      scope: 'openid email',
      state: 'my state',
      nonce: 'n1',
      code_challenge: createHash('sha256').update(verifier).digest('base64url'),
      code_challenge_method: 'S256',
      ...changes,
    });
    const response = await ask(`/oauth/authorize?${query}`, {
      method: 'POST',
      headers: { accept: 'application/json' },
      body: new URLSearchParams({
        answer: 'signIn',
        email: 'owner@harbor.example',
        password: samplePassword,
        ...answer,
      }),
    });
    return response;
  };
  const callback = async (...given: Parameters<typeof authorize>) =>
    new URL((await (await authorize(...given)).json()).url).searchParams;
  const token = async (form: Record<string, string>) => {
    const response = await ask('/oauth/token', {
      method: 'POST',
      body: new URLSearchParams({ client_id: clientId, redirect_uri: redirectUri, ...form }),
    });
    return { status: response.status, body: await response.json() };
  };
  const signIn = async () =>
    (
      await token({
        grant_type: 'authorization_code',
        code: (await callback()).get('code') ?? '',
        code_verifier: verifier,
      })
    ).body;
  return { service, ask, authorize, callback, token, signIn };
}

test('a code is worth tokens once, and only to the app that asked for it', async () => {
  const { callback, token } = setUp();
  const params = await callback();
  expect([params.get('state'), params.get('fwd')]).toEqual(['my state', 'country=US']);
  const exchange = (form: object) =>
    token({ grant_type: 'authorization_code', code_verifier: verifier, ...form });

  const code = params.get('code') ?? '';
  expect((await exchange({ code })).body).toMatchObject({ expires_in: 1800, token_type: 'Bearer' });
  expect((await exchange({ code })).body.error).toBe('invalid_grant');
  const stolen = (await callback()).get('code') ?? '';
  expect((await exchange({ code: stolen, code_verifier: 'guessed' })).status).toBe(400);
});

test('refresh tokens rotate; only a repetition of the same request gets the same answer', async () => {
  const { token, signIn } = setUp();
  const { refresh_token } = await signIn();
  const refresh = (idempotency_token: string) =>
    token({ grant_type: 'refresh_token', refresh_token, idempotency_token });
  const first = await refresh('a');
  expect(first.body.refresh_token).not.toBe(refresh_token);
  expect((await refresh('a')).body).toEqual(first.body);
  expect((await refresh('b')).body.error).toBe('invalid_grant');
});

test('a logout ends every token of its session', async () => {
  const { ask, token, signIn } = setUp();
  const { access_token, refresh_token } = await signIn();
  const authorization = { headers: { authorization: `Bearer ${access_token}` } };
  expect(await (await ask('/oauth/userinfo', authorization)).json()).toMatchObject({
    email: 'owner@harbor.example',
    tfa_enabled: true,
  });
  await ask('/api/v1/logout', { method: 'DELETE', ...authorization });
  const refused = await ask('/oauth/userinfo', authorization);
  expect([refused.status, refused.headers.get('www-authenticate')]).toEqual([
    401,
    'Bearer error="invalid_token"',
  ]);
  expect((await token({ grant_type: 'refresh_token', refresh_token })).status).toBe(400);
});

test('a wrong password, a foreign redirect, a denial and a missing code challenge are refused', async () => {
  const { authorize, callback } = setUp();
  expect((await authorize({}, { password: 'guessed' })).status).toBe(401);
  expect((await authorize({ redirect_uri: 'https://evil.example' })).status).toBe(400);
  expect((await callback({}, { answer: 'deny' })).get('error')).toBe('access_denied');
  expect((await callback({ code_challenge: '' })).get('error')).toBe('invalid_request');
});

test('controls apply only to the person for whom they were set', async () => {
  const { service, ask, signIn } = setUp();
  const change = (changes: object) =>
    service.fetch(
      new Request('http://ledgora.localhost/__dev/control', {
        method: 'PUT',
        body: JSON.stringify(changes),
      }),
    );
  await change({ person: 'solo@harbor.example', userInfoStatus: 503 });
  const { access_token } = await signIn();
  const userInfo = async () =>
    (await ask('/oauth/userinfo', { headers: { authorization: `Bearer ${access_token}` } })).status;
  expect(await userInfo()).toBe(200);
  await change({ person: 'owner@harbor.example', userInfoStatus: 503 });
  expect(await userInfo()).toBe(503);
  expect((await change({ person: 'owner@harbor.example', userInfoStatus: 'x' })).status).toBe(400);
});
