import { getRedirectPathIfTfaChallenge } from '@ledgora/identity';
import { deviceSimulator } from '@ledgora/platform';
import { WebViewsProvider } from '@ledgora/platform/web-view';
import { act, render, waitFor } from '@testing-library/react-native';
import { MobileBridgeManager, type WebViewCacheSetup } from '../manager/MobileBridgeManager';
import type { MobileBridgeEvent } from '../types/events';
import { createSamePersonLogin } from './createSamePersonLogin';

const shopDomain = 'harbor.shops.ledgora.localhost';
const store = 'https://admin.ledgora.localhost/store/harbor';
const login = 'https://identity.ledgora.localhost/login?redirect=x';
const untrusted = 'https://evil.localhost/';
const waitingPage = `${store}/cached-web-view`;
const ada = { email: 'ada@harbor.example', userInfo: { sub: 'ada' } };
const ben = { email: 'ben@harbor.example', userInfo: { sub: 'ben' } };

const manager = new MobileBridgeManager('Ledgora/1', 0, false);

async function start(setup: WebViewCacheSetup) {
  await render(<WebViewsProvider />);
  const events: MobileBridgeEvent[] = [];
  const analytics = (event: MobileBridgeEvent) => events.push(event);
  const setUp = (setup: WebViewCacheSetup) =>
    manager.setupWebViewCache({
      shopDomain,
      isToravelWebViewEnabled: true,
      currentEmail: ada.email,
      clearAllWebviewCookies: async () => {},
      analytics,
      ...setup,
    });
  setUp(setup);
  const open = async () => {
    const count = deviceSimulator.webViews.all().length;
    const client = await act(async () => manager.getWebViewClient());
    const page = await waitFor(() => {
      const page = deviceSimulator.webViews.all()[count];
      if (!page?.url) throw new Error('The page is not there yet');
      return page;
    });
    return { client, page };
  };
  const types = () => events.map(({ type }) => type).filter((type) => type.startsWith('auth'));
  return { setUp, open, types };
}
const pass = (milliseconds: number) =>
  act(async () => void (await jest.advanceTimersByTimeAsync(milliseconds)));

beforeEach(() => {
  jest.useFakeTimers();
  deviceSimulator.reset();
  manager.reset();
});
afterEach(() => jest.useRealTimers());

test('one sign-in works for all web views, and each then shows its own page', async () => {
  let finish = () => {};
  const authenticateWebviews = jest.fn(() => new Promise<void>((resolve) => (finish = resolve)));
  const { open, types } = await start({ authenticateWebviews });
  const [first, second, third] = [await open(), await open(), await open()];
  second.client.state.initialAdminUrl.value = `${store}/orders`;

  first.page.follow(login);
  second.page.follow(login);
  await pass(10);
  finish();
  await pass(10);
  expect(authenticateWebviews).toHaveBeenCalledTimes(1);
  expect([first.page.url, second.page.url]).toEqual([waitingPage, `${store}/orders`]);
  expect(types()).toEqual(['auth-attempt', 'auth-success']);
  expect(first.client.isAuthenticating()).toBe(false);
  for (const { page } of [second, third]) {
    page.follow(`${store}/products`);
    await pass(10);
    expect(page.url).toBe(`${store}/products`);
  }
});

test('a failed sign-in is tried three times, and then not again for a while', async () => {
  const authenticateWebviews = jest.fn(async () => {
    throw new Error('No connection');
  });
  const { open } = await start({ authenticateWebviews });
  const { client, page } = await open();
  const loads: string[] = [];
  client.addLoadStartedListener(({ url }) => loads.push(url));
  const reason = (text: string) => ({
    type: 'error',
    retryable: true,
    reason: `toravel-admin-auth: ${text}`,
  });

  for (const pause of [1000, 2000]) {
    page.follow(login);
    await pass(pause - 10);
    expect(loads).toEqual([]);
    await pass(20);
    expect(loads.splice(0)).toEqual([waitingPage]);
  }
  page.follow(login);
  await pass(10);
  expect(client.state.webViewState.value).toEqual(reason('retries exhausted (No connection)'));
  page.follow(login);
  await pass(10);
  expect(client.state.webViewState.value).toEqual(reason('attempt throttle limit exceeded'));
  expect(authenticateWebviews).toHaveBeenCalledTimes(3);

  // A reload by the user retries at once.
  client.reload();
  page.follow(login);
  await pass(10);
  expect(authenticateWebviews).toHaveBeenCalledTimes(4);
  await pass(1010);
  expect(loads.splice(0)).toContain(waitingPage);
  await pass(60_000);
  authenticateWebviews.mockImplementation(() => new Promise(() => {}));
  page.follow(login);
  await pass(10);
  expect(authenticateWebviews).toHaveBeenCalledTimes(5);
  await pass(60_000);
  expect(loads).toEqual([]);
  await pass(1000);
  expect(loads).toEqual([waitingPage]);
});

