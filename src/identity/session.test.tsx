import { Observability } from '@ledgora/observability';
import { deviceSimulator, identityModule, keyStore, secureStore } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { NativeModules } from 'react-native';
import { onSignOut } from '#core/account';
import { navigationRef } from '#core/navigation';
import { holdRequests, openInApp, recreateActivity, returnToApp } from '#testing';

afterEach(() => jest.restoreAllMocks());

const press = async (text: string) => fireEvent.press(await screen.findByText(text));
const toldOfLogout = () => screen.queryAllByText("You've been logged out");

test('a full logout asks first, and ends the session everywhere', async () => {
  const { service } = await openInApp('Settings');
  const sent: string[] = [];
  deviceSimulator.network.connect((request) => {
    sent.push(request.url);
    return service.fetch(request);
  });
  await press('Log out');
  await press('Cancel');
  expect(screen.getByText('Recipients')).toBeOnTheScreen();

  // A row ignores a second press for a moment.
  await new Promise((resolve) => setTimeout(resolve, 800));
  await press('Log out');
  expect(await screen.findByText('Log out of owner@harbor.example?')).toBeOnTheScreen();
  await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
  expect(await screen.findByText('Log in with Vendrix')).toBeOnTheScreen();
  expect(toldOfLogout()).toHaveLength(0);
  expect(sent.join()).toMatch(/=unenrollTrustedDevice.*=DeregisterMobileDevice/);
});

test('the phone gets no notifications after the logout, and gets them again after the next login', async () => {
  const { service } = await openInApp('Main', undefined, { as: 'solo' });
  const { world } = service;
  const solo = world.person('solo@harbor.example');
  const isTold = () => {
    const before = world.push.sent.length;
    if (solo) world.bank.phones.notify(solo, { data: {} });
    return world.push.sent.length > before;
  };
  await waitFor(() => expect(isTold()).toBe(true));
  await fireEvent.press(screen.getByRole('button', { name: 'Settings' }));
  await press('Log out');
  await screen.findByText(/^Log out of/);
  await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
  await screen.findByText('Log in with Vendrix');
  expect(isTold()).toBe(false);
  await press('Log in with Vendrix');
  await waitFor(() => expect(isTold()).toBe(true));
});

test.each(['the settings', 'the choice of a business'])(
  'a logout from %s shows its progress while it waits for the servers',
  async (place) => {
    const isInSettings = place === 'the settings';
    const { service } = await openInApp(isInSettings ? 'Settings' : 'Welcome', undefined, {
      as: isInSettings ? 'owner' : 'nobody',
    });
    if (!isInSettings) {
      deviceSimulator.login.set({ email: 'owner@harbor.example', password: 'ledgora' });
      await press('Log in with Vendrix');
      await fireEvent.press(await screen.findByRole('button', { name: 'Open profile menu' }));
    }
    const { letGo } = holdRequests(service, '');
    await press('Log out');
    await screen.findByText('Log out of owner@harbor.example?');
    await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
    expect(await screen.findByLabelText('Loading')).toBeOnTheScreen();
    letGo();
    expect(await screen.findByText('Log in with Vendrix')).toBeOnTheScreen();
  },
);

test('a login with weak reception shows that it is under way', async () => {
  const { service } = await openInApp('Welcome', undefined, { as: 'nobody' });
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  const { letGo } = holdRequests(service, 'grant_type=authorization_code');
  void press('Log in with Vendrix');
  expect(await screen.findByLabelText('Loading')).toBeOnTheScreen();
  letGo();
  expect(await screen.findByLabelText(/^Your balance is/)).toBeOnTheScreen();
});

test('several forced logouts show one dialog and log out once', async () => {
  const { change } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  change({ bank: 'invalidToken', nextRefresh: 'invalid_grant' });
  await fireEvent.press(screen.getByLabelText('Wallet'));
  await fireEvent.press(screen.getByLabelText('Timeline'));
  await waitFor(() => expect(toldOfLogout()).toHaveLength(1));
  await press('OK');
  expect(await screen.findByText('Log in with Vendrix')).toBeOnTheScreen();
  expect(toldOfLogout()).toHaveLength(0);
});

