import { deviceSimulator, keyStore } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { openInApp, returnToApp } from '#testing';

/**
 * Holds back the next answer to each of these operations until `letGo` is called, and records all
 * requests.
 */
function holdNext(operations: string[], answer: (request: Request) => Promise<Response>) {
  const waiting = new Set(operations);
  let letGo = () => {};
  const free = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  const sent: string[] = [];
  deviceSimulator.network.connect(async (request) => {
    const body = await request.clone().text();
    sent.push(`${request.url} ${JSON.stringify([...request.headers])} ${body}`);
    const answered = answer(request);
    const operation = new URL(request.url).searchParams.get('operation') ?? '';
    if (waiting.delete(operation)) {
      await answered;
      await free;
    }
    return answered;
  });
  return { allHeld: () => waitFor(() => expect([...waiting]).toEqual([])), letGo, sent };
}

const openTab = async (name: string) => fireEvent.press(await screen.findByRole('tab', { name }));
const settled = () => act(() => new Promise((resolve) => setTimeout(resolve, 100)));

/** Switches the business by opening a notification for it. */
const openNotification = (shop: string, businessId: string) =>
  act(async () =>
    deviceSimulator.push.open({
      data: { type: 'low_balance', shopDomain: `${shop}.shops.ledgora.localhost`, businessId },
    }),
  );
const goToCoffee = () => openNotification('harbor-coffee', '6f2d1c94-8b07-4e35-a1d6-3c90be57f412');
const goToRoastery = () =>
  openNotification('harbor-roastery', 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c');

// Four digits between hyphens are part of a random id.
const coffee =
  /Harbor Coffee|harbor-coffee|Payroll|Northeast Espresso|\$2[5-8],|(?<!-)\b5101\b(?!-)|6f2d1c94/;
function expectNothingOfCoffee() {
  const everywhere = { includeHiddenElements: true };
  expect(screen.queryAllByText(coffee, everywhere)).toEqual([]);
  expect(screen.queryAllByLabelText(coffee, everywhere)).toEqual([]);
}
const roasteryFlags = () => keyStore.getItem('BETA_FLAGS_harbor-roastery.shops.ledgora.localhost');

test.each([
  [['GetCoreFeaturesAndPermissions', 'ShopBetaFlags'], []],
  [['GetBusinessScope'], []],
  [
    ['GetNowScreen', 'GetTimelineV3', 'GetWalletV3'],
    ['Timeline', 'Wallet'],
  ],
])(
  '%j that are answered after a switch show nothing in the next business',
  async (operations, tabs) => {
    const { service } = await openInApp('Main', undefined, { business: 'Harbor Roastery' });
    const held = holdNext(operations, service.fetch);
    await goToCoffee();
    for (const tab of tabs) await openTab(tab);
    await held.allHeld();

    await goToRoastery();
    await screen.findByLabelText('Your balance is $0.00');
    held.sent.length = 0;
    held.letGo();
    await settled();
    for (const tab of ['Timeline', 'Wallet', 'Now']) {
      await openTab(tab);
      await settled();
      expectNothingOfCoffee();
    }
    expect(await roasteryFlags()).not.toContain('CheckDeposits');
    expect(held.sent.filter((request) => coffee.test(request))).toEqual([]);
  },
);

test.each([
  ['GetCoreFeaturesAndPermissions', 'Retry'],
  ['GetBusinessScope', 'Retry'],
  ['ShopBetaFlags', 'Harbor Roastery'],
])(
  'if %s fails after a switch, nothing of the former business is shown',
  async (operation, shown) => {
    const { change } = await openInApp('Main', undefined, { business: 'Harbor Coffee' });
    change({ operations: { [operation]: 500 } });
    await goToRoastery();
    await screen.findByRole('button', { name: shown });
    await settled();
    expectNothingOfCoffee();
    expect(await roasteryFlags()).not.toEqual(expect.stringContaining('CheckDeposits'));
  },
);

test('answers to the former user’s requests are neither shown nor stored for the next one', async () => {
  const { service } = await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  await screen.findByLabelText(/^Your balance is/);
  const held = holdNext(
    ['GetCoreFeaturesAndPermissions', 'GetBusinessScope', 'GetNowScreen'],
    service.fetch,
  );
  await returnToApp();
  await held.allHeld();

  await act(async () => navigationRef.navigate('Settings'));
  await fireEvent.press(await screen.findByText('Log out'));
  await fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
  await screen.findByLabelText(/^Your balance is/);
  held.sent.length = 0;
  held.letGo();
  await settled();
  await openTab('Wallet');
  await settled();
  expectNothingOfCoffee();
  const keys = await keyStore.getAllKeys();
  const stored = await Promise.all(keys.map(async (key) => [key, await keyStore.getItem(key)]));
  expect(JSON.stringify(stored)).not.toMatch(/harbor-coffee|6f2d1c94|owner@/);
  const owner = service.world.person('owner@harbor.example')?.sub ?? '';
  expect(held.sent.filter((sent) => coffee.test(sent) || sent.includes(owner))).toEqual([]);
});
