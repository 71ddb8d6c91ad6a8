import { deviceSimulator, monotonicClock } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { eventsOf, openInApp } from '#testing';

const ask = {
  type: 'source',
  accountTypes: ['externalAccount'],
  select: { type: 'externalAccount', accountId: '9104' },
} as const;
const connect = async () =>
  fireEvent.press(await screen.findByRole('button', { name: 'Connect a bank account' }));

type Service = Awaited<ReturnType<typeof openInApp>>['service'];
const reportsTo = (service: Service) =>
  eventsOf(service, 'ledgora_mobile_external_account_link/2.0');

test('the user can choose an account at another bank, or connect a new one', async () => {
  const { service } = await openInApp('AccountSelectSheet', ask);
  const chosen = { name: 'First Coast Bank, ·· 6620', selected: true };
  expect(await screen.findByRole('button', chosen)).toBeOnTheScreen();
  const other = { name: 'Casco Savings, ·· 0384', selected: false };
  expect(screen.getByRole('button', other)).toBeOnTheScreen();
  // Maritime Credit Union was removed, and Payroll isn't at another bank.
  expect(screen.queryByText('Maritime Credit Union')).not.toBeOnTheScreen();
  expect(screen.queryByText('Payroll')).not.toBeOnTheScreen();

  await connect();
  await waitFor(() => expect(screen.queryByText('Select account')).not.toBeOnTheScreen());
  await waitFor(async () =>
    expect(await reportsTo(service)).toMatchObject([
      { action_result: 'success', external_account_id: expect.any(String) },
    ]),
  );
});

test('dragging the sheet by its list selects no account', async () => {
  await openInApp('AccountSelectSheet', ask);
  const account = await screen.findByRole('button', { name: /^Casco Savings/ });
  const tell = (isStable: boolean) =>
    fireEvent(account, 'sheetDetentChanged', { nativeEvent: { index: 0, isStable } });
  await tell(false);
  await fireEvent.press(account);
  expect(screen.getByText('Select account')).toBeOnTheScreen();
  await tell(true);
  await fireEvent.press(account);
  await waitFor(() => expect(screen.queryByText('Select account')).not.toBeOnTheScreen());
});

test('dragging the sheet selects no account when a busy phone reports only the end of it', async () => {
  await openInApp('AccountSelectSheet', ask);
  const account = await screen.findByRole('button', { name: /^Casco Savings/ });
  const timestamp = monotonicClock.now() - 1;
  await fireEvent(account, 'sheetDetentChanged', { nativeEvent: { index: 0, isStable: true } });
  await fireEvent.press(account, { nativeEvent: { timestamp } });
  expect(screen.getByText('Select account')).toBeOnTheScreen();
  await fireEvent.press(account);
  await waitFor(() => expect(screen.queryByText('Select account')).not.toBeOnTheScreen());
});

test('the sheet stays open when no account was connected, and shows an error if that failed', async () => {
  const { service, change } = await openInApp('AccountSelectSheet', ask);
  deviceSimulator.plaidAnswer.set('exit');
  await connect();
  await waitFor(async () => expect(await reportsTo(service)).toHaveLength(1));
  expect(screen.queryByRole('button', { name: 'OK' })).not.toBeOnTheScreen();

  change({ operations: { InitiatePlaidConnection: 500 } });
  await connect();
  await fireEvent.press(await screen.findByRole('button', { name: 'OK' }));
  expect(screen.getByText('Select account')).toBeOnTheScreen();
  await waitFor(async () =>
    expect(await reportsTo(service)).toMatchObject([
      { action_result: 'cancelled' },
      { action_result: 'failure' },
    ]),
  );
});

const linkedTo = ({ world: { bank, people } }: Service, bankName: string) =>
  people
    .flatMap((person) => bank.businessesOf(person))
    .flatMap(({ externalAccounts }) => externalAccounts)
    .filter(({ institution }) => institution === bankName);

test.each([
  ['at once', 'ok'],
  ['at the next attempt', 500],
] as const)(
  'an account whose answer got lost is connected once, and selected %s',
  async (_, list) => {
    const { service, change } = await openInApp('AccountSelectSheet', ask);
    change({
      operations: {
        ConnectExternalAccount: 'answerLost',
        LinkedAccountsScreen: list,
        GetAccountSelectSheet: list,
      },
    });
    await connect();
    if (list !== 'ok') {
      await fireEvent.press(await screen.findByRole('button', { name: 'OK' }));
      change({ operations: { GetAccountSelectSheet: 500 } });
      await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
      await waitFor(() => expect(screen.queryByText('Select account')).not.toBeOnTheScreen());
      await act(async () => navigationRef.navigate('AccountSelectSheet', ask));
      await connect();
    }
    await waitFor(() => expect(screen.queryByText('Select account')).not.toBeOnTheScreen());
    expect(linkedTo(service, 'Dockside Bank')).toHaveLength(1);
    await waitFor(async () =>
      expect((await reportsTo(service)).at(-1)).toMatchObject({ action_result: 'success' }),
    );
  },
);
