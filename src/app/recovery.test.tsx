import { deviceSimulator, keyStore } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { BetaFlagName } from '#core/flags';
import { saveItem } from '#core/storage';
import { blockNavigation } from '#core/submission';
import { holdTimers, openInApp, returnToApp } from '#testing';

test('the list of stores is reloaded after a failure, so that users can switch', async () => {
  const { change } = await openInApp('Main', undefined, {
    as: 'solo',
    prepare({ service, change }) {
      const second = { id: 202, handle: 'okafor-prints', name: 'Okafor Prints' };
      service.world.person('solo@harbor.example')?.orphans.push({ ...second, status: 'ACTIVE' });
      change({ destinationsStatus: 401 });
    },
  });
  await screen.findByLabelText(/^Your balance is/);
  const switcher = await screen.findByRole('button', { name: 'Okafor Studio' });
  expect(switcher).toBeDisabled();
  change({ destinationsStatus: 200 });
  await returnToApp();
  await waitFor(() => expect(switcher).toBeEnabled());
});

test('a user who opens their second store on the web can switch to it after returning', async () => {
  const { service } = await openInApp('Main', undefined, { as: 'solo' });
  await screen.findByLabelText(/^Your balance is/);
  const switcher = await screen.findByRole('button', { name: 'Okafor Studio' });
  expect(switcher).toBeDisabled();
  const second = { id: 202, handle: 'okafor-prints', name: 'Okafor Prints' };
  service.world.person('solo@harbor.example')?.orphans.push({ ...second, status: 'ACTIVE' });
  await returnToApp();
  await waitFor(() => expect(switcher).toBeEnabled());
});

test.each([
  ['once the network is back', 'cut', async () => {}],
  ['when the user returns', 500, returnToApp],
] as const)('flags that could not be loaded are reloaded %s', async (_when, failure, recover) => {
  await openInApp('Main', undefined, {
    business: 'Harbor Coffee',
    prepare: (bank) => bank.change({ operations: { ShopBetaFlags: [failure] } }),
  });
  await recover();
  const storedFlags = () => keyStore.getItem('BETA_FLAGS_harbor-coffee.shops.ledgora.localhost');
  await waitFor(async () => expect(await storedFlags()).toContain('CheckDeposits'));
});

test.each([
  ['of the last day', 23, 'Check'],
  ['that are older', 25, 'Review'],
])('while the servers fail, stored flags %s count (%i hours old)', async (...row) => {
  const [, hours, offered] = row;
  const shopDomain = 'harbor-coffee.shops.ledgora.localhost';
  await openInApp('MoveMoneySheet', undefined, {
    business: 'Harbor Coffee',
    prepare({ change }) {
      change({ operations: { ShopBetaFlags: 500 } });
      void saveItem(`BETA_FLAGS_${shopDomain}`, {
        shopDomain,
        enabled: [BetaFlagName.CheckDeposits],
        loadedAt: Date.now() - hours * 60 * 60 * 1000,
      });
    },
  });
  await fireEvent.press(await screen.findByRole('button', { name: 'Add' }));
  expect(await screen.findByRole('button', { name: offered })).toBeOnTheScreen();
});

const balance = /^Your balance is/;
test.each([
  ['GetBusinessScope', 402, 'Your store needs attention'],
  ['GetBusinessScope', 'noBankingAccess', 'You don’t have access to banking'],
  ['GetCoreFeaturesAndPermissions', 'missingPermission', 'You don’t have access to banking'],
] as const)(
  'a user who has lost access sees no balance in flight mode either (%s: %s)',
  async (...one) => {
    const [operation, refusal, message] = one;
    const { change } = await openInApp('Main', undefined, { business: 'Harbor Coffee' });
    await screen.findByLabelText(balance);
    change({ operations: { [operation]: refusal } });
    await returnToApp();
    expect(await screen.findByText(message)).toBeOnTheScreen();

    await act(async () => deviceSimulator.network.set('off'));
    await returnToApp();
    expect(await screen.findByText("Couldn't connect")).toBeOnTheScreen();
    expect(screen.queryByLabelText(balance)).not.toBeOnTheScreen();
  },
);

test('a user without access to banking stays signed in, however often the app checks', async () => {
  const asked = jest.fn();
  const { change } = await openInApp('Main', undefined, {
    business: 'Harbor Coffee',
    prepare: ({ service }) =>
      deviceSimulator.network.connect((request) => {
        if (request.url.includes('GetBusinessScope')) asked();
        return service.fetch(request);
      }),
  });
  await screen.findByLabelText(balance);
  change({ operations: { GetBusinessScope: 'noBankingAccess' } });
  asked.mockClear();
  for (let times = 1; times <= 5; times++) {
    await returnToApp();
    // Each check is retried once with a new token.
    await waitFor(() => expect(asked).toHaveBeenCalledTimes(2 * times));
  }
  expect(screen.getByText('You don’t have access to banking')).toBeOnTheScreen();
  expect(screen.queryByText("You've been logged out")).not.toBeOnTheScreen();
});

test('a user who still has access sees the loaded data while the servers fail', async () => {
  const { change } = await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  await screen.findByLabelText(balance);
  change({ operations: { GetBusinessScope: 500, GetCoreFeaturesAndPermissions: 'cut' } });
  await returnToApp();
  await act(() => new Promise((resolve) => setTimeout(resolve, 200)));
  expect(screen.getByLabelText(balance)).toBeOnTheScreen();
});

test('an outdated version asks for the update at the first answer, not an hour later', async () => {
  await openInApp('Welcome', undefined, {
    as: 'nobody',
    prepare({ service }) {
      service.world.minimumVersion = '99.0.0';
      deviceSimulator.network.set('off');
    },
  });
  await screen.findByText('Log in with Vendrix');
  await act(async () => deviceSimulator.network.set('on'));
  await screen.findByText('Time for an update');
});

test('an outdated version shows the result of a payment before it asks for the update', async () => {
  const unblock = blockNavigation();
  await openInApp('Welcome', undefined, {
    as: 'nobody',
    prepare({ service }) {
      service.world.minimumVersion = '99.0.0';
    },
  });
  const page = await screen.findByText('Log in with Vendrix');
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(page).toBeOnTheScreen();
  await act(async () => unblock());
  await screen.findByText('Time for an update');
});

test('the system asks about notifications once the user has seen the first screen', async () => {
  const pause = holdTimers(1000);
  await openInApp('Main', undefined, {
    prepare: () => deviceSimulator.permissionAnswer.set('ask'),
  });
  const questions = () => deviceSimulator.alerts.shown.get().map(({ title }) => title);
  await waitFor(() => expect(pause.areWaiting()).toBe(true));
  expect(questions()).toEqual([]);
  pause.letGo();
  await waitFor(() => expect(questions()).toEqual([expect.stringContaining('notifications')]));
});
