import { acceptsPress, debouncePresses, deviceSimulator, monotonicClock } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { navigationRef, resetNavigation } from '#core/navigation';
import { isNavigationBlocked } from '#core/submission';
import {
  businessOf,
  eventsOf,
  holdRequests,
  holdTimers,
  openInApp,
  press,
  recreateActivity,
  returnToApp,
  tapTwiceSlowly,
  typeAndSave,
} from '#testing';

type Opened = Awaited<ReturnType<typeof openInApp>>;

const button = (name: string | RegExp) => screen.findByRole('button', { name });

async function type(keys: string) {
  for (const key of keys)
    await fireEvent.press(
      screen.getByLabelText(key === '.' ? 'Decimal point' : key, { exact: true }),
    );
}

async function choose(row: string, account: RegExp) {
  await press(row);
  await press(account);
  await waitFor(() => expect(screen.queryByRole('button', { name: row })).not.toBeOnTheScreen());
}
const fromAnotherBank = (account = /First Coast/) => choose('From, Select account', account);
const to = (account: RegExp) => choose('To, Select destination', account);

const toAndinaByWire = async () => {
  await press('To, Select recipient');
  await press(/^Andina/);
  await press(/^Wire transfer/);
  await screen.findByText('Wire transfer to ·· 5518');
};

const fromPayroll = async () => {
  await press(/^From, Main/);
  await press(/^Payroll/);
  await button(/^From, Payroll/);
};
const fromPayrollByWire = () => toAndinaByWire().then(fromPayroll);

test.each([
  ['transfer', '24318', "Transfer can't exceed available balance", () => to(/Payroll/)],
  ['add', '5000', "Transfer can't exceed daily limit", fromAnotherBank],
  // The wire itself costs ten.
  ['send', '1140', 'Balance too low to cover the transfer and fees', fromPayrollByWire],
] as const)('%s takes up to %s dollars', async (initialAction, most, problem, chooseAccount) => {
  await openInApp('MoveMoneySheet', { initialAction });
  await screen.findByText('Main');
  await chooseAccount();
  expect(await button('Review')).toBeDisabled();
  await type(most);
  expect(await button('Review')).toBeEnabled();

  await fireEvent.press(screen.getByLabelText('Delete'));
  await type('9');
  const banner = within(screen.getByTestId('move-money-error-banner'));
  // Screen readers say it at once.
  expect(banner.getByText(problem)).toHaveProp('accessibilityLiveRegion', 'polite');
  expect(await button('Review')).toBeDisabled();
});

test('after a return the form has the new limits, and what was typed', async () => {
  const { service } = await openInApp('MoveMoneySheet', { initialAction: 'add' });
  await fromAnotherBank();
  await type('5001');
  await screen.findByText("Transfer can't exceed daily limit");
  for (const limit of businessOf(service).limits) limit.cents = 20_000_00;
  await returnToApp();
  await waitFor(async () => expect(await button('Review')).toBeEnabled());
  expect(screen.getByTestId('move-money-content-amount-display')).toHaveTextContent('$5,001');
});

test('money can be moved between own accounts while only its source can be read', async () => {
  await openInApp('Main', undefined, {
    prepare({ service }) {
      deviceSimulator.network.connect(async (request) => {
        const answer = await service.fetch(request);
        if (!/GetMoveMoneyForm|GetAccountSelectSheet/.test(request.url)) return answer;
        const { data } = await answer.json();
        data.business.externalAccounts = null;
        data.business.bankAccounts[1].balance = null;
        const errors = [['externalAccounts'], ['bankAccounts', 1, 'balance']].map((path) => ({
          message: 'No connection',
          path: ['business', ...path],
        }));
        return Response.json({ data, errors });
      });
    },
  });
  await act(async () => navigationRef.navigate('MoveMoneySheet', { initialAction: 'transfer' }));
  await button('To, Select destination');
  await type('24319');
  await screen.findByText("Transfer can't exceed available balance");
  for (const _digit of '24319') await fireEvent.press(screen.getByLabelText('Delete'));
  await payPayroll('12');
});

