import { sha256 } from '../crypto/digest';
import { bytesToBase64Url, hexToBytes } from '../crypto/encoding';
import { randomBytes } from '../crypto/random';
import { http } from '../http/http';
import { answerLogin } from './answeredLogin';
import type { OAuthClient, OAuthRequest, OAuthResult } from './oauthClient';
import { login } from './simulatedLogin';
import { openSystemBrowser } from './systemBrowser';

interface Discovery {
  issuer: string;
  authorization_endpoint: string;
  token_endpoint: string;
  jwks_uri: string;
}

const failure = (code: string, message: string) => Object.assign(new Error(message), { code });
const configurations = new Map<string, Promise<Discovery>>();

function discover(issuer: string): Promise<Discovery> {
  const known = configurations.get(issuer);
  if (known) return known;
  const loading = http
    .fetch(`${issuer}/.well-known/openid-configuration`)
    .then((answer) => {
      if (!answer.ok) throw new Error(`Status ${answer.status}`);
      return answer.json();
    })
    .catch(() => {
      configurations.delete(issuer);
      throw failure('service_configuration_fetch_error', 'Failed to fetch configuration');
    });
  configurations.set(issuer, loading);
  return loading;
}

const secret = () => bytesToBase64Url(randomBytes(32));

async function openBrowser(url: string) {
  if (login.get() === 'noBrowser')
    throw failure('browser_not_found', 'No suitable browser is installed');
  return typeof document === 'undefined' || typeof HTMLDialogElement === 'undefined'
    ? answerLogin(url)
    : openSystemBrowser(url);
}

/** Returns the parameters of the callback, or throws if it doesn't belong to this login. */
function readCallback(callback: string, redirectUrl: string, state: string): URLSearchParams {
  const [address, query = ''] = callback.split('?');
  const params = new URLSearchParams(query);
  if (address !== redirectUrl || params.get('state') !== state)
    throw failure('authentication_failed', 'invalid_request');
  const error = params.get('error');
  if (error) throw failure('authentication_failed', error);
  return params;
}

async function exchange(
  discovery: Discovery,
  request: OAuthRequest,
  code: string,
  verifier: string,
) {
  let response: Response;
  try {
    response = await http.fetch(discovery.token_endpoint, {
      method: 'POST',
      headers: {
        ...request.extraHeaders?.common,
        ...request.extraHeaders?.token,
        'content-type': 'application/x-www-form-urlencoded',
      },
      body: new URLSearchParams({
        grant_type: 'authorization_code',
        code,
        code_verifier: verifier,
        client_id: request.clientId,
        redirect_uri: request.redirectUrl,
      }).toString(),
    });
  } catch {
    throw failure('token_exchange_failed', 'Network error');
  }
  if (!response.ok) throw failure('token_exchange_failed', 'Server error');
  return response.json();
}

/** Checks that the identity service issued the token, for this app and this login. */
async function checkIdToken(
  idToken: string,
  discovery: Discovery,
  clientId: string,
  nonce: string,
) {
  const { createLocalJWKSet, jwtVerify } = await import('jose');
  const keys = await http.fetch(discovery.jwks_uri).then((answer) => answer.json());
  const { payload } = await jwtVerify(idToken, createLocalJWKSet(keys), {
    issuer: discovery.issuer,
    audience: clientId,
    algorithms: ['RS256'],
    requiredClaims: ['exp', 'iat', 'sub'],
  });
  if (payload.nonce !== nonce) throw new Error('Nonce mismatch');
}

export const oauthClient: OAuthClient = {
  async prefetchConfiguration({ issuer }) {
    await discover(issuer);
  },

  async authorize(request): Promise<OAuthResult> {
    const discovery = await discover(request.issuer);
    const [state, nonce, verifier] = [secret(), secret(), secret()];
    const query = new URLSearchParams({
      ...request.extraParameters,
      client_id: request.clientId,
      redirect_uri: request.redirectUrl,
      response_type: 'code',
      scope: request.scopes.join(' '),
      state,
      nonce,
      code_challenge: bytesToBase64Url(hexToBytes(await sha256(verifier))),
      code_challenge_method: 'S256',
    });
    const callback = await openBrowser(`${discovery.authorization_endpoint}?${query}`);
    if (!callback) throw failure('authentication_error', 'User cancelled flow');

    const params = readCallback(callback, request.redirectUrl, state);
    const tokens = await exchange(discovery, request, params.get('code') ?? '', verifier);
    await checkIdToken(tokens.id_token, discovery, request.clientId, nonce).catch(() => {
      throw failure('token_exchange_failed', 'Invalid ID Token');
    });
    return {
      accessToken: tokens.access_token,
      accessTokenExpirationDate: new Date(Date.now() + tokens.expires_in * 1000).toISOString(),
      idToken: tokens.id_token,
      refreshToken: tokens.refresh_token,
      scopes: tokens.scope?.split(' '),
      authorizeParameters: { fwd: params.get('fwd') ?? undefined },
    };
  },
};
