import { AppRefreshControl } from '@ledgora/design-kit';
import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';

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
  expect(await screen.findByRole('button', { name: 'Retry', busy: true })).toBeOnTheScreen();
  expect(await screen.findByRole('button', { name: 'Retry', busy: false })).toBeOnTheScreen();

  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));
  change({ operations: {} });
  await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
  expect(await screen.findByText('Payroll')).toBeOnTheScreen();

  deviceSimulator.network.set('off');
  await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  expect(await screen.findByText("Couldn't connect")).toBeOnTheScreen();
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
async function comeBack() {
  await act(async () => deviceSimulator.appState.set('background'));
  await act(async () => deviceSimulator.appState.set('active'));
}

test('cancelled two-step authentication is only asked for again when the user returns to the app', async () => {
  const { change, service } = await openInApp('Main', { screen: 'Now' });
  await screen.findByText(/Earns/);
  const logins = countLogins(service.fetch);
  change({ stepUp: 'browser', stepUpFor: 'everything' });
  deviceSimulator.login.set('cancel');

  await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
  const resting = { name: 'Retry', busy: false };
  await screen.findByRole('button', resting);
  await passTime(500);
  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));
  await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
  expect(screen.getByRole('button', resting)).toBeOnTheScreen();
  expect(logins.count).toBe(1);

  await comeBack();
  await waitFor(() => expect(logins.count).toBe(2));
  await passTime(500);
  expect(logins.count).toBe(2);
});

test('screens are refreshed when the user returns to the app, even behind a dialog', async () => {
  const { service } = await openInApp('Settings');
  await fireEvent.press(await screen.findByText('Log out'));
  await screen.findByText('Cancel');
  await passTime(500);
  const asked: string[] = [];
  deviceSimulator.network.connect(async (request) => {
    asked.push(await request.clone().text());
    return service.fetch(request);
  });
  await comeBack();
  await waitFor(() => expect(asked.join()).toContain('GetNowScreen'));
});