test("an account can't be both source and destination", async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'transfer' });
  await press('To, Select destination');
  await button(/^Payroll/);
  expect(screen.queryByRole('button', { name: /^Main/ })).not.toBeOnTheScreen();
  await press(/^Payroll/);
  await button(/^To, Payroll/);
  await press(/^From, Main/);
  await button(/^Main/);
  // The first sheet may still be leaving.
  await waitFor(() =>
    expect(screen.queryByRole('button', { name: /^Payroll/ })).not.toBeOnTheScreen(),
  );
});

test('the same amount from another account is another payment', async () => {
  const { change, service } = await openInApp('MoveMoneySheet', { initialAction: 'transfer' });
  await to(/First Coast/);
  await type('12');
  await press('Review');
  change({ operations: { OutboundTransfer: ['answerLost', 'answerLost'] } });
  await press('Send');
  await press('OK');
  await press('Back');
  await fromPayroll();
  await press('Review');
  await press('Send');
  await screen.findByText('Transfer initiated');
  const { ledger } = businessOf(service);
  expect(['7242025', '7242039'].map((id) => ledger.balance([id]))).toEqual([24_306_62, 1_138_00]);
});

test.each([
  ['add', fromAnotherBank, 'First Coast Bank'],
  ['send', toAndinaByWire, 'Wire transfer to ·· 5518'],
] as const)(
  '%s: what the bank no longer knows is neither paid nor paid from',
  async (initialAction, chooseAccount, chosen) => {
    const { change, service } = await openInApp('MoveMoneySheet', { initialAction });
    await chooseAccount();
    await type('12');
    await press('Review');
    expect(await button('Send')).toBeEnabled();
    const { externalAccounts, recipients } = businessOf(service);
    externalAccounts.splice(0);
    recipients.splice(0);
    change({ operations: { InboundTransfer: 'cut', OutboundTransfer: 'cut' } });
    await press('Send');
    await press('OK');
    await waitFor(() => expect(screen.queryByText(chosen)).not.toBeOnTheScreen());
    expect(await button('Send')).toBeDisabled();
    await press('Back');
    expect(await button('Review')).toBeDisabled();
  },
);

test('an account without a nickname is still named', async () => {
  await openInApp(
    'MoveMoneySheet',
    { initialAction: 'transfer' },
    {
      prepare: ({ service }) => {
        const { ledger, externalAccounts } = businessOf(service);
        for (const account of ledger.accounts) account.nickname = null;
        for (const account of externalAccounts) account.institution = '';
      },
    },
  );
  await to(/^Account, ·· 0917/);
  await press(/^To, Account, ·· 0917/);
  await press(/^Bank account, ·· 6620/);
  await button('To, Bank account, ·· 6620');
  await type('12');
  await press('Review');
  await button('Send');
  expect(screen.getByText('Bank account')).toBeOnTheScreen();
});

test('a form shows that it could not load, and keeps its data when a refresh fails', async () => {
  const { change } = await openInApp(
    'MoveMoneySheet',
    { initialAction: 'transfer' },
    { prepare: ({ change }) => change({ operations: { GetMoveMoneyForm: 500 } }) },
  );
  const retry = await button('Retry');
  change({ operations: {} });
  await fireEvent.press(retry);
  await to(/First Coast/);
  await type('12');
  await press('Review');

  change({ operations: { OutboundTransfer: 'userError', GetMoveMoneyForm: 500 } });
  await press('Send');
  await press('OK');
  expect(await screen.findByText('First Coast Bank')).toBeOnTheScreen();
  expect(await button('Send')).toBeEnabled();
});