test('only the dialog tells a user who was signed out elsewhere, not the data on their screen', async () => {
  const { change } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  change({ bank: 'invalidToken', nextRefresh: 'invalid_grant' });
  await returnToApp();
  await waitFor(() => expect(toldOfLogout()).toHaveLength(1));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  const hidden = { includeHiddenElements: true };
  expect(screen.queryByText(/^Couldn't refresh/, hidden)).not.toBeOnTheScreen();
});

test('a user who signs in again before closing the logout dialog gets in', async () => {
  const { change } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  change({ nextRefresh: 'invalid_grant' });
  deviceSimulator.biometryAnswer.set('ask');
  await recreateActivity();
  void press('Log in with Vendrix');
  await waitFor(() => expect(deviceSimulator.alerts.shown.get()).toHaveLength(1));
  void press('OK');
  await waitFor(() => expect(toldOfLogout()).toHaveLength(0));
  await act(async () => deviceSimulator.alerts.press('Touch sensor'));
  expect(await screen.findByLabelText(/^Your balance is/)).toBeOnTheScreen();
});

test('a user who closes the logout dialog before their phone’s slow key store has let the next login begin gets in', async () => {
  const { change } = await openInApp('Main', undefined, { as: 'solo' });
  await screen.findAllByText(/Earns/);
  change({ nextRefresh: 'invalid_grant' });
  await recreateActivity();
  const write = secureStore.write;
  jest.spyOn(secureStore, 'write').mockImplementation(async (item) => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    return write(item);
  });
  void press('Log in with Vendrix');
  await press('OK');
  expect(await screen.findByLabelText(/^Your balance is/)).toBeOnTheScreen();
});

/** The stored login is refused, and the user closes the dialog about it while their next login is loading. */
async function closeDialogDuringLogin() {
  const { service, change } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  const pushToken = deviceSimulator.push.token.get();
  change({ nextRefresh: 'invalid_grant' });
  await recreateActivity();
  const login = holdRequests(service, 'grant_type=authorization_code');
  void press('Log in with Vendrix');
  await waitFor(() => expect(login.count()).toBe(1));
  void press('OK');
  await waitFor(() => expect(toldOfLogout()).toHaveLength(0));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  return { service, letGo: login.letGo, pushToken };
}

test('a user whose new login is still loading when they close the logout dialog gets in', async () => {
  const { letGo } = await closeDialogDuringLogin();
  expect(screen.queryByText('Log in with Vendrix')).not.toBeOnTheScreen();
  letGo();
  expect(await screen.findByLabelText(/^Your balance is/)).toBeOnTheScreen();
});

test('if that login fails, the user is told so, and the phone gets no more notifications for them', async () => {
  const { service, letGo, pushToken } = await closeDialogDuringLogin();
  deviceSimulator.network.connect(async (request) =>
    request.url.includes('userinfo') ? Response.json({}, { status: 403 }) : service.fetch(request),
  );
  letGo();
  await screen.findByText('Something went wrong');
  expect(deviceSimulator.push.token.get()).not.toBe(pushToken);
});

test('if the user has cancelled that login, closing the logout dialog removes what the phone keeps of them', async () => {
  const { change } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  change({ nextRefresh: 'invalid_grant' });
  deviceSimulator.login.set('cancel');
  await recreateActivity();
  await press('Log in with Vendrix');
  await screen.findByText('Log in with Vendrix');
  await press('OK');
  await waitFor(async () =>
    expect((await keyStore.getAllKeys()).join()).not.toContain('STORED_BUSINESS'),
  );
});

test.each([
  [503, 'server_error'],
  [400, 'temporarily_unavailable'],
])('no password is needed while the service is overloaded (%i)', async (status, error) => {
  const { service } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  const asked: string[] = [];
  deviceSimulator.network.connect(async (request) => {
    asked.push(request.url);
    return (await request.clone().text()).includes('grant_type=refresh_token')
      ? Response.json({ error }, { status })
      : service.fetch(request);
  });
  await recreateActivity();
  await press('Log in with Vendrix');
  expect(await screen.findByText('Something went wrong')).toBeOnTheScreen();
  expect(asked.join()).not.toContain('authorize');
});

test.each(['GetBusinessScope', 'BusinessesOverview'])(
  'a user whose store now requires two-step authentication for %s can set it up and gets in',
  async (operation) => {
    const { service } = await openInApp('Welcome', undefined, { as: 'nobody' });
    const solo = service.world.person('solo@harbor.example');
    const operations = solo && service.world.controls(solo).operations;
    Object.assign(operations ?? {}, { [operation]: 'tfaEnrollment' });
    deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
    await press('Log in with Vendrix');
    await screen.findByText('Set up two-step authentication');
    Object.assign(operations ?? {}, { [operation]: 'ok' });
    await press('Set up');
    expect(await screen.findByLabelText(/^Your balance is/)).toBeOnTheScreen();
  },
);

test('a user who doesn’t set up two-step authentication now is asked again when they press Retry', async () => {
  const { service, change } = await openInApp('Main', undefined, { as: 'solo' });
  await screen.findByLabelText(/^Your balance is/);
  const loads = holdRequests(service, 'GetTimelineV3');
  loads.letGo();
  change({ bank: 'tfaEnrollment' });
  const [now, timeline] = [screen.getByLabelText('Now'), screen.getByLabelText('Timeline')];
  await fireEvent.press(timeline);
  await press('Close');
  const retry = await screen.findByText('Retry');
  const before = loads.count();
  for (const tab of [now, timeline]) {
    await fireEvent.press(tab);
    await waitFor(() => expect(tab).toBeSelected());
  }
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(loads.count()).toBe(before);

  await fireEvent.press(retry);
  await screen.findByText('Set up two-step authentication');
  change({ bank: 'ok' });
  await press('Set up');
  await waitFor(() => expect(screen.queryByText('Retry')).not.toBeOnTheScreen());
});

test('two-step authentication that was set up from the Now screen loads the screens that were denied', async () => {
  const { change } = await openInApp('Main', undefined, { as: 'solo' });
  const card = await screen.findByLabelText(/^Turn on two-step authentication/);
  change({ operations: { GetTimelineV3: ['tfaEnrollment'] } });
  await fireEvent.press(screen.getByLabelText('Timeline'));
  await press('Close');
  await screen.findByText('Retry');
  await fireEvent.press(screen.getByLabelText('Now'));
  await fireEvent.press(card);
  await press('Set up');
  await waitFor(() => expect(card).not.toBeOnTheScreen());
  await fireEvent.press(screen.getByLabelText('Timeline'));
  expect(await screen.findByText('Today')).toBeOnTheScreen();
});

test('a user who skips two-step authentication in the browser isn’t asked again at once', async () => {
  const { service, change } = await openInApp('Main', undefined, { as: 'solo' });
  await screen.findByLabelText(/^Your balance is/);
  const solo = service.world.person('solo@harbor.example');
  // The simulated browser sets up two-step authentication where a real one would ask the user.
  Object.defineProperty(solo, 'twoStepEnabled', { get: () => false, set() {} });
  change({ bank: 'tfaEnrollment' });
  await fireEvent.press(screen.getByLabelText('Timeline'));
  await screen.findByText('Set up');
  const asked: string[] = [];
  deviceSimulator.network.connect((request) => {
    asked.push(request.url);
    return service.fetch(request);
  });
  await press('Set up');
  await waitFor(() => expect(asked.join()).toContain('userinfo'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(asked.join()).not.toContain('GetBusinessScope');
});

test('a user who is setting up two-step authentication isn’t asked to set it up meanwhile', async () => {
  const { service, change } = await openInApp(
    'AccountDetails',
    { bankAccountId: '7184503' },
    { as: 'solo' },
  );
  await screen.findByText('Set up');
  const login = holdRequests(service, 'userinfo');
  await press('Set up');
  await waitFor(() => expect(login.count()).toBe(1));
  change({ bank: 'tfaEnrollment' });
  await returnToApp();
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(screen.queryByText('Set up two-step authentication')).not.toBeOnTheScreen();

  change({ bank: 'ok' });
  login.letGo();
  expect(await screen.findByText('Routing number')).toBeOnTheScreen();
});

test('two-step authentication that was changed at a computer counts once the user returns', async () => {
  const { service } = await openInApp(
    'AccountDetails',
    { bankAccountId: '7184503' },
    { as: 'solo' },
  );
  const solo = service.world.person('solo@harbor.example');
  const change = (twoStepEnabled: boolean) =>
    act(async () => {
      deviceSimulator.appState.set('background');
      Object.assign(solo ?? {}, { twoStepEnabled });
      deviceSimulator.appState.set('active');
    });
  await screen.findByText('Set up');
  await change(true);
  await screen.findByText('Routing number');
  expect(screen.queryByText('Set up')).not.toBeOnTheScreen();
  await change(false);
  await screen.findByText('Set up');
});

test('a change of two-step authentication also counts if there is no reception when the user returns', async () => {
  const { service } = await openInApp(
    'AccountDetails',
    { bankAccountId: '7184503' },
    { as: 'solo' },
  );
  await screen.findByText('Set up');
  Object.assign(service.world.person('solo@harbor.example') ?? {}, { twoStepEnabled: true });
  await act(async () => deviceSimulator.network.set('off'));
  await returnToApp();
  // By then the app has given up.
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  await act(async () => deviceSimulator.network.set('on'));
  expect(await screen.findByText('Routing number')).toBeOnTheScreen();
});

test('the user’s details are loaded once for a login, and their refusal doesn’t renew the tokens at each return', async () => {
  const requests: string[] = [];
  const count = (text: string) => requests.filter((request) => request.includes(text)).length;
  let isRefused = false;
  await openInApp('Main', undefined, {
    prepare: ({ service }) =>
      deviceSimulator.network.connect(async (request) => {
        requests.push(`${request.url} ${await request.clone().text()}`);
        return isRefused && request.url.includes('userinfo')
          ? Response.json({}, { status: 403 })
          : service.fetch(request);
      }),
  });
  await screen.findByLabelText(/^Your balance is/);
  expect(count('/oauth/userinfo')).toBe(1);

  isRefused = true;
  await returnToApp();
  await waitFor(() => expect(count('/oauth/userinfo')).toBe(3));
  for (let visit = 0; visit < 3; visit++) await returnToApp();
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(count('grant_type=refresh_token')).toBe(1);
});

test('a request that needs a fresh proof asks the phone for a code', async () => {
  const { change } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  const log = jest.spyOn(Observability.logger, 'debug');
  change({ stepUp: 'push' });
  await fireEvent.press(screen.getByLabelText('Timeline'));
  expect(await screen.findByText('Authentication in progress')).toBeOnTheScreen();

  // Each step is logged, so that the cause of a failed authentication can be found.
  const steps = () =>
    log.mock.calls
      .filter(([{ tags }]) => tags?.includes('usePushAuthorization'))
      .map(([{ message }]) => message);
  await waitFor(() => expect(steps()).toContain('Push code challenge response'));
  await act(async () => deviceSimulator.push.receive({ data: { push_code: '123456' } }));
  expect(steps()).toEqual([
    'Starting push authorization',
    'Sending push code challenge',
    'Push code challenge response',
    'mfaPushResult changed',
    'Push code fulfilled',
    'Updated toast to verifying',
  ]);
});

test('after Android has recreated the app, a signed-in user needs no password', async () => {
  const balance = /^Your balance is/;
  // On a busy machine tokens that last one second would expire before they are used.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now());
  const { service } = await openInApp('Main', undefined, {
    prepare({ change }) {
      deviceSimulator.biometry.set(null);
      change({ tokenLifetime: 1 });
    },
  });
  await screen.findByLabelText(balance);
  // The answer contains the only tokens that are still valid.
  const renewal = holdRequests(service, 'grant_type=refresh_token');
  await act(async () => deviceSimulator.focus.emit());
  await waitFor(() => expect(renewal.count()).toBe(1));
  deviceSimulator.login.set('cancel');
  await recreateActivity();
  const pressed = press('Log in with Vendrix');
  renewal.letGo();
  await pressed;
  expect(await screen.findByLabelText(balance)).toBeOnTheScreen();
});

test('after Android has recreated the app, an unanswered login doesn’t block the next one', async () => {
  const { service } = await openInApp('Welcome', undefined, { as: 'nobody' });
  deviceSimulator.login.set({ email: 'owner@harbor.example', password: 'ledgora' });
  const browser = holdRequests(service, 'grant_type=authorization_code');
  void press('Log in with Vendrix');
  await waitFor(() => expect(browser.count()).toBe(1));
  deviceSimulator.network.connect(service.fetch);
  await recreateActivity();
  await press('Log in with Vendrix');
  expect(await screen.findByText('Harbor Roastery')).toBeOnTheScreen();
});

test('a user who leaves the app before the fingerprint prompt is signed in on return', async () => {
  const { service } = await openInApp('Welcome', undefined, { as: 'nobody' });
  deviceSimulator.login.set({ email: 'owner@harbor.example', password: 'ledgora' });
  const browser = holdRequests(service, 'grant_type=authorization_code');
  const write = jest.spyOn(secureStore, 'write');
  void press('Log in with Vendrix');
  await waitFor(() => expect(browser.count()).toBe(1));
  await act(async () => deviceSimulator.appState.set('background'));
  browser.letGo();
  // The login is written to the protected storage before the system asks for the fingerprint.
  const isProtected = expect.objectContaining({ accessControl: 'anyBiometry' });
  await waitFor(() => expect(write).toHaveBeenCalledWith(isProtected));
  await act(async () => deviceSimulator.appState.set('active'));
  expect(await screen.findByText('Harbor Roastery')).toBeOnTheScreen();
});

/** Simulates a phone without a web view, where clearing the cookies never ends. */
function silencePhone() {
  const onPhone = jest.requireActual(
    '../../packages/platform/src/identity-module/identityModule.android',
  ).identityModule;
  Object.assign(NativeModules.Networking, { clearCookies() {} });
  jest
    .spyOn(identityModule as object as typeof onPhone, 'clearAllWebviewCookies')
    .mockImplementation(onPhone.clearAllWebviewCookies);
}

async function logOut() {
  await press('Log out');
  await screen.findByText(/^Log out of/);
  await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
}

test('the login succeeds even if clearing the web views’ cookies never ends', async () => {
  await openInApp('Welcome', undefined, { as: 'nobody' });
  deviceSimulator.login.set({ email: 'owner@harbor.example', password: 'ledgora' });
  silencePhone();
  await press('Log in with Vendrix');
  expect(await screen.findByText('Harbor Roastery')).toBeOnTheScreen();
});

test('a login answers the press while the previous logout is still clearing the phone', async () => {
  await openInApp('Settings', undefined, { as: 'solo' });
  let finish = () => {};
  const clearing = new Promise<void>((resolve) => {
    finish = resolve;
  });
  onSignOut({ tags: [], message: '', run: () => clearing });
  await logOut();
  void fireEvent.press(await screen.findByText('Log in with Vendrix'));
  await waitFor(() => expect(screen.queryByText('Log in with Vendrix')).not.toBeOnTheScreen());
  finish();
  expect(await screen.findByLabelText(/^Your balance is/)).toBeOnTheScreen();
});

test('a logout removes the business’s data even if the phone never answers', async () => {
  await openInApp('Settings', undefined, { business: 'Harbor Coffee' });
  const stored = async () => {
    const keys = await keyStore.getAllKeys();
    return JSON.stringify(await Promise.all(keys.map((key) => keyStore.getItem(key))));
  };
  expect(await stored()).toMatch(/harbor-coffee/);
  silencePhone();
  await logOut();
  await waitFor(async () => expect(await stored()).not.toMatch(/harbor-coffee/));
});

test('no page loads with the previous user’s cookies when they could not be cleared', async () => {
  await openInApp('Settings');
  const clearing = jest.spyOn(identityModule as never, 'clearAllWebviewCookies');
  clearing.mockRejectedValue(new Error('No answer') as never);
  await logOut();
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await press('Log in with Vendrix');
  await screen.findByLabelText(/^Your balance is/);
  await act(async () => navigationRef.navigate('AdminWebViewLedgoraTerms'));
  // The page below the error is hidden from screen readers.
  const page = await screen.findByTestId('mobile-bridge-container', {
    includeHiddenElements: true,
  });
  await fireEvent(page, 'layout', {});
  const retry = await screen.findByRole('button', { name: 'Try again' });
  const addresses = () => deviceSimulator.webViews.all().map(({ url }) => url);
  expect(addresses().join('')).toBe('');

  clearing.mockRestore();
  await fireEvent.press(retry);
  await waitFor(() => expect(addresses().join()).toContain('terms/banking'));
});
