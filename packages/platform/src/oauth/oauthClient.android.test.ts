import { deviceSimulator } from '@ledgora/platform';
import { authorize } from 'react-native-app-auth';
import type { OAuthRequest } from './oauthClient';
import { oauthClient } from './oauthClient.android';

// The library without reception: `prefetchConfiguration` blocks the thread of all native modules.
jest.mock('react-native-app-auth', () => {
  let isHeld = false;
  return {
    prefetchConfiguration() {
      isHeld = true;
      return new Promise(() => {});
    },
    authorize: jest.fn(async () => {
      if (isHeld) throw new Error('No native module answers any more');
      return { accessToken: 'a token', authorizeAdditionalParameters: { fwd: 'country=CA' } };
    }),
  };
});

const request = { issuer: 'https://accounts.vendrix.com' } as OAuthRequest;

test('users can sign in later to an app that was opened without reception', async () => {
  void oauthClient.prefetchConfiguration(request);
  expect(await oauthClient.authorize(request)).toEqual({
    accessToken: 'a token',
    authorizeParameters: { fwd: 'country=CA' },
  });
});

test('a link or notification that is opened during the login cancels it', async () => {
  const closed = Object.assign(new Error('Data intent is null'), { code: 'authentication_error' });
  jest.mocked(authorize).mockRejectedValueOnce(closed);
  await expect(oauthClient.authorize(request)).rejects.toMatchObject({
    code: 'authentication_error',
    message: 'User cancelled flow',
  });
});

test.each([
  ['on', 503, 'Server error'],
  ['on', 200, 'Network error'],
  ['off', 503, 'Network error'],
] as const)(
  'if the network is %s and the service answers %i after a failed login, that ends with "%s"',
  async (network, status, message) => {
    deviceSimulator.network.connect(async () => new Response('', { status }));
    deviceSimulator.network.set(network);
    const code = 'service_configuration_fetch_error';
    jest
      .mocked(authorize)
      .mockRejectedValueOnce(Object.assign(new Error('Network error'), { code }));
    await expect(oauthClient.authorize(request)).rejects.toThrow(message);
    deviceSimulator.reset();
  },
);
