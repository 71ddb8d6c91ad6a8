import { deviceSimulator, linking } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { businessOf, holdTimers, openInApp, press } from '#testing';

jest.mock('../screens/settings/SettingsScreen', () => ({
  SettingsScreen() {
    throw new Error('This page is broken');
  },
}));

beforeEach(() => jest.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => jest.restoreAllMocks());

test('a link to a broken page that started the app is opened only once', async () => {
  jest.spyOn(linking, 'getInitialURL').mockResolvedValue('com.vendrix.banking://settings');
  // The broken page may replace the tabs before they have been drawn, so this doesn't wait for
  // them.
  await openInApp('Main', undefined, { as: 'nobody' });
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
  await fireEvent.press(await screen.findByRole('button', { name: 'Try again' }));
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
  await screen.findByLabelText(/^Your balance is/);
  await screen.findByRole('tab', { name: 'Now', selected: true });
});

test('a user who doesn’t sign in again after a crash still gets notifications', async () => {
  const { service } = await openInApp('Main', undefined, { as: 'solo' });
  const { bank, people, push } = service.world;
  const reached = () => {
    for (const person of people) bank.phones.notify(person, { data: {} });
    return push.sent.at(-1)?.token;
  };
  await waitFor(() => expect(reached()).toBe(deviceSimulator.push.token.get()));
  await act(async () => navigationRef.navigate('Settings'));
  await fireEvent.press(await screen.findByRole('button', { name: 'Try again' }));
  await screen.findByText('Log in with Vendrix');
  push.sent.length = 0;
  expect(reached()).toBe(deviceSimulator.push.token.get());
});

test('a user who gets to a broken page before the new card is shown doesn’t order a second one', async () => {
  const order = {
    cardHolderId: '5108',
    cardHolderName: 'Mara Lindqvist',
    bankAccountId: '7242025',
    shippingAddress: {
      address1: '12 Long Wharf',
      city: 'Portland',
      province: 'ME',
      zip: '04101',
      country: 'US',
    },
  };
  const { service } = await openInApp('OrderCard', order as never);
  const before = businessOf(service).cards.length;
  const ship = async () => {
    await press('Ship card');
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));
  };
  // The time after which a confirmation counts as read.
  const second = holdTimers(1000);
  await ship();
  await act(async () => navigationRef.navigate('Settings'));
  await act(async () => second.letGo());
  await press('Try again');
  await press('Log in with Vendrix');
  await screen.findByLabelText(/^Your balance is/);
  await act(async () => navigationRef.navigate('OrderCard', order as never));
  await ship();
  expect(businessOf(service).cards).toHaveLength(before + 1);
});
