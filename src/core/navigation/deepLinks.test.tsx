import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';
import { blockNavigation } from '../submission/blockNavigation';
import { navigationRef } from './navigationRef';

const follow = (path: string) =>
  act(async () => deviceSimulator.links.follow(`com.vendrix.banking://${path}`));
const notify = (data: Record<string, string>) =>
  act(async () =>
    deviceSimulator.push.open({
      data: { type: 'low_balance', shopDomain: 'harbor-coffee.shops.ledgora.localhost', ...data },
    }),
  );

test('the link for switching stores opens the sheet for switching profiles, where there is one', async () => {
  await openInApp('Main');
  await follow('destinations/switch');
  await screen.findByText('Switch profile');
});

test.each([
  ['that starts the app', (url: string) => deviceSimulator.links.launchedBy.set(url)],
  ['that comes right after', (url: string) => setTimeout(deviceSimulator.links.follow, 0, url)],
])(
  "a link %s opens its page, even if the phone's language has to be loaded first",
  async (...one) => {
    const [, open] = one;
    await openInApp('Welcome', undefined, {
      as: 'nobody',
      prepare() {
        deviceSimulator.locales.set(['de-DE']);
        open('com.vendrix.banking://gallery?section=Buttons');
      },
    });
    await screen.findByRole('header', { name: 'Buttons' });
  },
);

test.each([
  ['a link', () => follow('settings'), 'Log out'],
  ['a notification', () => notify({ shopDomain: 'closed' }), 'Select profile'],
])('%s waits for the bank’s answer to a form', async (_what, open, page) => {
  await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  const unblock = blockNavigation();
  await open();
  expect(navigationRef.getCurrentRoute()?.name).toBe('Now');
  await act(async () => unblock());
  await screen.findByText(page);
});

test.each([
  ['a link', () => follow('cards')],
  ['a notification', () => notify({ shopDomain: 'closed' })],
])('%s that has waited is dropped if the user opens another screen', async (_what, open) => {
  await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  const unblock = blockNavigation();
  await open();
  await act(async () => navigationRef.navigate('Settings'));
  await act(async () => unblock());
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Settings');
});

test.each([
  ['opens', 299, 'Settings'],
  ['no longer opens', 301, 'Now'],
])('a link %s after %i seconds', async (_what, seconds, page) => {
  await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  const unblock = blockNavigation();
  await follow('settings');
  deviceSimulator.clock.set(new Date(Date.now() + seconds * 1000).toISOString());
  await act(async () => unblock());
  expect(navigationRef.getCurrentRoute()?.name).toBe(page);
});

test('of a notification and a link that wait, the later one is followed', async () => {
  await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  for (const [first, last, page] of [
    [() => notify({ shopDomain: 'closed' }), () => follow('settings'), 'Settings'],
    [() => follow('cards'), () => notify({ shopDomain: 'closed' }), 'Destinations'],
  ] as const) {
    const unblock = blockNavigation();
    await first();
    await last();
    await act(async () => unblock());
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(page));
  }
});

test("a link that waits during a logout isn't opened for the next user", async () => {
  await openInApp('Settings', undefined, { business: 'Harbor Coffee' });
  blockNavigation();
  await follow('cards');
  await fireEvent.press(await screen.findByText('Log out'));
  await fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
  await screen.findByLabelText(/^Your balance is/);
  expect(navigationRef.getCurrentRoute()?.name).toBe('Now');
});

test('a notification for another business of the same shop doesn’t open its page in the current one', async () => {
  await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  const declined = { type: 'card_purchase_declined_spending_limit', cardId: '8841207' };
  await notify({ ...declined, businessId: 'another' });
  await screen.findByText('Select profile');
  await notify({ ...declined, businessId: '6f2d1c94-8b07-4e35-a1d6-3c90be57f412' });
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Card'));
});

test('a notification for the current business leads back to it from the list of businesses', async () => {
  await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  await notify({ shopDomain: 'closed.shops.ledgora.localhost', businessId: 'gone' });
  await screen.findByText('Select profile');
  await notify({});
  await screen.findByRole('tab', { name: 'Now', selected: true });
});
