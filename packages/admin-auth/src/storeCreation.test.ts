import { deviceSimulator } from '@ledgora/platform';
import type { StoreCreationEvent } from './index';
import { createAdminAuthSetting } from './testSetting';

async function signIn(options = { runOnDebugServer: true }) {
  const { service, identityClient, adminAuth } = createAdminAuthSetting(
    'solo@harbor.example',
    options,
  );
  const net = { isDown: false, losesAnswers: false, statusQuestions: 0 };
  deviceSimulator.network.connect(async (request) => {
    if (new URL(request.url).pathname === '/signups/graphql') net.statusQuestions += 1;
    if (net.isDown) throw new Error('Nobody can be reached');
    const answer = await service.fetch(request);
    if (net.losesAnswers) throw new Error('The answer was lost');
    return answer;
  });
  const events: StoreCreationEvent[] = [];
  adminAuth.addEventListener('storeCreation', (event) => events.push(event));
  const account = await identityClient.login({ signUpEnabled: false });
  const attributesOf = (type: string) =>
    events
      .filter((event) => event.type === `shop_creation_mobile_${type}`)
      .map(({ observePayload }) => observePayload.attributes);
  jest.useFakeTimers();
  return { adminAuth, account, attributesOf, net, world: service.world };
}
afterEach(() => jest.useRealTimers());

test.each([true, false])(
  'a new store can be reached once it is set up, runOnDebugServer %s',
  async (runOnDebugServer) => {
    const { adminAuth, account, attributesOf } = await signIn({ runOnDebugServer });
    const questionnaire = { id: 'q', answers: Array(12).fill('yes') };
    const created = await adminAuth.createStore({ account, shopName: 'Pier Books', questionnaire });
    expect(created.shouldWaitForShopSetup).toBe(true);
    expect(attributesOf('starts_total')).toEqual([{ countryCode: 'US', answerCount: '10+' }]);
    expect(attributesOf('responses_total')).toEqual([]);

    const ready = created.waitForShopSetup();
    await jest.advanceTimersByTimeAsync(1500);
    await ready;
    expect(attributesOf('responses_total')).toMatchObject([{ state: 'success' }]);
    const { orphanedDestination } = await adminAuth.getDestinations(account);
    expect(orphanedDestination.items.map(({ name }) => name)).toContain('Pier Books');
  },
);

test('the same sign-up opens one store', async () => {
  const { adminAuth, account, attributesOf } = await signIn();
  const input = { account, signupFunnelUuid: 'funnel-1' };
  await adminAuth.createStore(input);
  await expect(adminAuth.createStore(input)).rejects.toMatchObject({
    message: 'Opened before',
    type: 'storeCreationError',
  });
  expect(attributesOf('responses_total')).toMatchObject([{ errorType: 'duplicate_signup_uuid' }]);
});

test('a lost answer opens no second store', async () => {
  const { adminAuth, account, net } = await signIn();
  jest.useRealTimers();
  const countStores = async () =>
    (await adminAuth.getDestinations(account)).orphanedDestination.items.length;
  const before = await countStores();
  net.losesAnswers = true;
  await expect(adminAuth.createStore({ account })).rejects.toMatchObject({ type: 'networkError' });
  net.losesAnswers = false;
  expect(await countStores()).toBe(before + 1);
});

test.each([
  ['failed', 500, 'shop setup failed', 1],
  [Number.POSITIVE_INFINITY, 241 * 500, 'shop status timeout', 241],
] as const)('a store whose setup is %s', async (setup, ms, message, questions) => {
  const { adminAuth, account, attributesOf, net, world } = await signIn();
  const { shopPermanentDomain, waitForShopSetup } = await adminAuth.createStore({ account });
  world.storesInSetup.set(shopPermanentDomain, setup);
  const outcome = expect(waitForShopSetup()).rejects.toThrow(message);
  await jest.advanceTimersByTimeAsync(ms + 2000);
  await outcome;
  expect(net.statusQuestions).toBe(questions);
  expect(attributesOf('responses_total')).toMatchObject([
    { state: 'failure', errorMessage: message },
  ]);
});

test('a lost answer ends the waiting', async () => {
  const { adminAuth, account, net } = await signIn();
  const { waitForShopSetup } = await adminAuth.createStore({ account });
  net.isDown = true;
  const outcome = expect(waitForShopSetup()).rejects.toMatchObject({ type: 'networkError' });
  await jest.advanceTimersByTimeAsync(2000);
  await outcome;
});
