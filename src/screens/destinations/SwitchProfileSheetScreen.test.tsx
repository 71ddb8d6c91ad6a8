import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { BUSINESS_ENTITY_PICKER_ENABLED_FLAG } from '#core/flags';
import { navigationRef } from '#core/navigation';
import { getStoredDestinationKey, PersistentStorageKey, saveItem } from '#core/storage';
import { businessOf, holdTimers, openInApp } from '#testing';

/** Turns the business picker off, so that the user chooses a store instead. */
async function chooseStores(userId = '', store = 'harbor-coffee') {
  await saveItem(PersistentStorageKey.DeviceFlagOverrideValues, {
    [BUSINESS_ENTITY_PICKER_ENABLED_FLAG]: false,
  });
  const shopDomain = `${store}.shops.ledgora.localhost`;
  await saveItem(getStoredDestinationKey(userId), { shopDomain });
}

/** Presses another business while the answer to locking a card is held back. */
async function switchWhileTheBankIsBusy(
  sheet: 'SwitchProfileSheet' | 'SwitchDestinationSheet' = 'SwitchProfileSheet',
) {
  let letGo = () => {};
  const free = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  let isHeld = false;
  await openInApp(
    'Card',
    { cardId: '8841207' },
    {
      business: 'Harbor Coffee',
      prepare({ service }) {
        if (sheet === 'SwitchDestinationSheet')
          void chooseStores(service.world.person('owner@harbor.example')?.sub);
        deviceSimulator.network.connect(async (request) => {
          const answer = await service.fetch(request);
          if (request.url.includes('BankingLockCard')) {
            isHeld = true;
            await free;
          }
          return answer;
        });
      },
    },
  );
  // The longest time that a switch waits for the bank.
  holdTimers(10_000);
  void fireEvent.press(await screen.findByRole('button', { name: 'Lock' }));
  await waitFor(() => expect(isHeld).toBe(true));

  await act(async () => navigationRef.navigate(sheet));
  void fireEvent.press(await screen.findByRole('button', { name: /^Harbor Roastery/ }));
  await screen.findByRole('button', { name: /^Harbor Roastery/, busy: true });
  return letGo;
}
const aMoment = () => act(() => new Promise((resolve) => setTimeout(resolve, 300)));

test('a user who logs out while a switch waits for the bank stays logged out', async () => {
  const letGo = await switchWhileTheBankIsBusy();
  await act(async () => navigationRef.navigate('Settings'));
  await fireEvent.press(await screen.findByText('Log out'));
  await fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
  await screen.findByText('Log in with Vendrix');

  letGo();
  await aMoment();
  expect(screen.getByText('Log in with Vendrix')).toBeOnTheScreen();
});

test.each(['SwitchProfileSheet', 'SwitchDestinationSheet'] as const)(
  'closing the %s cancels a switch that is waiting',
  async (sheet) => {
    const letGo = await switchWhileTheBankIsBusy(sheet);
    await act(async () => navigationRef.goBack());
    letGo();
    await aMoment();
    expect(navigationRef.getCurrentRoute()?.name).toBe('Card');
  },
);

test('the business that was pressed last is opened', async () => {
  const letGo = await switchWhileTheBankIsBusy();
  void fireEvent.press(screen.getByRole('button', { name: /^Lindqvist Prints/ }));
  await screen.findByRole('button', { name: /^Harbor Roastery/, busy: false });
  letGo();
  await screen.findByRole('tab', { name: 'Now' });
  await screen.findByRole('button', { name: 'Lindqvist Prints' });
});

test('a failure to load the businesses stands in the visible half of the sheet', async () => {
  const { change } = await openInApp('Main');
  await screen.findByLabelText(/^Your balance is/);
  change({ operations: { BusinessesOverview: 500 } });
  await act(async () => navigationRef.navigate('SwitchProfileSheet'));
  expect(await screen.findByTestId('network-error-container')).not.toHaveStyle({ flexGrow: 1 });
});

test('a user with a single store can switch between its businesses, too', async () => {
  await openInApp('Main', undefined, {
    business: 'Harbor Coffee',
    prepare({ service }) {
      const owner = service.world.person('owner@harbor.example');
      owner?.organizations?.[0]?.stores?.splice(1);
      owner?.orphans.splice(0);
    },
  });
  await fireEvent.press(await screen.findByRole('button', { name: 'Harbor Coffee' }));
  expect(await screen.findByRole('button', { name: /^Harbor Roastery/ })).toBeOnTheScreen();
});

test.each([
  ['another shop', 'SwitchProfileSheet', false],
  ['another business of the same shop', 'SwitchProfileSheet', true],
  ['another store', 'SwitchDestinationSheet', false],
] as const)(
  'a user who switches to %s is offered the cards they have there',
  async (_next, sheet, isSameShop) => {
    const answered: string[] = [];
    const { service } = await openInApp(
      'Main',
      { screen: 'Timeline' },
      {
        as: 'rare',
        business: 'Paperless Press',
        prepare({ service }) {
          if (isSameShop)
            Object.assign(businessOf(service, 'Fair Claims Records'), {
              connections: businessOf(service, 'Paperless Press').connections,
            });
          if (sheet === 'SwitchDestinationSheet')
            void chooseStores(service.world.person('rare@harbor.example')?.sub, 'paperless-press');
          deviceSimulator.network.connect(async (request) => {
            const answer = await service.fetch(request);
            answered.push(request.url);
            return answer;
          });
        },
      },
    );
    await waitFor(() => expect(answered.join()).toContain('GetViewerCardIds'));
    await act(async () => navigationRef.navigate(sheet));
    await fireEvent.press(await screen.findByRole('button', { name: /^Fair Claims Records/ }));
    await screen.findByRole('button', { name: 'Fair Claims Records' });
    await screen.findByLabelText(/^Your balance is/);
    expect(deviceSimulator.screenNames.get().at(-1)).toBe('Fair Claims Records');

    const entry = businessOf(service, 'Fair Claims Records').ledger.entries.find(
      ({ title }) => title === 'Neon Outlet',
    );
    await act(async () =>
      navigationRef.navigate('TransactionDetails', {
        transactionId: entry?.id ?? '',
        bankAccountId: entry?.accountId ?? '',
      }),
    );
    expect(await screen.findByRole('button', { name: /^View new virtual card/ })).toBeOnTheScreen();
  },
);