async function payFromEndedLink(operations = {}) {
  const app = await openInApp('MoveMoneySheet', { initialAction: 'add' });
  await fromAnotherBank(/Casco Savings/);
  await type('12');
  await press('Review');
  app.change({ operations });
  await press('Send');
  return app;
}
async function linkAgainAndPay() {
  deviceSimulator.plaidBank.set('Dockside Bank');
  await press('Reconnect');
  await press('Use new account');
  expect(await screen.findByText('Dockside Bank')).toBeOnTheScreen();
  await press('Send');
  expect(await screen.findByText('Transfer initiated')).toBeOnTheScreen();
}

test('an account whose link has expired is linked again and can be used at once', async () => {
  const { change, service } = await payFromEndedLink();
  expect(await screen.findByText(/Casco Savings ··0384 needs to be reconnected/)).toBeOnTheScreen();

  // The new account has to appear although no query can be loaded again.
  change({ operations: { GetMoveMoneyForm: 500, GetAccountSelectSheet: 500 } });
  await linkAgainAndPay();
  // Only the second transfer attempt is reported as one: linking the account again has its own
  // report.
  await waitFor(async () =>
    expect(await eventsOf(service, 'ledgora_mobile_ach_pull/2.0')).toMatchObject([
      { action_success: true, amount: 12 },
    ]),
  );
});

test('the request to link an account again says that the transfer may have gone through', async () => {
  await payFromEndedLink({ InboundTransfer: ['cut'] });
  await screen.findByText(/needs to be reconnected.* Your transfer may still have gone through/);
});

test('an account that was linked again can be used even if the answer was lost', async () => {
  const { change } = await payFromEndedLink();
  change({ operations: { ConnectExternalAccount: 'answerLost' } });
  await linkAgainAndPay();
});

test('a failed relink of an account shows the error and is reported with its result', async () => {
  const { change, service } = await payFromEndedLink();
  change({ operations: { ConnectExternalAccount: 'userError' } });
  deviceSimulator.plaidBank.set('Dockside Bank');
  await press('Reconnect');
  await press('Use new account');
  await screen.findByText(/^We couldn’t do this right now/);
  await press('OK');
  await button('Send');
  // The user leaves before the account is connected.
  await act(async () => resetNavigation('Welcome'));
  await waitFor(async () =>
    expect(await eventsOf(service, 'ledgora_mobile_external_account_relink/1.0')).toMatchObject([
      { action_result: 'failure', is_new_account: true },
      { action_result: 'cancelled', error_message: 'User abandoned flow' },
    ]),
  );
});

test('whether an account was linked again is looked up once the user is back online', async () => {
  const { change } = await payFromEndedLink();
  change({ operations: { ConnectExternalAccount: 'answerLost', LinkedAccountsScreen: 500 } });
  deviceSimulator.plaidBank.set('Dockside Bank');
  await press('Reconnect');
  await press('Use new account');
  await screen.findByText(networkError);
  expect(screen.queryByText('Dockside Bank')).not.toBeOnTheScreen();
  change({ operations: {} });
  await press('OK');
  await screen.findByText('Dockside Bank');
  await press('Send');
  await screen.findByText('Transfer initiated');
});

async function reviewForDana(amount: string) {
  await press('To, Select recipient');
  await press(/^Dana Whitfield/);
  await press(/^ACH transfer/);
  await screen.findByText('ACH transfer to ·· 1146');
  await type(amount);
  await press('Review');
}

/**
 * Opened before the local service writes its bookings, so that the last payments are in the past on
 * any day.
 */
const openOn = (moment: string) =>
  openInApp(
    'MoveMoneySheet',
    { initialAction: 'send' },
    { prepare: () => deviceSimulator.clock.set(moment) },
  );