test.each([waitingPage, 'https://admin.ledgora.localhost/banking/1/kivaro'])(
  'if the retry of %s finds the web views signed in, all of them continue',
  async (url) => {
    const { open } = await start({ authenticateWebviews: () => Promise.reject(new Error('Late')) });
    const { client, page } = await open();
    client.state.initialAdminUrl.value = url;
    page.follow(login);
    await pass(1000);
    await client.navigateToAdminPage(`${store}/orders`);
    await pass(100);
    expect(client.isAuthenticating()).toBe(false);
    expect(page.url).toBe(`${store}/orders`);
  },
);

test.each(['succeeds', 'fails'])(
  'a sign-in that %s after the user left its page doesn’t reload the next page',
  async (outcome) => {
    let end = () => {};
    const { open } = await start({
      authenticateWebviews: () =>
        new Promise<void>((resolve, reject) => {
          end = outcome === 'succeeds' ? resolve : () => reject(new Error('Late'));
        }),
    });
    const { client, page } = await open();
    page.follow(login);
    await pass(10);
    client.resetAuth();
    await client.navigateToAdminPage(`${store}/orders`);
    await pass(100);
    expect(page.url).toBe(`${store}/orders`);
    const load = jest.spyOn(page, 'open');
    end();
    await pass(5000);
    expect(load).not.toHaveBeenCalled();
  },
);

test('the next page doesn’t wait for a cancelled sign-in', async () => {
  const authenticateWebviews = jest.fn(() => new Promise<void>(() => {}));
  const { open } = await start({ authenticateWebviews });
  const { client, page } = await open();
  for (const count of [1, 2]) {
    page.follow(login);
    await pass(10);
    expect(authenticateWebviews).toHaveBeenCalledTimes(count);
    client.giveUpSignIn();
  }
});

test("a sign-in isn't shared with another user, and its late cookies are cleared", async () => {
  let finishFirst = () => {};
  const clearAllWebviewCookies = jest.fn(async () => {});
  const { setUp, open } = await start({
    authenticateWebviews: () => new Promise<void>((resolve) => (finishFirst = resolve)),
    clearAllWebviewCookies,
  });
  const former = await open();
  former.page.follow(login);
  await pass(10);

  await act(async () => manager.reset());
  const authenticateWebviews = jest.fn(async () => {});
  setUp({ authenticateWebviews, currentEmail: ben.email, clearAllWebviewCookies });
  const { client, page } = await open();
  page.follow(login);
  await pass(10);
  expect(authenticateWebviews).toHaveBeenCalledTimes(1);

  const loads: string[] = [];
  client.addLoadStartedListener(({ url }) => loads.push(url));
  finishFirst();
  await pass(10);
  expect(clearAllWebviewCookies).toHaveBeenCalledTimes(1);
  expect(loads).toEqual([waitingPage]);
});

test.each([
  ['/store/harbor/settings?tab=1', `${store}/settings?tab=1`],
  ['/cached-web-view', waitingPage],
  ['@evil.localhost/', `${new URL(store).origin}/@evil.localhost/`],
  ['//evil.localhost/', waitingPage],
  ['https://evil.localhost/', waitingPage],
])('after two-step authentication was set up for "%s", %s opens', async (redirect, url) => {
  const signIn = jest.fn(async () => ada);
  const { open } = await start({
    authenticateWebviews: async () => {},
    getRedirectPathIfTfaChallenge,
    login: signIn,
  });
  const { page } = await open();
  const challenge = new URL('/login?tfa_prompt=true', store);
  challenge.searchParams.set('redirect', redirect);
  page.follow(challenge.href);
  await pass(10);
  expect(page.url).toBe(url);
  expect(signIn).toHaveBeenCalledWith({
    signUpEnabled: false,
    tfaPrompt: true,
    emailLoginHint: ada.email,
  });
});

