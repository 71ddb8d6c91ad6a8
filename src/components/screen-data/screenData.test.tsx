import { AppRefreshControl } from '@ledgora/design-kit';
import type { Service } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { businessOf, openInApp, returnToApp } from '#testing';

const wallet = { screen: 'Wallet' };
async function pull(trackingName: string) {
  const controls = screen.UNSAFE_getAllByType(AppRefreshControl);
  const control = controls.find(({ props }) => props.trackingName === trackingName);
  if (control) await fireEvent(control, 'refresh');
}

test('a failed screen loads again by hand, when it is shown again and when the network is back', async () => {
  const { change } = await openInApp('Main', wallet, {
    prepare: ({ change }) => change({ operations: { GetWalletV3: 500 } }),
  });
  await fireEvent.press(await screen.findByRole('button', { name: 'Retry' }));
  const firstFailure = screen.getByText('Unable to load content');
  expect(await screen.findByRole('button', { name: 'Retry', busy: true })).toBeOnTheScreen();
  expect(await screen.findByRole('button', { name: 'Retry', busy: false })).toBeOnTheScreen();
  // Screen readers say each failure, as its text is a new one.
  await waitFor(() => expect(firstFailure).not.toBeOnTheScreen());
  expect(screen.getByText('Unable to load content')).toBeOnTheScreen();

  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));
  change({ operations: {} });
  await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
  expect(await screen.findByText('Payroll')).toBeOnTheScreen();

  deviceSimulator.network.set('off');
  await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  // Screen readers say it at once.
  const failure = await screen.findByText("Couldn't connect");
  expect(failure).toHaveProp('accessibilityLiveRegion', 'polite');
  deviceSimulator.network.set('on');
  expect(await screen.findByText('Today')).toBeOnTheScreen();
});

const withoutBusiness = async () => Response.json({ data: { business: null } });

test('an answer without the requested data is a failure; loaded data stays', async () => {
  const { service } = await openInApp('Main', wallet);
  await screen.findByText('Payroll');

  deviceSimulator.network.connect(withoutBusiness);
  await pull('WalletScreenPullToRefresh');
  expect(await screen.findByText(/^Couldn't refresh/)).toBeOnTheScreen();
  expect(screen.getByText('Payroll')).toBeOnTheScreen();

  await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  expect(await screen.findByText('Unable to load content')).toBeOnTheScreen();
  deviceSimulator.network.connect(service.fetch);
  await fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  expect(await screen.findByText('Today')).toBeOnTheScreen();
});

/** Counts the sign-in pages. As on a phone, the app is in the background while one is open. */
function countLogins(answer: (request: Request) => Promise<Response>) {
  const logins = { count: 0 };
  deviceSimulator.network.connect(async (request) => {
    if (!/\/authorize\b/.test(request.url)) return answer(request);
    logins.count += 1;
    deviceSimulator.appState.set('background');
    setTimeout(() => deviceSimulator.appState.set('active'), 50);
    return answer(request);
  });
  return logins;
}

const passTime = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));

test('cancelled two-step authentication is only asked for again when the user returns to the app', async () => {
  const { change, service } = await openInApp('Main', { screen: 'Now' });
  await screen.findByText(/Earns/);
  const logins = countLogins(service.fetch);
  change({ stepUp: 'browser', stepUpFor: 'everything' });
  deviceSimulator.login.set('cancel');

  // This tab also has a chart with a query of its own.
  await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  const resting = { name: 'Retry', busy: false };
  await screen.findByRole('button', resting);
  await passTime(500);
  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));
  await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  await passTime(500);
  expect(screen.getByRole('button', resting)).toBeOnTheScreen();
  expect(logins.count).toBe(1);

  await returnToApp();
  await waitFor(() => expect(logins.count).toBe(2));
  await passTime(500);
  expect(logins.count).toBe(2);
});

test('a page for which the user has declined two-step authentication waits for a press', async () => {
  const { service } = await openInApp('Settings');
  const logins = countLogins(async (request) => {
    if (!request.url.includes('GetTransferLimits')) return service.fetch(request);
    const refusal = { message: 'Stale', extensions: { code: 'STALE_AUTHENTICATION' } };
    return Response.json({ data: null, errors: [refusal] });
  });
  deviceSimulator.login.set('cancel');
  await act(async () => navigationRef.navigate('TransferLimits'));
  const resting = { name: 'Retry', busy: false };
  await screen.findByRole('button', resting);
  await passTime(500);
  await returnToApp();
  await passTime(500);
  expect(logins.count).toBe(1);
  await fireEvent.press(screen.getByRole('button', resting));
  await waitFor(() => expect(logins.count).toBe(2));
});

/** What the home page says. What is set aside for taxes depends on the date. */
function balanceAt(service: Service) {
  const { ledger } = businessOf(service);
  const cents = ledger.balance(ledger.accounts.map(({ id }) => id));
  const dollars = { style: 'currency', currency: 'USD' } as const;
  return `Your balance is ${(cents / 100).toLocaleString('en-US', dollars)}`;
}

test('after cancelled two-step authentication the next return shows the present state', async () => {
  const { change, service } = await openInApp('Main', { screen: 'Now' });
  await screen.findByLabelText(balanceAt(service));
  const logins = countLogins(service.fetch);
  change({ stepUp: 'browser', stepUpFor: 'everything' });
  deviceSimulator.login.set('cancel');
  await returnToApp();
  await waitFor(() => expect(logins.count).toBe(1));
  await passTime(500);

  change({ stepUp: 'none' });
  const main = businessOf(service).ledger.account('7242025');
  if (main) main.openingCents += 500_00;
  await returnToApp();
  await screen.findByLabelText(balanceAt(service));
});

