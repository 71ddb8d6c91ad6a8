import { createHash } from 'node:crypto';
import type { Context } from 'hono';
import type { World } from '../world';
import { cutConnection } from './bearer';
import { createIdToken } from './idToken';

const refusal = (c: Context, error: string, status: 400 | 429 | 503 = 400) =>
  c.json({ error, error_description: error.replaceAll('_', ' ') }, status);

export async function tokenEndpoint(c: Context, world: World, issuer: string): Promise<Response> {
  const form = Object.fromEntries(new URLSearchParams(await c.req.text()));
  switch (form.grant_type) {
    case 'authorization_code':
      return exchangeCode(c, world, issuer, form);
    case 'refresh_token':
      return refresh(c, world, form);
    case 'urn:ietf:params:oauth:grant-type:device_code':
      return letDeviceIn(c, world, issuer, form);
    case 'urn:ietf:params:oauth:grant-type:token-exchange':
      return form.subject_token_type === 'urn:ietf:params:oauth:token-type:access_token'
        ? issueForDestination(c, world, form)
        : exchangePointOfSaleToken(c, world, issuer, form);
    default:
      return refusal(c, 'unsupported_grant_type');
  }
}

function exchangeCode(c: Context, world: World, issuer: string, form: Record<string, string>) {
  const grant = world.sessions.takeGrant(form.code ?? '');
  const challenge = createHash('sha256')
    .update(form.code_verifier ?? '')
    .digest('base64url');
  if (
    !grant ||
    grant.codeChallenge !== challenge ||
    grant.clientId !== form.client_id ||
    grant.redirectUri !== form.redirect_uri
  )
    return refusal(c, 'invalid_grant');
  const controls = world.controls(grant.session.person);
  return c.json({
    ...world.sessions.issue(grant.session, grant.scope, controls.tokenLifetime),
    id_token: createIdToken(issuer, grant, controls),
    token_type: 'Bearer',
  });
}

/** A token for one destination, which can't be renewed. */
function issueForDestination(c: Context, world: World, form: Record<string, string>) {
  const session = world.sessions.of(`Bearer ${form.subject_token}`);
  if (!session || session.clientId !== form.client_id || !form.audience)
    return refusal(c, 'invalid_grant');
  const lifetime = world.controls(session.person).tokenLifetime;
  const { access_token, expires_in } = world.sessions.issue(session, form.audience, lifetime);
  return c.json({ access_token, expires_in, token_type: 'Bearer' });
}

/** Sample people's points of sale are signed in with "pos-" and their email. */
function exchangePointOfSaleToken(
  c: Context,
  world: World,
  issuer: string,
  form: Record<string, string>,
) {
  const [, email = ''] = /^pos-(.+)$/.exec(form.subject_token ?? '') ?? [];
  const person = world.person(email);
  const isKnown = form.subject_token_type === 'urn:vendrix:oauth:token-type:pos_xauth_token';
  if (!person || !isKnown || !form.device_uuid) return refusal(c, 'invalid_grant');
  const session = world.sessions.open(person, form.client_id ?? 'point-of-sale');
  const controls = world.controls(person);
  return c.json({
    ...world.sessions.issue(session, form.scope ?? '', controls.tokenLifetime),
    id_token: createIdToken(issuer, { session }, controls),
    token_type: 'Bearer',
  });
}

function letDeviceIn(c: Context, world: World, issuer: string, form: Record<string, string>) {
  const device = world.devices.take(form.device_code ?? '', form.client_id ?? '');
  if (typeof device === 'string' || !device.approvedBy)
    return refusal(c, typeof device === 'string' ? device : 'authorization_pending');
  const { person, amr } = device.approvedBy;
  const session = world.sessions.open(person, device.clientId, amr);
  const controls = world.controls(person);
  return c.json({
    ...world.sessions.issue(session, device.scope, controls.tokenLifetime),
    id_token: createIdToken(issuer, { session }, controls),
    token_type: 'Bearer',
  });
}

function refresh(c: Context, world: World, form: Record<string, string>) {
  const session = world.sessions.sessionToRefresh(form.refresh_token ?? '');
  if (!session || session.clientId !== form.client_id) return refusal(c, 'invalid_grant');

  // The switch holds for one request: what comes after it shows how the app recovers.
  const controls = world.controls(session.person);
  const { nextRefresh } = controls;
  controls.nextRefresh = 'ok';
  if (nextRefresh === 'dropped') return cutConnection(c);
  if (nextRefresh === '429') return refusal(c, 'slow_down', 429);
  if (nextRefresh === '503') return refusal(c, 'server_error', 503);
  if (nextRefresh !== 'ok') return refusal(c, nextRefresh);

  const tokens = world.sessions.refresh(
    form.refresh_token ?? '',
    form.idempotency_token,
    controls.tokenLifetime,
  );
  return tokens ? c.json({ ...tokens, token_type: 'Bearer' }) : refusal(c, 'invalid_grant');
}