test('after leaving during the two-step setup, the user stays on the new page', async () => {
  let signIn = () => {};
  let finish = () => {};
  const { open } = await start({
    authenticateWebviews: () => new Promise<void>((resolve) => (finish = resolve)),
    getRedirectPathIfTfaChallenge,
    login: () => new Promise((resolve) => (signIn = () => resolve(ada))),
  });
  const { client, page } = await open();
  page.follow(`${new URL(store).origin}/login?tfa_prompt=true&redirect=/store/harbor/staff`);
  await pass(10);
  // An empty screen has to show that its page is loading.
  expect(client.state.webViewState.value).toBe('refreshing');
  signIn();
  await pass(10);
  await client.navigateToAdminPage(`${store}/orders`);
  await pass(10);
  finish();
  await pass(10);
  expect(page.url).toBe(`${store}/orders`);
});

const failed = expect.objectContaining({ type: 'error', retryable: true });
const challenge = `${new URL(store).origin}/login?tfa_prompt=true&redirect=/`;
test.each([
  ['is shown', challenge],
  ['is shown', login],
  ['is being left', challenge],
  ['is being left', login],
])(
  'while a page of another site %s, its request for %s causes no login and no error',
  async (situation, url) => {
    const authenticateWebviews = jest.fn(async () => {});
    const signIn = jest.fn(async () => ada);
    const { open } = await start({
      authenticateWebviews,
      getRedirectPathIfTfaChallenge,
      login: signIn,
    });
    const { client, page } = await open();
    for (const _visit of [1, 2, 3, 4]) {
      deviceSimulator.network.set('on');
      page.follow(untrusted);
      await pass(10);
      deviceSimulator.network.set('slow');
      if (situation === 'is being left') void client.loadPresentPage();
      for (let turn = 0; turn < 5 && page.url === untrusted; turn++) {
        page.follow(url);
        await pass(10);
      }
      await pass(5000);
      expect(authenticateWebviews).not.toHaveBeenCalled();
      expect(signIn).not.toHaveBeenCalled();
      expect(client.isAuthenticating()).toBe(false);
    }
    expect(client.state.webViewState.value).toBe(situation === 'is shown' ? 'idle' : 'loading');
  },
);

test.each(['the app', 'that site'])(
  'after another site, the two-step setup of a page that %s opens needs a press of the user',
  async (asker) => {
    const signIn = jest.fn(async () => ada);
    const { open } = await start({
      authenticateWebviews: async () => {},
      getRedirectPathIfTfaChallenge,
      login: signIn,
    });
    const { client, page } = await open();
    page.follow(untrusted);
    await pass(10);
    client.addLoadStartedListener(({ url }) => url === waitingPage && page.follow(challenge));
    if (asker === 'that site') page.follow(waitingPage);
    else {
      deviceSimulator.network.set('slow');
      void client.loadPresentPage();
      await pass(10);
      // A phone reports the server's redirect while the previous page is still shown.
      page.follow(challenge);
    }
    await pass(5000);
    expect(signIn).toHaveBeenCalledTimes(asker === 'that site' ? 0 : 1);
    if (asker === 'the app') return;
    expect(client.state.webViewState.value).toEqual(failed);
    client.reload();
    await pass(5000);
    expect(signIn).toHaveBeenCalledTimes(1);
  },
);

