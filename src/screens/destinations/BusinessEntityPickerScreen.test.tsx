import { deviceSimulator, monotonicClock } from '@ledgora/platform';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { BUSINESS_ENTITY_PICKER_ENABLED_FLAG, ONBOARDING_ENABLED_FLAG } from '#core/flags';
import { navigationRef } from '#core/navigation';
import {
  getItem,
  getStoredBusinessKey,
  LAST_PERSON_KEY,
  PersistentStorageKey,
  saveItem,
} from '#core/storage';
import {
  businessOf,
  changeAnswers,
  holdRequests,
  openInApp,
  returnToApp,
  startAgain,
} from '#testing';

const email = 'owner@harbor.example';
const logIn = async () => fireEvent.press(await screen.findByText('Log in with Vendrix'));

test.each([
  [true, 'is kept: it may be on the next page'],
  [false, 'is forgotten'],
])(
  'when there are more pages (%s), a stored choice that is not on the first one %s',
  async (hasNextPage) => {
    const { service } = await openInApp('Main', undefined, { as: 'nobody' });
    const key = getStoredBusinessKey(service.world.person(email)?.sub ?? '');
    await saveItem(key, { businessId: 'elsewhere' });
    changeAnswers(service, 'BusinessesOverview', ({ data }) => {
      data.businesses.pageInfo.hasNextPage = hasNextPage;
    });
    deviceSimulator.login.set({ email, password: 'ledgora' });
    await logIn();
    await screen.findByText('Select profile');
    expect(!!(await getItem(key))).toBe(hasNextPage);
  },
);

test.each([
  ['businesses', true, 'Select profile'],
  ['stores', false, 'Stores'],
])(
  'a user who has chosen among several %s is not asked at the next start',
  async (_what, isPicker, title) => {
    await openInApp('Main', undefined, {
      as: 'nobody',
      prepare: () =>
        void saveItem(PersistentStorageKey.DeviceFlagOverrideValues, {
          [BUSINESS_ENTITY_PICKER_ENABLED_FLAG]: isPicker,
        }),
    });
    deviceSimulator.login.set({ email, password: 'ledgora' });
    await logIn();
    const choice = await screen.findByRole('button', { name: /^Harbor Roastery/ });
    expect(deviceSimulator.screenNames.get()).toEqual([title]);
    await fireEvent.press(choice);
    await screen.findByRole('tab', { name: 'Now' });
    await startAgain();
    await screen.findByRole('tab', { name: 'Now' });
    expect(screen.getByRole('button', { name: 'Harbor Roastery' })).toBeOnTheScreen();
  },
);

const roastery = {
  type: 'low_balance',
  shopDomain: 'harbor-roastery.shops.ledgora.localhost',
  businessId: 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c',
};
const passTime = (seconds: number) =>
  deviceSimulator.clock.set(new Date(Date.now() + seconds * 1000).toISOString());

const home = () => screen.findByRole('tab', { name: 'Now' });
const picker = () => screen.findByText('Select profile');

test.each([
  ['opens its business after the login', 200, undefined, home],
  ['chooses no business hours later', 9000, undefined, picker],
  ['chooses no business for another user', 200, 'former', picker],
])('a notification %s', async (_what, seconds, formerUser, findPage) => {
  await openInApp('Main', undefined, { as: 'nobody' });
  if (formerUser) await saveItem(LAST_PERSON_KEY, formerUser);
  await act(async () => deviceSimulator.push.open({ data: roastery }));
  passTime(seconds);
  deviceSimulator.login.set({ email, password: 'ledgora' });
  await logIn();
  await findPage();
});

test('a notification opens its business however late the user discards unsaved changes', async () => {
  await openInApp('AddRecipient');
  await fireEvent.changeText(screen.getByLabelText('Legal name'), 'Ada Pruitt');
  await act(async () => deviceSimulator.push.open({ data: roastery }));
  const discard = await screen.findByRole('button', { name: 'Discard' });
  passTime(400);
  await fireEvent.press(discard);
  await screen.findByRole('tab', { name: 'Now' });
  expect(screen.getByRole('button', { name: 'Harbor Roastery' })).toBeOnTheScreen();
});

test('a tap on the logo doesn’t choose the business that takes its place', async () => {
  const { service } = await openInApp('Main', undefined, { as: 'nobody' });
  const { letGo } = holdRequests(service, 'operation=BusinessesOverview');
  deviceSimulator.login.set({ email, password: 'ledgora' });
  await logIn();
  await screen.findByLabelText('Loading profiles');
  deviceSimulator.settlingTime.set(1);
  // Stops the clock, so that the press comes at the moment in which the list appears.
  const clock = jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now());
  letGo();
  await fireEvent.press(await screen.findByRole('button', { name: /^Harbor Roastery/ }));
  expect(screen.getByText('Select profile')).toBeOnTheScreen();
  clock.mockRestore();
});

test('a business that the user has set up on the web opens when they return', async () => {
  const { service } = await openInApp('Main', undefined, { as: 'nobody' });
  const { connections } = businessOf(service, 'Okafor Studio');
  const [store] = connections.splice(0, 1);
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await logIn();
  await screen.findByRole('button', { name: 'Okafor Studio, Not available yet' });
  if (store) connections.push(store);
  await returnToApp();
  await screen.findByRole('tab', { name: 'Now' });
});

test('a business that the user has set up meanwhile opens once the page over the picker is closed', async () => {
  const { service } = await openInApp('Main', undefined, {
    as: 'nobody',
    prepare: () =>
      void saveItem(PersistentStorageKey.DeviceFlagOverrideValues, {
        [ONBOARDING_ENABLED_FLAG]: true,
      }),
  });
  const { connections } = businessOf(service, 'Okafor Studio');
  const [store] = connections.splice(0, 1);
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await logIn();
  await fireEvent.press(await screen.findByRole('button', { name: 'Create new' }));
  await screen.findByText('Harbor Coffee Wholesale Corp.');
  if (store) connections.push(store);
  await returnToApp();
  // An automatic selection under the page would have finished by now.
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  await screen.findByRole('tab', { name: 'Now' });
});

test('a user without a business can read more on the website of the build’s environment', async () => {
  await openInApp('Main', undefined, { as: 'nobody' });
  deviceSimulator.login.set({ email: 'guest@harbor.example', password: 'ledgora' });
  await logIn();
  await screen.findByText('Learn more about Ledgora');
  expect(deviceSimulator.screenNames.get()).toEqual(["You can't log in to Vendrix Ledgora"]);
  await fireEvent.press(screen.getByText('Learn more about Ledgora'));
  expect(deviceSimulator.links.opened.get()).toEqual(['https://www.ledgora.localhost/finance']);
});

test('a business opens once the page is closed that covered the picker as the logo faded out', async () => {
  await openInApp('Main', undefined, { as: 'nobody' });
  deviceSimulator.login.set({ email, password: 'ledgora' });
  await logIn();
  await fireEvent.press(await screen.findByRole('button', { name: /^Harbor Roastery/ }));
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://gallery'));
  // The logo is gone by then.
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  expect(screen.queryByRole('tab', { name: 'Now' })).not.toBeOnTheScreen();
  await act(async () => navigationRef.goBack());
  await screen.findByRole('tab', { name: 'Now' });
});
