import { AppRefreshControl } from '@ledgora/design-kit';
import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen } from '@testing-library/react-native';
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

test('an answer without what was asked for is a failure; what was loaded before stays', async () => {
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

test('whoever gives up proving who they are is not asked again on the way back', async () => {
  const { change } = await openInApp('Main', { screen: 'Now' });
  await screen.findByText(/Earns/);
  change({ stepUp: 'browser', stepUpFor: 'everything' });
  deviceSimulator.login.set('cancel');
  await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
  const resting = { name: 'Retry', busy: false };
  await screen.findByRole('button', resting);

  await act(async () => {
    deviceSimulator.appState.set('background');
    deviceSimulator.appState.set('active');
  });
  expect(screen.getByRole('button', resting)).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));
  await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
  expect(screen.getByRole('button', resting)).toBeOnTheScreen();
});