test('a payment that leaves after the cut-off is not promised for today', async () => {
  await openOn('2026-11-30T17:30:00Z');
  await reviewForDana('12');
  expect(await screen.findByText('Should arrive today')).toBeOnTheScreen();
  // Screen readers would call the accounts disabled.
  for (const account of screen.getAllByLabelText(/^(From|To), /)) expect(account).toBeEnabled();

  deviceSimulator.clock.set('2026-11-30T18:00:10Z');
  await press('Send');
  await screen.findByText('Transfer initiated');
  expect(screen.queryByText('Should arrive today')).not.toBeOnTheScreen();
});

test.each([
  ['2026-11-30T21:30:00Z', 'Should arrive today', '2026-11-30'],
  ['2026-11-30T22:30:00Z', 'Should arrive the next business day', '2026-12-01'],
])('a wire that is sent at %s settles when the app says', async (now, promise, day) => {
  const { service } = await openOn(now);
  await toAndinaByWire();
  await type('12');
  await press('Review');
  await press('Send');
  await screen.findByText('Transfer initiated');
  expect(screen.queryAllByText(promise)).not.toEqual([]);
  const sent = businessOf(service).ledger.entries.find(({ cents }) => cents === -12_00);
  expect(sent?.settles.toISOString()).toContain(day);
});

test('a review that is open past the cut-off updates the arrival date', async () => {
  await openOn('2026-11-30T16:30:00Z');
  await reviewForDana('12');
  await press('Back');
  deviceSimulator.clock.set('2026-11-30T17:59:59Z');
  await press('Review');
  await screen.findByText('Should arrive the next business day');
});

test('after the phone has slept past the cut-off, no arrival today is promised', async () => {
  await openOn('2026-11-30T16:30:00Z');
  await reviewForDana('12');
  await screen.findByText('Should arrive today');
  await act(async () => deviceSimulator.appState.set('background'));
  deviceSimulator.clock.set('2026-11-30T18:30:00Z');
  await act(async () => deviceSimulator.appState.set('active'));
  await screen.findByText('Should arrive the next business day');
});

test("an amount stays the same when the phone's number format changes", async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'send' });
  await reviewForDana('12.5');
  deviceSimulator.numberFormat.set({ decimalSeparator: ',', groupingSeparator: '.' });
  await press('Back');
  // Amounts have two decimals, with any number of digits before them.
  await type('09');
  const amount = screen.getByTestId('move-money-content-amount-display');
  expect(amount).toHaveTextContent('$12.50');
});

test('a recipient who can no longer be paid is deselected, and the amount stays', async () => {
  const { service } = await openInApp('MoveMoneySheet', { initialAction: 'send' });
  await press('To, Select recipient');
  await press(/^Dana Whitfield/);
  await press(/^ACH transfer/);
  expect(await screen.findByText('ACH transfer to ·· 1146')).toBeOnTheScreen();
  await type('12');
  await press('Review');

  for (const recipient of businessOf(service).recipients) recipient.methods = [];
  await press('Send');
  expect(await screen.findByText('This recipient can’t be paid.')).toBeOnTheScreen();
  await press('OK');
  expect(await button('To, Select recipient')).toBeOnTheScreen();
  expect(screen.getByTestId('move-money-content-amount-display')).toHaveTextContent('$12');
  expect(await button('Review')).toBeDisabled();
});

test('the description for one recipient is not sent to another', async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'send' });
  await reviewForDana('12');
  await press('Add description');
  await typeAndSave('Description', 'Rent');
  await button('Rent');
  await press('Back');
  await fireEvent.press(await screen.findByText('ACH transfer to ·· 1146'));
  await press(/^Andina/);
  await press(/^Wire transfer/);
  await screen.findByText('Wire transfer to ·· 5518');
  await press('Review');
  expect(await button('Add description')).toBeOnTheScreen();
});

