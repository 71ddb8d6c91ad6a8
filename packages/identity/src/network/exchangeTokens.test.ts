import { NoOpObservabilityClient } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import type { IdentityConfig } from '../config';
import { createEndpointUrls } from '../endpoints';
import { AnalyticsEventsCoordinator } from '../events';
import { Experiments } from '../experiments';
import { InMemoryStorage } from '../storage';
import { createIdentitySetting } from '../testClient';
import { IdentityNetworkWrapper } from './IdentityNetworkWrapper';
import { NetworkUtil } from './NetworkUtil';

const clientId = '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713';

function createNetwork(runOnDebugServer: boolean) {
  const observability = NoOpObservabilityClient.Instance();
  return new IdentityNetworkWrapper(
    createEndpointUrls('https://identity.ledgora.localhost'),
    { runOnDebugServer } as IdentityConfig,
    new Experiments(new InMemoryStorage()),
    new NetworkUtil(runOnDebugServer, observability, async (token) => token),
    new AnalyticsEventsCoordinator(),
  );
}

test.each([
  [false, 'harbor.api.shops.ledgora.localhost/admin', 'harbor.api.shops.ledgora.localhost/admin'],
  [true, 'harbor.api.shops.ledgora.localhost/admin', 'harbor.shops.ledgora.localhost/admin'],
  [true, 'harbor.api.shops.ledgora.localhost/orders', 'harbor.api.shops.ledgora.localhost/orders'],
])('a token for one destination (local development: %s): %s', async (isLocal, asked, sent) => {
  const { signInAs, startApp, forms } = createIdentitySetting();
  signInAs('owner');
  const { identityAccessToken } = await startApp().login({ loginPrompt: true });
  const answer = await createNetwork(isLocal).exchangeTokens(clientId, identityAccessToken, {
    grantType: 'exchange',
    audience: 'admin',
    destination: `https://${asked}`,
  });
  expect(answer).toMatchObject({ access_token: expect.any(String), expires_in: 1800 });
  expect(forms.at(-1)).toContain(`&destination=https://${sent}&subject_token=`);
});

test('a login whose renewal breaks off within the answer is renewed all the same', async () => {
  const { signInAs, startApp } = createIdentitySetting();
  signInAs('owner');
  const { identityAccessToken } = await startApp().login({ loginPrompt: true });
  const tokens = { access_token: 'new', refresh_token: 'newer', expires_in: 1800, scope: 'openid' };
  const brokenOff = new ReadableStream({
    pull: (answer) => answer.error(new TypeError('unexpected end of stream')),
  });
  const answers = [new Response(brokenOff), Response.json(tokens)];
  deviceSimulator.network.connect(async () => answers.shift() ?? Response.error());
  const renewed = createNetwork(false).exchangeTokens(clientId, identityAccessToken, {
    grantType: 'refresh',
  });
  expect(await renewed).toMatchObject(tokens);
});
