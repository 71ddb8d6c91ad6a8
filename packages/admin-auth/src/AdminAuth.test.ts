import {
  buildDebugBypassDestinationsResponse,
  type DestinationsEvent,
  getDestinationResourceUrl,
} from './index';
import { createAdminAuthSetting } from './testSetting';

async function signIn(email: string) {
  const { service, identityClient, adminAuth } = createAdminAuthSetting(email);
  const events: DestinationsEvent['type'][] = [];
  adminAuth.addEventListener('destinations', ({ type }) => events.push(type));
  const reports: unknown[] = [];
  identityClient.addIdentityAnalyticEventListener(({ type, observePayload }) => {
    if (type === 'identity_mobile_destinations_fetch_response')
      reports.push(observePayload?.attributes);
  });
  const person = service.world.person(email);
  if (!person) throw new Error(`Nobody is called ${email}`);
  const account = await identityClient.login({ signUpEnabled: false });
  return { adminAuth, account, events, reports, controls: service.world.controls(person) };
}

test('lists the stores of each organisation, and those of none', async () => {
  const { adminAuth, account, events, reports } = await signIn('owner@harbor.example');
  const { organization, orphanedDestination } = await adminAuth.getDestinations(account, false);

  const names = organization.items.map(({ name, destination }) => [
    name,
    destination.items.map((store) => store.name),
  ]);
  expect(names).toEqual([
    ['Harbor Group', ['Harbor Coffee', 'Harbor Roastery', 'Harbor Pop-up']],
    ['Lindqvist Holding', []],
  ]);
  expect(orphanedDestination.items).toMatchObject([
    { id: 'gid://organization/Shop/104', publicId: 'gid://organization/VendrixShop/104' },
  ]);
  expect(events).toEqual(['destinationsFetchStarted', 'destinationsFetched']);
  expect(reports).toMatchObject([{ state: 'success', destinations: '3', hasCurrentUser: true }]);
});

test('someone who has not accepted their invitation has no stores', async () => {
  const { adminAuth, account, events } = await signIn('guest@harbor.example');
  const { organization, orphanedDestination } = await adminAuth.getDestinations(account, false);
  expect([organization.items, orphanedDestination.items]).toEqual([[], []]);
  await expect(adminAuth.getDestinations(account)).rejects.toMatchObject({
    type: 'invitePendingError',
  });
  expect(events.slice(-1)).toEqual(['destinationsFetchFailed']);
});

test('a failing service is reported with its status', async () => {
  const { adminAuth, account, events, reports, controls } = await signIn('owner@harbor.example');
  controls.destinationsStatus = 500;
  await expect(adminAuth.getDestinations(account)).rejects.toMatchObject({ statusCode: 500 });
  expect(events.slice(-1)).toEqual(['destinationsFetchFailed']);
  expect(reports).toMatchObject([{ state: 'failed', error: 'server_error_500' }]);
});

test("a store's token needs a scope", async () => {
  const { adminAuth, account } = await signIn('owner@harbor.example');
  await expect(adminAuth.requestAccessShopDomain('a.example', account, [])).rejects.toThrow(
    'There must be at least one scope',
  );
  await expect(adminAuth.requestAccessShopDomain('a.example', account)).resolves.toMatchObject({
    value: account.identityAccessToken.value,
  });
});

test("a store's admin lies at the root of its host", () => {
  const webUrl = 'https://a.example:8443/admin/orders?page=2';
  expect(getDestinationResourceUrl({ webUrl })).toBe('https://a.example:8443/admin');
});

test('staff find the shop that they act for, and automated runs the same stores every time', async () => {
  const { identityClient, adminAuth } = createAdminAuthSetting('solo@harbor.example');
  const account = await identityClient.login({});
  const names = async () =>
    (await adminAuth.getDestinations(account)).orphanedDestination.items.map(({ name }) => name);

  identityClient.setUseTestAccount(true, { email: 'a@b.example', password: 'x' });
  expect(await names()).toHaveLength(10);
  identityClient.setUseTestAccount(false);

  const impersonated = { shopDomain: 'a.example', shopName: 'A', publicId: 'gid' };
  jest.spyOn(identityClient, 'impersonationData').mockResolvedValue(impersonated as never);
  expect(await names()).toEqual(['A']);
});

test('a development environment has one store, and sign-ups of its own', async () => {
  const { identityClient, adminAuth } = createAdminAuthSetting('solo@harbor.example', {
    runOnDebugServer: true,
    bypassDestinationsForDebugServer: buildDebugBypassDestinationsResponse('spring'),
  });
  const { orphanedDestination } = await adminAuth.getDestinations(await identityClient.login({}));
  expect(orphanedDestination.items).toMatchObject([
    { webUrl: expect.stringContaining('.spring.') },
  ]);
  expect(adminAuth.getSignUpConfig().signUpTokenExchangeParams.audience).toBe(
    adminAuth.getDestinationsConfig().coreAudienceId,
  );
});
