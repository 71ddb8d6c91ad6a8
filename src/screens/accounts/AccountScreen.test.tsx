import { deviceSimulator } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, screen, userEvent, waitFor, within } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { businessOf, changeAnswers, holdRequests, openInApp, returnToApp } from '#testing';

const press = async (name: string | RegExp) =>
  userEvent.press(await screen.findByRole('button', { name }));

test('the user can open an account from the wallet, and its pending funds and numbers from there', async () => {
  await openInApp('Main', { screen: 'Wallet' });
  await press('Main, ·· 4821, $24,318.62');
  await screen.findByLabelText('The balance is $24,318.62');
  const chart = await screen.findByLabelText(/^Balance of the last 30 days, between \$.+ and \$/);
  const ends = chart.props.accessibilityLabel.replaceAll(',', '').match(/\$[\d.]+/g);
  const [lowest, highest] = ends.map((end: string) => Number(end.slice(1)));
  expect(lowest).toBeLessThan(highest);

  await press('Pending funds, $3,550.00');
  await screen.findByText('First Coast Bank', { exact: true });
  expect(screen.getByText('$2,000.00')).toBeOnTheScreen();
  await press('Close');
  await press('Account number, ·· 4821');
  await screen.findByText('Account details');
});

test('an account shows its own cards only, and its own numbers', async () => {
  await openInApp('Account', { bankAccountId: '7242039' });
  await screen.findByRole('button', { name: 'Virtual ·· 1180, Locked' });
  expect(screen.queryByRole('button', { name: /·· 4417/ })).not.toBeOnTheScreen();
  // The bank issues physical cards for the primary account only.
  expect(screen.queryByRole('button', { name: 'Ship physical card' })).not.toBeOnTheScreen();

  await press('Account number, ·· 0917');
  await screen.findByRole('button', { name: 'Copy account number 7 3 0 0 1 1 4 9 0 9 1 7' });
});

test('an account shows only its own transactions and pending funds', async () => {
  await openInApp(
    'Account',
    { bankAccountId: '7242039' },
    {
      prepare({ service }) {
        const { ledger } = businessOf(service);
        const date = new Date(Date.now() - 24 * 60 * 60 * 1000);
        const wages = ledger.entries.find(({ title }) => title === 'Tidewater Payroll');
        ledger.record({ ...wages, title: 'Bonuses', date } as never);
      },
    },
  );
  const bonuses = await screen.findByLabelText(/^Bonuses, .+, Yesterday · Scheduled payment$/);
  expect(within(bonuses).getByText('Yesterday · Scheduled payment')).toBeOnTheScreen();
  await screen.findByRole('button', { name: /^Earnings rate/ });
  expect(screen.queryByRole('button', { name: /^Pending funds/ })).not.toBeOnTheScreen();
  await act(async () => navigationRef.navigate('PendingFunds', { bankAccountId: '7242039' }));
  await screen.findByText('No pending funds');
});

test('of two cards on the way, only the replacement is shown as one', async () => {
  await openInApp('Account', { bankAccountId: '7205117' }, { business: 'Lindqvist Prints' });
  const cards = await screen.findAllByRole('button', { name: 'Physical, On the way' });
  expect(cards.map((card) => !!within(card).queryByText('Replacement card on the way'))).toEqual([
    false,
    true,
  ]);
});

test('a chart that failed to load can be reloaded', async () => {
  await openInApp(
    'Account',
    { bankAccountId: '7242025' },
    { prepare: ({ change }) => change({ operations: { GetAccountBalanceChart: [500] } }) },
  );
  await press('Reload chart data');
  await screen.findByLabelText(/^Balance of the last 30 days/);
});

test('an unknown account shows an error, and the user can go back', async () => {
  await openInApp('Account', { bankAccountId: '1' });
  await screen.findByText('Unable to load content');
  await press('Back');
  await waitFor(() => expect(screen.queryByText('Unable to load content')).not.toBeOnTheScreen());
});

test('an account shows its balance while the bank can’t read the cards', async () => {
  const account = { bankAccountId: '7242025' };
  await openInApp('Account', account, {
    prepare: ({ change }) => change({ operations: { GetAccountV3: 'partialData' } }),
  });
  await screen.findByLabelText('The balance is $24,318.62');
});

test('a balance that only the wallet could read is shown, and the user is told that it may be old', async () => {
  const { service } = await openInApp('Main', { screen: 'Wallet' });
  const account = await screen.findByRole('button', { name: 'Main, ·· 4821, $24,318.62' });
  changeAnswers(service, 'GetAccountV3', (answer) => {
    answer.data.business.bankAccount.balance = null;
    const path = ['business', 'bankAccount', 'balance'];
    answer.errors = [{ message: 'Unavailable', path }];
  });
  await userEvent.press(account);
  await screen.findByLabelText('The balance is $24,318.62');
  await screen.findByText(/^Couldn't refresh/);
});

test.each([
  ['can’t read after a return stays, and the user is told', 'UNAVAILABLE', 1],
  ['no longer shows to the user goes away', 'MISSING_PERMISSION', 0],
])('a balance that the bank %s', async (_what, code, stays) => {
  const { service } = await openInApp('Account', { bankAccountId: '7242025' });
  await screen.findByLabelText('The balance is $24,318.62');
  changeAnswers(service, 'GetAccountV3', (answer) => {
    Object.assign(answer.data.business.bankAccount, {
      balance: null,
      nickname: 'Renamed',
      primary: false,
    });
    const path = ['business', 'bankAccount', 'balance'];
    answer.errors = [{ message: code, path, extensions: { code } }];
  });
  await returnToApp();
  await screen.findByText('Renamed');
  expect(screen.queryAllByLabelText('The balance is $24,318.62')).toHaveLength(stays);
  await waitFor(() => expect(screen.queryAllByText(/^Couldn't refresh/)).toHaveLength(stays));
});

test('screen readers don’t say the title of an account that loads below another page', async () => {
  const { service } = await openInApp('Main');
  const { letGo } = holdRequests(service, 'operation=GetAccountV3');
  const open = (name: string, params?: object) =>
    act(async () => navigationRef.dispatch(CommonActions.navigate(name, params)));
  await open('Account', { bankAccountId: '7242025' });
  await open('Settings');
  letGo();
  await screen.findByLabelText(/^The balance is/, { includeHiddenElements: true });
  expect(deviceSimulator.screenNames.get()).toEqual(['Settings']);
});
