import { createService, samplePassword } from '@ledgora/local-service';
import { deviceSimulator, oauthClient } from '../index';
import type { OAuthRequest } from './oauthClient';

const request: OAuthRequest = {
  issuer: 'https://identity.ledgora.localhost',
  clientId: '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713',
  redirectUrl: 'com.vendrix.ledgora://auth/callback',
  scopes: ['openid', 'email'],
  useNonce: true,
  dangerouslyAllowInsecureHttpRequests: false,
  warmAndPrefetchChrome: true,
  androidTrustedWebActivity: true,
};
const owner = { email: 'owner@harbor.example', password: samplePassword };

let service = createService();
beforeEach(() => {
  deviceSimulator.reset();
  service = createService();
  deviceSimulator.network.connect(service.fetch);
  deviceSimulator.login.set(owner);
});

// This test comes first, because the configuration is only fetched once while the app runs.
test('a configuration that failed to load without a network is loaded at the next login', async () => {
  deviceSimulator.network.set('off');
  await expect(oauthClient.authorize(request)).rejects.toMatchObject({
    code: 'service_configuration_fetch_error',
  });
  deviceSimulator.network.set('on');
  await expect(oauthClient.authorize(request)).resolves.toBeDefined();
});

test('a user signs in and gets tokens for their own account', async () => {
  const tokens = await oauthClient.authorize(request);
  expect(tokens).toMatchObject({
    scopes: ['openid', 'email'],
    authorizeParameters: { fwd: 'country=US' },
  });
  const session = service.world.sessions.of(`Bearer ${tokens?.accessToken}`);
  expect(session?.person.email).toBe(owner.email);
});

const person = () => service.world.person(owner.email) as never;
test.each<[string, string, string, () => void]>([
  [
    'closes the browser',
    'authentication_error',
    'User cancelled flow',
    () => deviceSimulator.login.set('cancel'),
  ],
  ['refuses', 'authentication_failed', 'access_denied', () => deviceSimulator.login.set('deny')],
  [
    'has no browser',
    'browser_not_found',
    'No suitable browser is installed',
    () => deviceSimulator.login.set('noBrowser'),
  ],
  [
    'has a wrong clock',
    'token_exchange_failed',
    'Invalid ID Token',
    () => {
      service.world.controls(person()).idTokenExpiry = 'wrong';
    },
  ],
])('if the user %s, the login fails with the reason', async (_what, code, message, happen) => {
  happen();
  await expect(oauthClient.authorize(request)).rejects.toMatchObject({ code, message });
});