test.each([
  ['has been loaded again', 'Review'],
  ['has not loaded for ten seconds', 'Send'],
])('after a refusal the button stays busy until the form %s', async (_news, next) => {
  const { change, service } = await openInApp('MoveMoneySheet', { initialAction: 'send' });
  await reviewForDana('12');
  change({ operations: { OutboundTransfer: 'userError' } });
  const form = holdRequests(service, 'operation=GetMoveMoneyForm');
  const patience = holdTimers(10_000);
  await press('Send');
  await press('OK');
  expect(await button('Send')).toBeBusy();
  await act(async () => (next === 'Review' ? form.letGo() : patience.letGo()));
  expect(await button(next)).toBeEnabled();
});

test('adding money from another bank requires two-step authentication', async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'add' }, { as: 'solo' });
  await fromAnotherBank(/Lakes Community/);
  await type('12');
  await press('Review');
  await press('Send');
  expect(await screen.findByText('Set up two-step authentication')).toBeOnTheScreen();
  await press('Close');
  expect(await button('Send')).toBeEnabled();
  expect(screen.queryByText('Transfer initiated')).not.toBeOnTheScreen();
});

test('a form closes although a message about two-step authentication opens while it fades out', async () => {
  const { service } = await openInApp('MoveMoneySheet', { initialAction: 'add' }, { as: 'solo' });
  await fromAnotherBank(/Lakes Community/);
  await type('12');
  await press('Review');
  await press('Send');
  // Somebody else signs in.
  deviceSimulator.login.set({ email: 'owner@harbor.example', password: 'ledgora' });
  const logout = holdRequests(service, 'logout');
  await press('Set up');
  await waitFor(() => expect(logout.count()).toBe(1));
  await press('Back');
  await screen.findByRole('button', { name: 'Close' });
  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Close' }));
    logout.letGo();
  });
  await screen.findByText("Email doesn't match");
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('MoveMoneySheet'));
  await press('Cancel');
});

test('no money can be moved while the bank verifies who runs the business', async () => {
  await openInApp('MoveMoneySheet', undefined, {
    prepare: ({ change }) => change({ verification: 'active' }),
  });
  expect(await screen.findByText(/^Cards and money movement are locked/)).toBeOnTheScreen();
  for (const name of ['Send', 'Transfer', 'Add']) expect(await button(name)).toBeDisabled();
});

test('a transfer with a lost answer can be retried although it has used up the balance', async () => {
  const { service } = await openInApp(
    'MoveMoneySheet',
    { initialAction: 'transfer' },
    {
      prepare: ({ change }) =>
        change({ operations: { IntraLedgoraTransfer: ['userError', 'answerLost', 'answerLost'] } }),
    },
  );
  await screen.findByText('Main');
  await to(/Payroll/);
  await type('24318');
  await press('Review');
  await press('Send');
  await screen.findByText('Transfer failed');
  await press('OK');
  await press('Send');
  await screen.findByText(
    /^Network error occurred.* may still have gone through\. Look at your transactions before/,
  );
  expect(screen.queryByText('Transfer failed')).not.toBeOnTheScreen();
  await press('OK');

  await press('Back');
  await screen.findByText('$0.62');
  await press('Review');
  await press('Send');
  expect(await screen.findByText('Transfer initiated')).toBeOnTheScreen();
  expect(businessOf(service).ledger.balance(['7242039'])).toBe(25_468_00);
});

const networkError = 'Network error occurred. Check your connection and try again.';
test.each([
  ['forbidden', 'Transfer failed', networkError],
  ['unauthorized', 'Transfer failed', networkError],
  ['tfaEnrollment', 'Transfer failed', networkError],
  ['missingPermission', 'Transfer failed', networkError],
  [402, 'Transfer failed', networkError],
  [500, 'Something went wrong', new RegExp(`^${networkError} Your transfer may still have`)],
  [
    ['cut', 'userError'],
    'Something went wrong',
    /^We couldn’t.*later\. Your transfer may still have/,
  ],
] as const)(
  'a transfer that fails with %p says whether the money may have moved',
  async (fault, title, message) => {
    const { change } = await openInApp('MoveMoneySheet', { initialAction: 'transfer' });
    await to(/Payroll/);
    await type('12');
    await press('Review');
    change({
      operations: { IntraLedgoraTransfer: typeof fault === 'object' ? [...fault] : fault },
    });
    await press('Send');
    // The app first offers to set up two-step authentication.
    if (fault === 'tfaEnrollment') await press('Close');
    await screen.findByText(title);
    expect(screen.getByText(message)).toBeOnTheScreen();
  },
);