test.each([
  ['closes the login', 'idle', 'idle', () => Promise.reject(new Error('Closed'))],
  ['closes the login', 'loading', failed, () => Promise.reject(new Error('Closed'))],
  [
    'puts it off',
    'loading',
    failed,
    async () => ({ ...ada, userInfo: { sub: 'ada', tfaEnabled: false } }),
  ],
] as const)(
  'a page that requires two-step authentication, when the user %s while it is %s',
  async (_name, before, after, login) => {
    const { open } = await start({
      getRedirectPathIfTfaChallenge,
      login() {
        // There is no time limit for the setup, and a page that reports nothing then counts as loaded.
        client.state.webViewState.value = 'idle';
        return login();
      },
    });
    const { client, page } = await open();
    client.state.webViewState.value = before;
    page.follow(`${new URL(store).origin}/login?tfa_prompt=true&redirect=/store/harbor/staff`);
    await pass(10);
    expect(client.state.webViewState.value).toEqual(after);
    expect(page.url).toBe(waitingPage);
  },
);

test('without a page, a reload loads the top screen’s page', async () => {
  const { open } = await start({ authenticateWebviews: async () => {} });
  const { client, page } = await open();
  void client.loadUrl('about:blank');
  await pass(10);
  expect(page.url).toBe('about:blank');
  client.reload();
  await pass(10);
  expect(page.url).toBe(waitingPage);
});

test('a login for another account is logged out again', async () => {
  const logout = jest.fn(async () => {});
  const signIn = (answered: typeof ada) =>
    createSamePersonLogin({ getAccount: () => ada, login: async () => answered, logout })({
      signUpEnabled: false,
    });
  const renamed = { ...ada, email: 'ada@cove.example' };
  expect(await signIn(renamed)).toBe(renamed);
  expect(logout).not.toHaveBeenCalled();
  await expect(signIn({ ...ben, email: ada.email })).rejects.toThrow('Account mismatch');
  expect(logout).toHaveBeenCalledTimes(1);
});

test('only the bank-linking provider’s page opens the banks’ logins', async () => {
  const { open } = await start({ authenticateWebviews: async () => {} });
  const { client, page } = await open();
  const bank = 'https://bank.example/login?redirect_uri=https://cdn.plaid.ledgora.localhost/end';
  const opened = deviceSimulator.links.opened;
  for (const [site, links] of [
    ['https://evil.localhost/', []],
    ['https://cdn.plaid.ledgora.localhost/start', [bank]],
  ] as const) {
    await client.loadUrl(site);
    await pass(10);
    page.follow(bank);
    await pass(10);
    expect(opened.get()).toEqual(links);
  }
});

test('a bank’s login opens outside the app, and pages of the older admin open in the new one', async () => {
  const { open } = await start({
    authenticateWebviews: async () => {},
    urlResolver: async (url) => url.replace(`https://${shopDomain}/admin`, store),
  });
  const { page } = await open();
  const bank = 'https://bank.example/login?redirect_uri=https://cdn.plaid.ledgora.localhost/end';
  page.follow(bank);
  page.follow(bank.replace('https', 'market'));
  await pass(10);
  expect(deviceSimulator.links.opened.get()).toEqual([bank]);
  expect(page.url).toBe(waitingPage);
  page.follow(`https://${shopDomain}/admin/orders`);
  await pass(10);
  expect(page.url).toBe(`${store}/orders`);
});

test('a failed page of the older admin is retried three times', async () => {
  const root = `https://${shopDomain}/admin`;
  const { open, types } = await start({
    isToravelWebViewEnabled: false,
    generateLegacyPasswordlessToken: async () => 'once',
  });
  const { client, page } = await open();
  page.follow(`${root}/auth/login`);
  await pass(10);
  const returnTo = encodeURIComponent(`${root}/cached-web-view`);
  expect(page.url).toBe(`${root}/auth/login?login_token=once&return_to=${returnTo}`);
  page.follow(`${root}/home`);
  await pass(10);
  expect(types()).toEqual(['auth-legacy-attempt', 'auth-legacy-success']);

  for (const pause of [2000, 5000, 10_000]) {
    page.follow(root);
    await pass(pause - 10);
    expect(page.url).not.toContain('cached-web-view');
    await pass(20);
    expect(page.url).toBe(`${root}/cached-web-view`);
    page.follow(`${root}/home`);
    await pass(10);
    client.state.webViewState.value = 'idle';
  }
  page.follow(root);
  await pass(10);
  expect(client.state.webViewState.value).toMatchObject({
    reason: 'legacy-admin-auth: retry limit exceeded',
  });
});
