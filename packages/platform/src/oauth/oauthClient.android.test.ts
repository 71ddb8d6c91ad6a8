import type { OAuthRequest } from './oauthClient';
import { oauthClient } from './oauthClient.android';

// The library as it is without reception: who fetches ahead holds the thread of all native modules.
jest.mock('react-native-app-auth', () => {
  let isHeld = false;
  return {
    prefetchConfiguration() {
      isHeld = true;
      return new Promise(() => {});
    },
    async authorize() {
      if (isHeld) throw new Error('No native module answers any more');
      return { accessToken: 'a token', authorizeAdditionalParameters: { fwd: 'country=CA' } };
    },
  };
});

test('an app that was opened without reception can sign people in later', async () => {
  const request = { issuer: 'https://accounts.vendrix.com' } as OAuthRequest;
  void oauthClient.prefetchConfiguration(request);
  expect(await oauthClient.authorize(request)).toEqual({
    accessToken: 'a token',
    authorizeParameters: { fwd: 'country=CA' },
  });
});