test('after a lost answer the timeline shows the transfer, even if its first refresh failed', async () => {
  const { change } = await openInApp('Main', { screen: 'Timeline' });
  await screen.findByText('Today');
  await act(async () => navigationRef.navigate('MoveMoneySheet', { initialAction: 'transfer' }));
  await to(/Payroll/);
  await type('12');
  await press('Review');
  change({ operations: { IntraLedgoraTransfer: 'answerLost', GetTimelineV3: 'cut' } });
  await press('Send');
  await screen.findByText(/Look at your transactions/);
  await press('OK');
  change({ operations: {} });
  await press('Back');
  await press('Close');
  await button(/^To Payroll, .*12\.00/);
});

test('the message about a refused payment closes at the first press, even if the form has just been reloaded', async () => {
  const { service, change } = await openInApp('MoveMoneySheet', { initialAction: 'send' });
  await reviewForDana('12');
  change({ operations: { OutboundTransfer: 'userError' } });
  const form = holdRequests(service, 'operation=GetMoveMoneyForm');
  await press('Send');
  const ok = await button('OK');
  // Stops the clock a second later, so that a press counts unless something changes from now on.
  const clock = jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now() + 1000);
  deviceSimulator.settlingTime.set(400);
  await act(async () => form.letGo());
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  await fireEvent.press(ok);
  expect(screen.queryByText('OK')).not.toBeOnTheScreen();
  clock.mockRestore();
});

test.each([
  ['after a failed transfer the next review waits for the new balance', 'ok', 'editing'],
  ["if the new balance can't be loaded, the next review uses the known one", 500, 'review'],
] as const)('%s', async (_what, form, stage) => {
  const { change } = await openInApp('MoveMoneySheet', { initialAction: 'transfer' });
  await to(/Payroll/);
  await type('20000');
  await press('Review');
  change({ operations: { IntraLedgoraTransfer: 'answerLost', GetMoveMoneyForm: 500 } });
  await press('Send');
  await press('OK');
  await press('Back');
  expect(await screen.findByText('$24,318.62')).toBeOnTheScreen();
  await fireEvent.press(screen.getByLabelText('Delete'));
  await type('1');
  change({ operations: { GetMoveMoneyForm: form } });
  await press('Review');
  if (stage === 'review') await button('Send');
  else await screen.findByText("Transfer can't exceed available balance");
});

test('the reviewed transfer is sent unchanged, also when another account becomes the primary one', async () => {
  const { change, service } = await openInApp('MoveMoneySheet', { initialAction: 'send' });
  await reviewForDana('12');
  const { ledger } = businessOf(service);
  const balances = () => ledger.accounts.map(({ id }) => ledger.balance([id]));
  const [main = 0, ...others] = balances();
  for (const account of ledger.accounts) account.primary = account.id === '7242039';
  change({ operations: { OutboundTransfer: ['answerLost', 'answerLost'] } });
  await press('Send');
  await press('OK');
  await waitFor(() => expect(screen.queryByText('Main')).not.toBeOnTheScreen());
  await press('Send');
  await screen.findByText('Transfer initiated');
  expect(balances()).toEqual([main - 12_00, ...others]);
});

async function payPayroll(amount: string) {
  await to(/Payroll/);
  await type(amount);
  await press('Review');
  await press('Send');
  await screen.findByText('Transfer initiated');
  expect(deviceSimulator.screenNames.get().at(-1)).toBe('Transfer initiated');
}