/** The names of the operations that the app sends from now on. */
function listenTo(service: Service) {
  const asked: string[] = [];
  deviceSimulator.network.connect((request) => {
    asked.push(new URL(request.url).searchParams.get('operation') ?? '');
    return service.fetch(request);
  });
  return asked;
}

test('a screen is loaded again when the user returns to the app, even behind a dialog', async () => {
  const { service } = await openInApp('AccountDetails', undefined, { as: 'solo' });
  await screen.findByText('Set up');
  await passTime(500);
  const asked = listenTo(service);
  await returnToApp();
  await waitFor(() => expect(asked).toContain('GetAccountSelectSheet'));
});

test('a return to the app updates what the user sees, and other screens once they are shown', async () => {
  const { service } = await openInApp('Main', wallet);
  await fireEvent.press(await screen.findByRole('button', { name: 'Main, ·· 4821, $24,318.62' }));
  const chart = (await screen.findByLabelText(/^Balance of the last 30 days/)).props;
  const { accessibilityLabel: daysBefore } = chart;

  const { ledger } = businessOf(service);
  const [main, payroll] = ['7242025', '7242039'].map((id) => ledger.account(id));
  if (main) main.openingCents -= 1_000_00;
  if (payroll) payroll.openingCents += 1_000_00;
  const asked = listenTo(service);
  await returnToApp();
  await screen.findByLabelText('The balance is $23,318.62');
  await waitFor(() => expect(screen.queryByLabelText(daysBefore)).not.toBeOnTheScreen());
  expect(asked).not.toContain('GetWalletV3');

  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  await screen.findByRole('button', { name: 'Payroll, ·· 0917, $2,150.00' });
});

const toldFailures = () =>
  deviceSimulator.announcements.get().filter((text) => /^Couldn't refresh/.test(text));

test('without reception a return says so once, and the balance follows when the network is back', async () => {
  const { service } = await openInApp('Main', { screen: 'Now' });
  await screen.findByLabelText(balanceAt(service));
  const main = businessOf(service).ledger.account('7242025');
  if (main) main.openingCents += 500_00;

  deviceSimulator.network.set('off');
  await returnToApp();
  await waitFor(() => expect(toldFailures()).toHaveLength(1), { timeout: 10_000 });
  deviceSimulator.network.set('on');
  await screen.findByLabelText(balanceAt(service));
  expect(toldFailures()).toHaveLength(1);
});

test('a load that breaks off while the user is away is repeated when they return, without a word', async () => {
  const { service } = await openInApp('Main', { screen: 'Now' });
  await screen.findByLabelText(balanceAt(service));
  const main = businessOf(service).ledger.account('7242025');
  if (main) main.openingCents += 500_00;
  let breakOff: (() => void) | undefined;
  deviceSimulator.network.connect((request) => {
    if (breakOff || !request.url.includes('GetNowScreen')) return service.fetch(request);
    return new Promise((_, reject) => {
      breakOff = () => reject(new Error('The connection was closed'));
    });
  });

  await returnToApp();
  await waitFor(() => expect(breakOff).toBeDefined());
  await returnToApp();
  await act(async () => breakOff?.());
  await screen.findByLabelText(balanceAt(service));
  expect(toldFailures()).toEqual([]);
});

test('a failed refresh is told once, however often the app repeats it', async () => {
  const { service } = await openInApp('Main', wallet);
  await screen.findByText('Payroll');
  let attempts = 0;
  deviceSimulator.network.connect(async (request) => {
    if (!request.url.includes('GetWalletV3')) return service.fetch(request);
    attempts++;
    throw new Error('The connection was refused');
  });
  await pull('WalletScreenPullToRefresh');
  expect(toldFailures()).toHaveLength(1);
  // While the toast is on screen, it isn't shown again anyway.
  const toast = await screen.findByText(/^Couldn't refresh/);
  await waitFor(() => expect(toast).not.toBeOnTheScreen(), { timeout: 30_000 });

  for (const expected of [2, 3]) {
    deviceSimulator.network.set('off');
    deviceSimulator.network.set('on');
    await waitFor(() => expect(attempts).toBe(expected));
  }
  for (const name of ['Now', 'Wallet']) await fireEvent.press(screen.getByRole('tab', { name }));
  await waitFor(() => expect(attempts).toBe(4));
  await passTime(100);
  expect(toldFailures()).toHaveLength(1);
});

test('an answer from before the return doesn’t count as the present state', async () => {
  const { service } = await openInApp('Main', { screen: 'Now' });
  await screen.findByLabelText(/^Your balance is/);
  let letThrough = () => {};
  const isHeld = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  const asked: string[] = [];
  deviceSimulator.network.connect(async (request) => {
    const answer = service.fetch(request);
    if (request.url.includes('GetWalletV3') && asked.push(request.url) === 1) {
      await answer;
      await isHeld;
    }
    return answer;
  });
  await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
  await waitFor(() => expect(asked).toHaveLength(1));
  await passTime(300);
  const payroll = businessOf(service).ledger.account('7242039');
  if (payroll) payroll.openingCents += 1_000_00;
  await returnToApp();
  letThrough();
  await screen.findByRole('button', { name: 'Payroll, ·· 0917, $2,150.00' });
});