test.each([
  [
    'is logged out while the app is in the background',
    async () => {
      deviceSimulator.appState.set('background');
      await act(async () => resetNavigation('Welcome'));
      await act(async () => deviceSimulator.appState.set('active'));
      await press('Log in with Vendrix');
    },
  ],
  [
    'is logged out by a dialog that covers it',
    async ({ change }: Opened, second: ReturnType<typeof holdTimers>) => {
      change({ bank: 'invalidToken', nextRefresh: 'invalid_grant' });
      await act(async () => navigationRef.navigate('LinkedAccounts'));
      await screen.findByText("You've been logged out");
      await act(async () => second.letGo());
      change({ bank: 'ok' });
      await press('OK');
      await press('Log in with Vendrix');
      await press(/^Harbor Coffee/);
    },
  ],
  [
    'finds that Android has destroyed the screens',
    async () => {
      await recreateActivity();
      await press('Log in with Vendrix');
    },
  ],
])(
  'the same payment is not made twice if the user %s before reading its success',
  async (_event, happen) => {
    const app = await openInApp('MoveMoneySheet', { initialAction: 'transfer' });
    const balance = () => businessOf(app.service).ledger.balance(['7242039']);
    const before = balance();
    // The success counts as read after a second.
    const second = holdTimers(1000);
    await payPayroll('13');
    await happen(app, second);
    await button('Settings');
    // Earlier payments no longer block links and the switch of businesses.
    expect(isNavigationBlocked()).toBe(false);
    await act(async () => navigationRef.navigate('MoveMoneySheet', { initialAction: 'transfer' }));
    await payPayroll('13');
    expect(balance()).toBe(before + 13_00);
  },
);

/** From now on the bank can't read the balance of any account. */
function loseBalances(service: Opened['service']) {
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    if (!/GetWalletV3|GetMoveMoneyForm/.test(request.url)) return answer;
    const { data } = await answer.json();
    const errors = data.business.bankAccounts.map((account: object, index: number) => {
      Object.assign(account, { balance: null });
      return { message: 'Timeout', path: ['business', 'bankAccounts', index, 'balance'] };
    });
    return Response.json({ data, errors });
  });
}

const toldFailure = "Couldn't refresh. This may be out of date.";
const untilGone = (text: string) =>
  waitFor(() => expect(screen.queryByText(text)).not.toBeOnTheScreen(), { timeout: 30_000 });

async function closeSuccess() {
  await waitFor(async () => expect(await button('Dismiss move money')).toBeEnabled());
  await press('Dismiss move money');
  await untilGone('Transfer initiated');
}

test.each([
  ['with the payment', false],
  ['earlier, and said so then', true],
])(
  'after a payment the wallet says that its balance may be old if the bank stopped reading it %s, until it has the new one',
  async (_when, isEarlier) => {
    const { service } = await openInApp('Main', { screen: 'Wallet' });
    await button('Main, ·· 4821, $24,318.62');
    if (isEarlier) {
      loseBalances(service);
      await returnToApp();
      await screen.findByText(toldFailure);
    }
    await act(async () => navigationRef.navigate('MoveMoneySheet', { initialAction: 'transfer' }));
    await button('To, Select destination');
    loseBalances(service);
    await payPayroll('12');
    await untilGone(toldFailure);
    const pause = holdTimers(10_000);
    await closeSuccess();
    await screen.findByText(toldFailure);
    await button('Main, ·· 4821, $24,318.62');

    deviceSimulator.network.connect(service.fetch);
    await act(async () => pause.letGo());
    await button('Main, ·· 4821, $24,306.62');
  },
);

test('after a payment an account shows it, even if the first refresh failed', async () => {
  const { change } = await openInApp('Account', { bankAccountId: '7242025' });
  await screen.findByLabelText('The balance is $24,318.62');
  await act(async () => navigationRef.navigate('MoveMoneySheet', { initialAction: 'transfer' }));
  change({ operations: { GetAccountV3: [500] } });
  await payPayroll('12');
  await closeSuccess();
  await screen.findByLabelText('The balance is $24,306.62');
  await button(/^To Payroll, .*12\.00/);
});

test('a refresh that fails only after the success was closed is told, too', async () => {
  const { service, change } = await openInApp('Main', { screen: 'Wallet' });
  await button('Main, ·· 4821, $24,318.62');
  await act(async () => navigationRef.navigate('MoveMoneySheet', { initialAction: 'transfer' }));
  const { letGo } = holdRequests(service, 'GetWalletV3');
  await payPayroll('12');
  await closeSuccess();
  change({ operations: { GetWalletV3: 500 } });
  letGo();
  await screen.findByText(toldFailure);
});

test('money that has just arrived can be moved while the bank can’t read balances', async () => {
  const { service } = await openInApp('MoveMoneySheet', { initialAction: 'transfer' });
  await to(/Payroll/);
  await type('9000');
  const main = businessOf(service).ledger.account('7242025');
  if (main) main.openingCents += 100_000_00;
  loseBalances(service);
  await returnToApp();
  await screen.findByText(toldFailure);
  await type('0');
  await press('Review');
  await press('Send');
  await screen.findByText('Transfer initiated');
});

test('screen readers say which choice the sheet offers, also after "Back"', async () => {
  await openInApp('MoveMoneySheet');
  await press('Add');
  await press('Back');
  await button('Send');
  expect(deviceSimulator.screenNames.get()).toEqual(['Move money', 'Add', 'Move money']);
});

test('a slow second tap on "Send" does not close the success', async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'transfer' });
  await to(/Payroll/);
  await type('14');
  await press('Review');
  const makeAnother = await tapTwiceSlowly('Send', 'Make another transfer');
  expect(screen.queryByRole('button', { name: 'Review' })).not.toBeOnTheScreen();
  await makeAnother();
  await button('Review');
  await waitFor(() => expect(screen.queryByText('Transfer initiated')).not.toBeOnTheScreen());
  // Not the name of the sheet that the form covers.
  expect(deviceSimulator.screenNames.get().at(-1)).toBe('Transfer');
});

test('repeated presses on Back do not close the success too early', async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'transfer' });
  await payPayroll('15');
  await waitFor(async () => expect(await button('Dismiss move money')).toBeEnabled());
  const start = monotonicClock.now() - 2000;
  const now = jest.spyOn(monotonicClock, 'now').mockReturnValue(start);
  deviceSimulator.settlingTime.set(400);
  debouncePresses();
  const pressBackAt = (ms: number) => {
    now.mockReturnValue(start + ms);
    return act(async () => deviceSimulator.backButton.press());
  };
  await pressBackAt(900);
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(screen.getByText('Transfer initiated')).toBeOnTheScreen();
  await pressBackAt(1100);
  await waitFor(() => expect(screen.queryByText('Transfer initiated')).not.toBeOnTheScreen());
  now.mockRestore();
});

test('presses are debounced from the closing of the sheet, not again at its end', async () => {
  await openInApp('MoveMoneySheet');
  await button('Transfer');
  const start = monotonicClock.now() + 1000;
  const now = jest.spyOn(monotonicClock, 'now').mockReturnValue(start);
  deviceSimulator.settlingTime.set(400);
  fireEvent.press(screen.getByRole('button', { name: 'Dismiss move money' }));
  now.mockReturnValue(start + 399);
  expect(acceptsPress()).toBe(false);
  await waitFor(() =>
    expect(screen.queryByRole('button', { name: 'Transfer' })).not.toBeOnTheScreen(),
  );
  now.mockReturnValue(start + 400);
  expect(acceptsPress()).toBe(true);
  now.mockRestore();
});
