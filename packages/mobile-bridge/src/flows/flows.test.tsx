import { getRedirectPathIfTfaChallenge } from '@ledgora/identity';
import { deviceSimulator } from '@ledgora/platform';
import {
  destroyAllWebViews,
  MobileBridgeTransportableNativeModule,
  VendrixWebViewNativeModule,
} from '@ledgora/platform/web-view';
import { renderHook, waitFor } from '@testing-library/react-native';
import { usePageStates } from '../host/usePageStates';
import { playApp, store } from './playedApp';

type PlayedApp = Awaited<ReturnType<typeof playApp>>;

beforeEach(() => {
  deviceSimulator.reset();
  destroyAllWebViews();
});

/** Time limits don't include it. */
async function visitOtherApp() {
  deviceSimulator.appState.set('background');
  await jest.advanceTimersByTimeAsync(60_000);
  deviceSimulator.appState.set('active');
}

test('each page gets its own screen, and going back in the app takes the page back', async () => {
  const app = await playApp();
  expect(await app.go('/orders')).toBe(true);
  expect(app.sight()).toEqual([2, '/orders', true]);
  await app.go('/orders/5?tab=notes');
  expect(app.sight()).toEqual([3, '/orders/5?tab=notes', true]);

  await app.remove();
  await waitFor(() => expect(app.sight()).toEqual([2, '/orders', true]));
  await app.remove();
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  expect(app.client.state.webViewState.value).toBe('idle');
  expect(app.loads()).toBe(1);
});

test('the tabs of a page share its screen, and going back leaves all of them', async () => {
  const app = await playApp();
  await app.go('/orders');
  app.client.reload();
  await waitFor(() => expect(app.loads()).toBe(2));
  await app.go('/orders?tab=open');
  await app.go('/orders?tab=closed');
  expect(app.sight()).toEqual([2, '/orders?tab=closed', true]);
  expect(app.loads()).toBe(2);
  await app.remove();
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
});

test('after going back, presses don’t reach the page that was left', async () => {
  const app = await playApp();
  await app.go('/orders');
  await app.go('/orders/5');
  const { onTravel } = app.page;
  let arrive = () => {};
  app.page.onTravel = (url) => (arrive = () => onTravel?.(url));
  await app.remove();
  await waitFor(() => expect(app.page.url).toBe(`${store}/orders`));
  await app.go('/home');
  expect(app.screens()).toHaveLength(2);
  arrive();
  await waitFor(() => expect(app.client.state.webViewState.value).toBe('idle'));
  expect(app.sight()).toEqual([2, '/orders', true]);
  expect(await app.go('/orders/5')).toBe(true);
});

test('while the page goes back slowly, the one that was left doesn’t count as it', async () => {
  const { client, go, page, remove, screens } = await playApp();
  const { webViewState } = client.state;
  await go('/orders');
  // The address changes at once, but the page only when it has been fetched.
  page.onTravel = () => {};
  page.evaluate = (script) => (script.includes('__navBridge') ? 'there' : null);
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  try {
    await remove();
    await jest.advanceTimersByTimeAsync(9000);
    const removeSnapshot = jest.spyOn(MobileBridgeTransportableNativeModule, 'removeSnapshot');
    await visitOtherApp();
    await jest.advanceTimersByTimeAsync(4000);
    expect(webViewState.value).toBe('popping');
    // It hides the page that was left.
    expect(removeSnapshot).not.toHaveBeenCalledWith(screens()[0]?.tag);
    await jest.advanceTimersByTimeAsync(2000);
    expect(webViewState.value).toMatchObject({ type: 'error', retryable: true });
    client.flowManager.onPageLoad({ pathname: '/store/harbor/home', search: '', hash: '' });
    expect(webViewState.value).toBe('idle');
  } finally {
    jest.useRealTimers();
  }
});

test('when two screens close at once, the page goes back by two', async () => {
  const app = await playApp();
  await app.go('/orders');
  await app.go('/orders/5');
  const pictures = jest
    .spyOn(MobileBridgeTransportableNativeModule, 'takeSnapshot')
    .mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 30)));
  await app.remove(2);
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  expect(app.travels()).toBe(1);
  pictures.mockRestore();
  expect(app.client.state.webViewState.value).toBe('idle');
});

test('a link to a page further down closes the screens above it', async () => {
  const app = await playApp();
  await app.go('/orders');
  await app.go('/orders/5');
  expect(await app.go('/home?from=order')).toBe(false);
  await waitFor(() => expect(app.sight()).toEqual([1, '/home?from=order', true]));
  expect(app.loads()).toBe(1);
});

test('the page is notified when the user closes a modal', async () => {
  const app = await playApp();
  const { flowManager, state } = app.client;
  const modal = {
    id: 'note',
    open: true,
    title: 'Note',
    onAppear: jest.fn(),
    onDisappear: jest.fn(),
  };
  const pathname = '/store/harbor/home';
  // A page reports its modal on each render.
  const [first, second] = [0, 1].map(() => flowManager.presentFlow({ pathname, modal }));
  await Promise.all([first, second]);
  expect(app.sight()).toEqual([2, '/home', true]);
  expect(app.screens().at(-1)).toMatchObject({ title: 'Note', left: { action: 'close' } });
  expect(modal.onAppear).toHaveBeenCalledTimes(1);
  await waitFor(() => expect(state.webViewState.value).toBe('idle'));

  await app.remove();
  await waitFor(() => expect(modal.onDisappear).toHaveBeenCalledTimes(1));
  expect(app.sight()).toEqual([1, '/home', true]);
  expect(app.types()).toContain('dismiss-from-native');
});

test('a modal with several pages goes back one by one, and the app or the page can close all of it', async () => {
  const app = await playApp();
  const { flowManager } = app.client;
  const pathname = '/store/harbor/home';
  const modal = { id: 'setup', open: true, onDisappear: jest.fn() };
  const onDisappear = jest.fn();
  const openPages = async () => {
    await flowManager.presentFlow({ pathname, modal });
    for (const page of [1, 2])
      await flowManager.pushFlow({
        pathname: `${page}`,
        modalNavigation: { page, navigation: 'PUSH', onAppear: jest.fn(), onDisappear },
      });
    expect(app.sight()).toEqual([4, '/home', true]);
  };

  await openPages();
  app.client.transitionToIdle();
  await app.remove();
  await waitFor(() => expect(onDisappear.mock.calls).toEqual([[1]]));
  await flowManager.popFromWeb(1);
  await waitFor(() => expect(app.sight()).toEqual([3, '/home', true]));
  await waitFor(() => expect(app.client.state.webViewState.value).toBe('idle'));
  await flowManager.dismissFromWeb(pathname, 'setup');
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  await waitFor(() => expect(modal.onDisappear).toHaveBeenCalledTimes(1));

  await openPages();
  await app.remove(3);
  await waitFor(() => expect(modal.onDisappear).toHaveBeenCalledTimes(2));
  expect(app.sight()).toEqual([1, '/home', true]);
});

test('the page takes its modal back to the first page', async () => {
  const app = await playApp();
  const { flowManager } = app.client;
  await flowManager.presentFlow({ pathname: '/store/harbor/home', modal: { id: 'a', open: true } });
  for (const page of [1, 2])
    await flowManager.pushFlow({
      pathname: `${page}`,
      modalNavigation: { page, navigation: 'PUSH', onAppear: jest.fn(), onDisappear: jest.fn() },
    });
  await flowManager.popFromWeb(0);
  await waitFor(() => expect(app.sight()).toEqual([2, '/home', true]));
  expect(app.client.state.webViewState.value).toBe('idle');
});

test.each([1, 3])(
  'if the user presses Back while a page closes its modal of %i, only that closes',
  async (pages) => {
    const app = await playApp();
    await app.go('/orders');
    const { flowManager } = app.client;
    const pathname = '/store/harbor/orders';
    await flowManager.presentFlow({ pathname, modal: { id: 'a', open: true } });
    for (let page = 1; page < pages; page++)
      await flowManager.pushFlow({
        pathname: `${page}`,
        modalNavigation: { page, navigation: 'PUSH', onAppear: jest.fn(), onDisappear: jest.fn() },
      });
    await Promise.all([flowManager.dismissFromWeb(pathname, 'a'), app.remove()]);
    await waitFor(() => expect(app.sight()).toEqual([2, '/orders', true]));
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(app.sight()).toEqual([2, '/orders', true]);
  },
);

test('a link in a modal closes it first, but a mail address doesn’t', async () => {
  const app = await playApp();
  await app.go('/orders');
  await app.client.flowManager.presentFlow({
    pathname: '/store/harbor/orders',
    modal: { id: 'a', open: true, routable: false },
  });
  const openMail = jest.fn(() => true);
  app.client.globalDeeplinkHandler.value = [openMail];
  app.page.follow('mailto:ada@harbor.example');
  await waitFor(() => expect(openMail).toHaveBeenCalled());
  expect(app.sight()).toEqual([3, '/orders', true]);
  app.client.globalDeeplinkHandler.value = [];

  expect(await app.go('/products')).toBe(false);
  await waitFor(() => expect(app.sight()).toEqual([3, '/products', true]));
});

test('a page’s links work after its modal with a URL of its own has closed', async () => {
  const app = await playApp();
  const { flowManager } = app.client;
  await app.go('/orders');
  const { pathname } = new URL(`${store}/orders`);
  await flowManager.presentFlow({ pathname, modal: { id: 'a', open: true, routable: true } });
  await flowManager.dismissFromWeb(pathname, 'a');
  await waitFor(() => expect(app.sight()).toEqual([2, '/orders', true]));
  expect(await app.go('/orders/5')).toBe(true);
  expect(app.sight()).toEqual([3, '/orders/5', true]);
});

test.each([
  [
    'the user',
    async ({ arrive, remove, sight }: PlayedApp) => {
      await remove();
      await waitFor(() => expect(sight()).toEqual([1, '/home', true]));
      arrive('/home');
    },
  ],
  [
    'its page',
    async ({ arrive, client }: PlayedApp) => {
      const closed = client.flowManager.dismissFromWeb('/store/harbor/home', 'a');
      arrive('/home');
      await closed;
    },
  ],
])(
  'a link on the first page opens above it, also after %s has closed a modal with a URL of its own',
  async (_who, close) => {
    const app = await playApp();
    await app.go('/home?edit');
    await app.client.flowManager.presentFlow({
      pathname: '/store/harbor/home',
      modal: { id: 'a', open: true, routable: true },
    });
    await close(app);
    await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
    expect(await app.go('/orders')).toBe(true);
    expect(app.sight()).toEqual([2, '/orders', true]);
  },
);

test('leaving a form by any link asks about unsaved changes; a page that replaces itself doesn’t', async () => {
  const app = await playApp();
  await app.go('/products');
  const { screenManager } = app.client.flowManager;
  const edit = () =>
    screenManager.setContextualSaveBar({
      pathname: '/store/harbor/products',
      contextualSaveBar: { saveAction: { onAction: jest.fn() } },
    });
  edit();
  expect(app.screens().at(-1)).toMatchObject({
    left: { action: 'cancel' },
    right: { __type: 'save' },
  });
  app.phone.answersAlert = 'keep';
  expect(await app.go('/orders')).toBe(false);
  expect(await app.go('/home')).toBe(false);
  expect(app.sight()).toEqual([2, '/products', true]);
  expect(app.phone.alerts).toBe(2);

  app.phone.answersAlert = 'discard';
  expect(await app.go('/home')).toBe(false);
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  expect(app.phone.alerts).toBe(3);

  screenManager.setDirty({ pathname: '/store/harbor/home', dirty: true });
  expect(await app.go('/start', 'REPLACE')).toBe(true);
  expect(app.phone.alerts).toBe(3);
});

test.each([`${store}/orders?tab=open`, `${store}/home?tab=open`])(
  'after a sign-in, the link to %s opens as requested',
  async (url) => {
    const { client, page } = await playApp('/home');
    const { pathname, search, hash } = new URL(url);
    await client.flowManager.interceptNavigation({ pathname, search, hash, historyAction: 'PUSH' });
    await client.loadPresentPage();
    await waitFor(() => expect(page.url).toBe(url));
  },
);

test('a link opens after the sign-in that its server requires, even before any page has loaded', async () => {
  const { client, go, page, remove, sight } = await playApp();
  const signIn = jest.fn(async () => {});
  client.initializeAuthExtension(signIn);
  await go('/orders');
  const url = 'https://identity.ledgora.localhost/login?redirect=x';
  jest
    .spyOn(page, 'open')
    .mockImplementationOnce(async () => page.does({ type: 'leaving', url, replaces: true }));
  page.follow(`${store}/orders/5`);
  await waitFor(() => expect(sight()).toEqual([3, '/orders/5', true]));
  expect(signIn).toHaveBeenCalledTimes(1);
  await remove();
  await waitFor(() => expect(sight()).toEqual([2, '/orders', true]));
});

test('pulling down a page that waits for a sign-in doesn’t begin that anew', async () => {
  const { client, go, page, sight } = await playApp();
  let finish = () => {};
  const signIn = jest.fn(() => new Promise<void>((resolve) => (finish = resolve)));
  client.initializeAuthExtension(signIn);
  await go('/products');
  const url = 'https://identity.ledgora.localhost/login?redirect=x';
  const open = jest
    .spyOn(page, 'open')
    .mockImplementation(async () => page.does({ type: 'leaving', url, replaces: true }));
  page.follow(`${store}/orders`);
  await waitFor(() => expect(signIn).toHaveBeenCalled());
  client.reload();
  await waitFor(() => expect(open).toHaveBeenCalledTimes(2));
  open.mockRestore();
  finish();
  await waitFor(() => expect(sight()).toEqual([3, '/orders', true]));
  expect(signIn).toHaveBeenCalledTimes(1);
});

test('after a sign-in under a modal, which has no URL, the page below it opens', async () => {
  const { client, go, page, sight } = await playApp();
  await go('/orders?tab=open');
  const pathname = '/store/harbor/orders';
  await client.flowManager.presentFlow({ pathname, modal: { id: 'a', open: true } });
  const load = jest.spyOn(page, 'open');
  await client.loadPresentPage();
  await waitFor(() => expect(sight()).toEqual([2, '/orders?tab=open', true]));
  expect(load).toHaveBeenCalledTimes(1);
});

test('a page that navigated away by itself returns to what its screen shows', async () => {
  const app = await playApp();
  await app.go('/orders');
  app.client.state.webViewState.value = 'loading';
  await app.remove();
  // The page was still loading, so its history hasn't changed.
  app.arrive('/orders');
  expect(app.client.state.webViewState.value).toBe('popping');
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  expect(app.client.state.webViewState.value).toBe('idle');
});

test('a page of another site is reloaded, and an error is shown if the own page doesn’t return after it', async () => {
  const { client, page, scripts } = await playApp();
  const { webViewState } = client.state;
  scripts.areBroken = true;
  const site = 'https://evil.localhost/';
  deviceSimulator.network.set('off');
  page.follow(site);
  await waitFor(() => expect(webViewState.value).toMatchObject({ type: 'error', retryable: true }));
  deviceSimulator.network.set('on');
  // In the second round the page is already shown.
  for (const _turn of [1, 2]) {
    client.reload();
    expect(webViewState.value).toBe('refreshing');
    await waitFor(() => expect(webViewState.value).toBe('idle'));
    expect(page.url).toBe(site);
  }

  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  try {
    const { open } = page;
    jest.spyOn(page, 'open').mockImplementation(async (url, request) => {
      // The server of our own page doesn't respond.
      if (request.html !== undefined) await open.call(page, url, request);
    });
    client.flowManager.otherSite.value?.comeBack?.();
    await jest.advanceTimersByTimeAsync(11_000);
    expect(page.url).toBe('about:blank');
    expect(webViewState.value).toMatchObject({ type: 'error', retryable: true });
  } finally {
    jest.useRealTimers();
  }
});

// An untrusted page could choose where the app store's server redirects, such as to the login.
test.each([
  ['page', undefined],
  ['untrusted', 'https://evil.localhost/'],
])('retrying a site keeps the origin of the request: the %s', async (asker, site) => {
  const { client, page } = await playApp();
  if (site) {
    page.follow(site);
    await waitFor(() => expect(client.pageUrl()).toBe(site));
  }
  deviceSimulator.network.set('off');
  const store = 'https://apps.ledgora.localhost/';
  page.follow(store);
  await waitFor(() => expect(client.state.webViewState.value).toMatchObject({ type: 'error' }));
  deviceSimulator.network.set('on');
  const askers: string[] = [];
  client.addRequestInterceptor(({ from }, next) => {
    askers.push(from);
    return next();
  });
  client.reload();
  await waitFor(() => expect(client.pageUrl()).toBe(store));
  expect(askers).toEqual([asker]);
});

test('retrying a site that opens outside of the app shows the error again', async () => {
  const { client, page } = await playApp();
  const { webViewState } = client.state;
  deviceSimulator.network.set('off');
  page.follow('https://evil.localhost/');
  await waitFor(() => expect(webViewState.value).toMatchObject({ type: 'error' }));
  const failure = webViewState.value;
  client.insertRequestInterceptor(() => false);
  client.reload();
  expect(webViewState.value).toBe('refreshing');
  await waitFor(() => expect(webViewState.value).toBe(failure));
});

test('another site that our server redirects to shows as soon as it starts to load', async () => {
  const { client, page, scripts } = await playApp();
  scripts.areBroken = true;
  const site = 'https://apps.ledgora.localhost/';
  deviceSimulator.network.connect(async ({ url }) =>
    url.includes('/staff')
      ? new Response(null, { status: 302, headers: { location: site } })
      : new Response(),
  );
  void client.loadUrlExtension(`${store}/staff`);
  await waitFor(() => expect(client.pageUrl()).toBe(site));
  expect(client.state.webViewState.value).toBe('idle');
  expect(page.url).toBe(site);
});

test('a link that redirects to another site, and from there to a page of ours, opens one screen', async () => {
  const { client, page, sight } = await playApp();
  const site = 'https://evil.localhost/';
  const { open } = page;
  jest.spyOn(page, 'open').mockImplementation(async (url, request) => {
    // On a phone, a redirect by the server starts no page.
    if (url.endsWith('/staff')) page.follow(site);
    else await open.call(page, url, request);
  });
  client.addLoadStartedListener(({ url }) => url === site && page.follow(`${store}/orders`));
  page.follow(`${store}/staff`);
  await waitFor(() => expect(page.url).toBe(`${store}/orders`));
  expect(sight()).toEqual([2, '/orders', true]);
});

type App = Awaited<ReturnType<typeof playApp>>;
const signInBy = (client: App['client'], login: () => Promise<never>) =>
  client.initializeAuthExtension(
    async () => {},
    getRedirectPathIfTfaChallenge,
    login,
    async () => {},
    'ada@harbor.example',
  );

test('after cancelling the two-step setup of a missing page, the user can retry any number of times', async () => {
  const { client, page } = await playApp();
  const { webViewState } = client.state;
  const login = jest.fn(() => Promise.reject(new Error('Not now')));
  signInBy(client, login);
  // On a phone, a redirect by the server starts no page.
  const url = `${new URL(store).origin}/login?tfa_prompt=true&redirect=/store/harbor/staff`;
  jest.spyOn(page, 'open').mockImplementation(async () => page.follow(url));
  webViewState.value = 'loading';
  client.flowManager.giveUp();
  for (const turn of [1, 2, 3]) {
    client.reload();
    await waitFor(() => expect(login).toHaveBeenCalledTimes(turn));
    await waitFor(() =>
      expect(webViewState.value).toMatchObject({ reason: expect.stringMatching(/two-step/) }),
    );
  }
});

test('a site that is too slow can be retried again and again, and appears once it starts to load', async () => {
  const { client, page } = await playApp();
  const { webViewState } = client.state;
  const isMissed = () => expect(webViewState.value).toMatchObject({ type: 'error' });
  deviceSimulator.network.set('off');
  page.follow('https://evil.localhost/');
  await waitFor(isMissed);
  deviceSimulator.network.set('on');

  let begin = () => {};
  jest.spyOn(page, 'open').mockImplementation(async (url, { id }) => {
    begin = () => page.does({ type: 'started', url, id });
  });
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  try {
    for (const _turn of [1, 2]) {
      client.reload();
      await jest.advanceTimersByTimeAsync(11_000);
      isMissed();
    }
    begin();
    expect(webViewState.value).toBe('idle');
    expect(client.pageUrl()).toBe('https://evil.localhost/');
  } finally {
    jest.useRealTimers();
  }
});

test('after going back from a site that failed, a reload loads the screen’s own page', async () => {
  const { client, loads, page } = await playApp();
  deviceSimulator.network.set('off');
  page.follow('https://evil.localhost/');
  await waitFor(() => expect(client.state.webViewState.value).toMatchObject({ type: 'error' }));
  deviceSimulator.network.set('on');
  client.goBack();
  await waitFor(() => expect(loads()).toBe(2));
  client.reload();
  await waitFor(() => expect(loads()).toBe(3));
  expect(page.url).toBe(`${store}/home`);
});

test.each([
  ['goes back to', { type: 'travel', steps: -2 }, [2, '/orders', true]],
  [
    'leads to',
    { type: 'leaving', url: `${store}/bench#note`, replaces: false },
    [3, '/bench#note', true],
  ],
] as const)(
  'a page of ours that another site %s is shown in its own screen',
  async (_way, action, sight) => {
    const app = await playApp();
    await app.go('/orders');
    const site = 'https://evil.localhost/';
    app.page.follow(site);
    await waitFor(() => expect(app.client.pageUrl()).toBe(site));
    app.page.does(action);
    await waitFor(() => expect(app.sight()).toEqual(sight));
  },
);

test.each([
  ['the page below', '/orders', false, 2],
  ['it, if it has an address', '/orders/5', true, 3],
])(
  'from another site that a modal links to, the user can go back to %s',
  async (_place, path, routable, screens) => {
    const { arrive, client, go, page, sight } = await playApp();
    const { flowManager, state } = client;
    await go('/orders');
    state.webViewState.value = 'loading';
    await flowManager.presentFlow({
      pathname: new URL(store + path).pathname,
      modal: { id: 'a', open: true, routable },
    });
    arrive(path);
    await waitFor(() => expect(state.webViewState.value).toBe('idle'));
    const site = 'https://evil.localhost/';
    page.follow(site);
    await waitFor(() => expect(page.url).toBe(site));
    flowManager.otherSite.value?.comeBack?.();
    await waitFor(() => expect(sight()).toEqual([screens, path, true]));
  },
);

test('a page that requires a two-step setup has no time limit until that has ended', async () => {
  const { client, page, scripts } = await playApp();
  const { webViewState } = client.state;
  let finish = (_answer: object) => {};
  const login = jest.fn(() => new Promise<never>((resolve) => (finish = resolve as typeof finish)));
  signInBy(client, login);
  scripts.areBroken = true;
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  try {
    const url = `${new URL(store).origin}/login?tfa_prompt=true&redirect=/store/harbor/staff`;
    client.addLoadStartedListener(() => page.does({ type: 'leaving', url, replaces: true }));
    page.follow(`${store}/staff`);
    await waitFor(() => expect(login).toHaveBeenCalled());
    await jest.advanceTimersByTimeAsync(12_000);
    expect(webViewState.value).toBe('refreshing');
    jest.spyOn(page, 'open').mockImplementation(async () => {});
    finish({ userInfo: { email: 'ada@harbor.example', tfaEnabled: true } });
    await jest.advanceTimersByTimeAsync(6000);
    expect(webViewState.value).toBe('refreshing');
    await jest.advanceTimersByTimeAsync(5000);
    expect(webViewState.value).toMatchObject({ type: 'error', retryable: true });
  } finally {
    jest.useRealTimers();
  }
});

test('going back while another site is loading cancels it', async () => {
  const { client, go, page, remove, sight } = await playApp();
  await go('/orders');
  jest.useFakeTimers({ advanceTimers: true });
  try {
    deviceSimulator.network.set('slow');
    page.follow('https://evil.localhost/');
    await waitFor(() => expect(client.isLoading()).toBe(true));
    await remove();
    await jest.advanceTimersByTimeAsync(900);
    // Its links can't be pressed yet: the page is reloading behind a snapshot.
    expect(await go('/people')).toBe(false);
    await jest.advanceTimersByTimeAsync(5000);
    expect(sight()).toEqual([1, '/home', true]);
  } finally {
    jest.useRealTimers();
  }
});

test('while a page opens from another site, the user can already go back', async () => {
  const { client, page, screens } = await playApp();
  const site = 'https://evil.localhost/';
  const comeBack = () => client.flowManager.otherSite.value?.comeBack;
  page.follow(site);
  await waitFor(() => expect(comeBack()).toBeDefined());
  // The site's page doesn't react, and ours loads slowly.
  jest.spyOn(page, 'tell').mockImplementation(() => {});
  jest.spyOn(page, 'open').mockImplementation(async () => {});
  page.follow(`${store}/orders`);
  await waitFor(() => expect(screens()).toHaveLength(2));
  expect(page.url).toBe(site);
  expect(comeBack()).toBeUndefined();
});

test('after closing a screen that another site was opening, the user can still go back from the site', async () => {
  const { client, page, phone, screens, remove } = await playApp();
  const comeBack = () => client.flowManager.otherSite.value?.comeBack;
  page.follow('https://evil.localhost/');
  await waitFor(() => expect(comeBack()).toBeDefined());
  phone.isSlow = true;
  page.follow(`${store}/orders`);
  await waitFor(() => expect(screens()).toHaveLength(2));
  expect(comeBack()).toBeUndefined();
  await remove();
  await waitFor(() => expect(comeBack()).toBeDefined());
});

test('a screen that opens too late closes itself, and the next page gets one again', async () => {
  const app = await playApp();
  jest.useFakeTimers({ advanceTimers: true });
  try {
    app.phone.isSlow = true;
    const going = app.go('/orders');
    await waitFor(() => expect(app.screens()).toHaveLength(2));
    const [, late] = app.screens();
    await jest.advanceTimersByTimeAsync(5000);
    expect(await going).toBe(false);
    if (late) await app.layOut(late);
    await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  } finally {
    jest.useRealTimers();
  }
  app.phone.isSlow = false;
  await app.go('/orders');
  expect(app.sight()).toEqual([2, '/orders', true]);
});

test('closing a screen while it opens closes nothing else', async () => {
  const app = await playApp();
  await app.go('/orders');
  app.phone.isSlow = true;
  const going = app.go('/orders/5');
  await waitFor(() => expect(app.screens()).toHaveLength(3));
  await app.remove();
  await going;
  await waitFor(() => expect(app.sight()).toEqual([2, '/orders', true]));
});

test('after the client has been destroyed, closing a screen doesn’t wait or ask about unsaved changes', async () => {
  const app = await playApp();
  await app.go('/orders');
  app.client.flowManager.screenManager.setDirty({ pathname: '/store/harbor/orders', dirty: true });
  app.client.destroy();
  expect(await app.client.flowManager.handleUnsavedChanges()).toBe(false);
  await app.remove();
  expect(app.phone.alerts).toBe(0);
  expect(app.screens()).toHaveLength(1);
});

test('going back while a page or a modal is opening keeps the previous page alive', async () => {
  const app = await playApp();
  const pictures = jest
    .spyOn(MobileBridgeTransportableNativeModule, 'takeSnapshot')
    .mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 30)));
  const pathname = '/store/harbor/orders';
  const modal = { id: 'a', open: true, onDisappear: jest.fn() };
  for (const press of [
    () => app.go('/orders/5'),
    () => app.client.flowManager.presentFlow({ pathname, modal }),
  ]) {
    await app.go('/orders');
    const going = press();
    await app.remove();
    await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
    await going;
    await waitFor(() => expect(app.client.state.webViewState.value).toBe('idle'));
  }
  expect(modal.onDisappear).toHaveBeenCalledTimes(1);
  expect(app.loads()).toBe(1);

  // The first screen releases the web view, which then waits for the next screen.
  const { flowManager, state } = app.client;
  const going = app.go('/orders');
  flowManager.screenManager.mobileBridgeStack?.clear();
  expect(await going).toBe(false);
  expect(state.webViewState.value).toBe('loading');
  pictures.mockRestore();
});

test('a screen closes if the first one does while the web view moves to it', async () => {
  const app = await playApp();
  const { flowManager } = app.client;
  const { transport } = VendrixWebViewNativeModule;
  const moves = jest.spyOn(VendrixWebViewNativeModule, 'transport');
  moves.mockImplementationOnce(async (...move) => {
    await transport(...move);
    flowManager.screenManager.mobileBridgeStack?.clear();
  });
  expect(await app.go('/orders')).toBe(false);
  await waitFor(() => expect(app.screens()).toHaveLength(1));
  moves.mockRestore();
});

test('when the user presses two links at once, the first one opens', async () => {
  const app = await playApp();
  await app.go('/orders');
  await app.go('/orders/5');
  app.phone.isSlow = true;
  const first = app.go('/products');
  await waitFor(() => expect(app.screens()).toHaveLength(4));
  expect(await app.go('/orders')).toBe(false);
  const opened = app.screens()[3];
  if (opened) await app.layOut(opened);
  expect(await first).toBe(true);
  expect(app.sight()).toEqual([4, '/products', true]);
});

test('leaving cancels a page that is loading, and pressing its link twice opens it once', async () => {
  const app = await playApp();
  const { flowManager, state } = app.client;
  const isBack = async () => {
    await app.remove();
    await waitFor(() => expect(state.webViewState.value).toBe('idle'));
    expect(app.sight()).toEqual([2, '/orders?tab=open', true]);
  };
  const pathname = '/store/harbor/orders/5';
  const press = () =>
    flowManager.interceptNavigation({ pathname, search: '', hash: '', historyAction: 'PUSH' });
  await app.go('/orders?tab=open');

  expect(await press()).toBe(true);
  await app.go('/orders/5');
  await isBack();
  expect(app.types()).not.toContain('navigation-replaced');

  expect(await press()).toBe(true);
  await isBack();
  await waitFor(() => expect(app.types()).toContain('navigation-replaced'));
});

test('after going back further than a link’s target, the user stays there', async () => {
  const app = await playApp();
  await app.go('/orders');
  await app.go('/orders/5');
  await app.go('/orders?from=order');
  await app.remove();
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(app.sight()).toEqual([1, '/home', true]);
});

test('if the web view can’t be moved, the new screen shows an error, and the previous page stays', async () => {
  const app = await playApp();
  const { state, flowManager } = app.client;
  const transport = jest.spyOn(VendrixWebViewNativeModule, 'transport');
  const modal = { id: 'a', open: true, onAppear: jest.fn(), onDisappear: jest.fn() };
  for (const press of [
    () => flowManager.presentFlow({ pathname: '/store/harbor/home', modal }),
    () => app.go('/orders'),
  ]) {
    transport.mockRejectedValueOnce(new Error('No room'));
    const going = press();
    await waitFor(() => expect(state.webViewState.value).toBe('errorTransporting'));
    expect(app.screens()).toHaveLength(2);
    await app.remove();
    await going;
    expect(state.webViewState.value).toBe('idle');
    expect(app.sight()).toEqual([1, '/home', true]);
  }
  expect(modal.onAppear).not.toHaveBeenCalled();
  expect(modal.onDisappear).toHaveBeenCalledTimes(1);
  expect(app.events).toContainEqual(
    expect.objectContaining({
      type: 'error-transporting',
      payload: expect.objectContaining({ errorOrigin: 'present-flow' }),
    }),
  );
  transport.mockRestore();
});

test('the loading time of a page is reported once, with the previous page', async () => {
  const app = await playApp();
  await app.go('/orders/5');
  app.arrive('/orders/5?tab=notes');
  const reports = app.events.filter(({ type }) => type === 'page-interactive');
  expect(reports).toMatchObject([
    { payload: { canonical_target: '/home', originUrl: undefined } },
    { payload: { canonical_target: '/orders/:id', canonical_origin: '/home' } },
  ]);
  for (const { distribution } of reports) expect(distribution).toBeLessThan(5000);
});

test('the user can retry or leave a page that can’t be loaded', async () => {
  const app = await playApp();
  const { client } = app;
  const { webViewState } = client.state;
  await app.go('/orders');
  deviceSimulator.network.set('off');
  client.reload();
  await waitFor(() => expect(webViewState.value).toMatchObject({ type: 'error', retryable: true }));
  deviceSimulator.network.set('on');
  client.reload();
  await waitFor(() => expect(webViewState.value).toBe('idle'));

  deviceSimulator.network.set('off');
  client.reload();
  await waitFor(() => expect(webViewState.value).toMatchObject({ type: 'error' }));
  await app.remove();
  await waitFor(() => expect(webViewState.value).toMatchObject({ type: 'error' }));
  deviceSimulator.network.set('on');
  client.reload();
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  await waitFor(() => expect(webViewState.value).toBe('idle'));
});

test('the user can leave a page whose scripts fail', async () => {
  const app = await playApp();
  const { webViewState } = app.client.state;
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  try {
    app.scripts.areBroken = true;
    app.page.follow(`${store}/orders`);
    await waitFor(() => expect(app.loads()).toBe(2));
    await jest.advanceTimersByTimeAsync(4000);
    expect(webViewState.value).toBe('loading');
    await jest.advanceTimersByTimeAsync(2000);
    expect(webViewState.value).toBe('idle');

    app.page.follow(`${store}/orders/5`);
    await waitFor(() => expect(app.loads()).toBe(3));
    // The user goes back before the page counts as loaded.
    await app.remove();
    await jest.advanceTimersByTimeAsync(6000);
    await waitFor(() => expect(app.sight()).toEqual([2, '/orders', true]));
    await jest.advanceTimersByTimeAsync(6000);
    expect(webViewState.value).toBe('idle');
  } finally {
    jest.useRealTimers();
  }
});

test('a failed page can be reloaded again and again, also without any response', async () => {
  const { client, page, types } = await playApp();
  const { webViewState } = client.state;
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  try {
    jest.spyOn(page, 'open').mockImplementation(async () => {});
    webViewState.value = { type: 'error', retryable: true, reason: 'http 500', source: 'http' };
    for (const _turn of [1, 2]) {
      client.reload();
      expect(['loading', 'refreshing']).toContain(webViewState.value);
      await jest.advanceTimersByTimeAsync(11_000);
      expect(webViewState.value).toMatchObject({ type: 'error', retryable: true });
    }
    expect(types().filter((type) => type === 'webview-reloaded')).toHaveLength(2);
  } finally {
    jest.useRealTimers();
  }
});

test.each([
  ['a file', ['/orders/list.csv']],
  ['an export of the page itself', ['/orders?format=csv']],
  ['an export that is stored elsewhere', ['/exports/5', 'https://files.localhost/5?key=a1']],
  ['a file, while the page reloads,', ['/orders/list.csv']],
])('a link to %s keeps the user on the page, and the next link works', async (what, path) => {
  const { client, go, page, sight } = await playApp();
  await go('/orders');
  const open = jest.spyOn(page, 'open').mockImplementation(async () => {});
  if (what.includes('reloads')) {
    client.reload();
    await waitFor(() => expect(open).toHaveBeenCalled());
    open.mockClear();
  }
  const urls = path.map((url) => (url.startsWith('/') ? store + url : url));
  for (const [i, url] of urls.entries()) {
    page.does({ type: 'leaving', url, replaces: i > 0 });
    await waitFor(() => expect(open).toHaveBeenCalledTimes(i + 1));
  }
  open.mockRestore();
  const url = urls.at(-1) ?? '';
  page.does({ type: 'download', url, mimeType: 'text/csv', cameForPage: true });
  await waitFor(() => expect(sight()).toEqual([2, '/orders', true]));
  await waitFor(() => expect(client.state.webViewState.value).toBe('idle'));
  expect(client.isLoading()).toBe(false);
  page.follow(`${store}/orders/5`);
  await waitFor(() => expect(sight()).toEqual([3, '/orders/5', true]));
});

test('a page still asks about its unsaved changes after a link on it has led to a file', async () => {
  const { client, page, phone, sight } = await playApp();
  const { pathname } = new URL(`${store}/home`);
  client.flowManager.screenManager.setDirty({ pathname, dirty: true });
  const url = `${store}/sales.csv`;
  const { evaluate } = page;
  async function getFile() {
    page.evaluate = evaluate;
    const open = jest.spyOn(page, 'open').mockImplementation(async () => {});
    page.does({ type: 'leaving', url, replaces: false });
    await waitFor(() => expect(open).toHaveBeenCalled());
    open.mockRestore();
    page.evaluate = () => 'there';
    page.does({ type: 'download', url, mimeType: 'text/csv', cameForPage: true });
    await waitFor(() => expect(client.state.webViewState.value).toBe('idle'));
    expect(sight()).toEqual([1, '/home', true]);
  }
  await getFile();
  expect(phone.alerts).toBe(1);
  await client.flowManager.handleUnsavedChanges();
  expect(phone.alerts).toBe(2);

  // Once they are saved, another file doesn't bring the question back.
  client.flowManager.screenManager.setDirty({ pathname, dirty: true });
  await getFile();
  client.flowManager.screenManager.setDirty({ pathname, dirty: false });
  phone.alerts = 0;
  await getFile();
  await client.flowManager.handleUnsavedChanges();
  expect(phone.alerts).toBe(0);
});

test('an export of the page below keeps the modal open that links to it', async () => {
  const { client, go, page, sight } = await playApp();
  await go('/orders');
  const { pathname } = new URL(`${store}/orders`);
  await client.flowManager.presentFlow({
    pathname,
    modal: { id: 'a', open: true, routable: true },
  });
  await waitFor(() => expect(client.state.webViewState.value).toBe('idle'));
  const open = jest.spyOn(page, 'open').mockImplementation(async () => {});
  const url = `${store}/orders?format=csv`;
  page.does({ type: 'leaving', url, replaces: false });
  await waitFor(() => expect(open).toHaveBeenCalled());
  open.mockRestore();
  page.does({ type: 'download', url, mimeType: 'text/csv', cameForPage: true });
  await waitFor(() => expect(client.isLoading()).toBe(false));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(sight()).toEqual([3, '/orders', true]);
});

test('going back after an export of the page itself leads to the page before, without the file', async () => {
  const { client, go, page, remove, sight } = await playApp();
  await go('/orders?status=open');
  const { pathname } = new URL(`${store}/orders`);
  const url = `${store}/orders?format=csv`;
  // The page's router asks about each of its links, and loads this one from the server.
  const navigation = { pathname, search: '?format=csv', hash: '', historyAction: 'PUSH' };
  expect(await client.flowManager.interceptNavigation(navigation)).toBe(true);
  const open = jest.spyOn(page, 'open').mockImplementation(async () => {});
  page.does({ type: 'leaving', url, replaces: false });
  await waitFor(() => expect(open).toHaveBeenCalledTimes(1));
  open.mockRestore();
  page.does({ type: 'download', url, mimeType: 'text/csv', cameForPage: true });
  await waitFor(() => expect(client.isLoading()).toBe(false));
  expect(client.presentUrl.value?.()).toBe(`${store}/orders?status=open`);
  await go('/orders/5');
  await remove();
  await waitFor(() => expect(sight()).toEqual([2, '/orders?status=open', true]));
  await remove();
  await waitFor(() => expect(sight()).toEqual([1, '/home', true]));
  await waitFor(() => expect(client.state.webViewState.value).toBe('idle'));
});

test('after the phone has ended the page’s process, going back still leads to the page before', async () => {
  const { go, loads, page, remove, sight } = await playApp();
  await go('/orders');
  page.endProcess();
  await waitFor(() => expect(loads()).toBe(2));
  expect(sight()).toEqual([2, '/orders', true]);
  // It doesn't wait in vain for the page to go back.
  const plan = globalThis.setTimeout;
  const wait = jest.spyOn(globalThis, 'setTimeout');
  wait.mockImplementation((run, ms) => plan(run, ms === 5000 ? 100_000 : ms));
  await remove();
  await waitFor(() => expect(sight()).toEqual([1, '/home', true]));
  wait.mockRestore();
});

test('after a file that required a sign-in, going back leads to the page before', async () => {
  const { client, go, page, remove, scripts, sight } = await playApp();
  await go('/orders');
  const url = `${store}/exports/5`;
  const { open } = page;
  const answers = ['a page that leads to the login', 'the file', 'the file once more'];
  jest.spyOn(page, 'open').mockImplementation(async (address, request) => {
    scripts.areBroken = address.endsWith('/exports/5');
    if (!scripts.areBroken) return open.call(page, address, request);
    if (answers.shift()?.startsWith('the file'))
      return page.does({ type: 'download', url, mimeType: 'text/csv', cameForPage: true });
    page.does({ type: 'started', url, id: request.id });
    void client.loadPresentPage();
  });
  page.follow(url);
  await waitFor(() => expect(answers).toHaveLength(1));
  await waitFor(() => expect(sight()).toEqual([2, '/orders', true]));
  await waitFor(() => expect(client.state.webViewState.value).toBe('idle'));
  await remove();
  await waitFor(() => expect(sight()).toEqual([1, '/home', true]));
  expect(answers).toHaveLength(1);
});

test("an untrusted page can't report a file in place of the next page", async () => {
  const { client, page, screens } = await playApp();
  const site = 'https://evil.localhost/';
  page.follow(site);
  await waitFor(() => expect(client.pageUrl()).toBe(site));
  const url = `${store}/orders`;
  const open = jest.spyOn(page, 'open').mockImplementation(async () => {});
  page.follow(url);
  await waitFor(() => expect(open).toHaveBeenCalled());
  page.does({ type: 'download', url, cameForPage: true });
  expect(client.isLoading()).toBe(true);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(screens()).toHaveLength(2);
});

test('the user can retry or leave a page that is too slow, and it may still open late', async () => {
  const app = await playApp();
  const { client } = app;
  const { webViewState } = client.state;
  const missing = { type: 'error', retryable: true };
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  /** The page's router starts to navigate and never finishes. */
  async function setOutFor(pathname: string, search = '') {
    const navigation = { pathname: `/store/harbor${pathname}`, search, hash: '' };
    await client.flowManager.interceptNavigation({ ...navigation, historyAction: 'PUSH' });
    await jest.advanceTimersByTimeAsync(9000);
    expect(webViewState.value).toBe('loading');
    await jest.advanceTimersByTimeAsync(2000);
    expect(webViewState.value).toMatchObject(missing);
  }
  try {
    await setOutFor('/orders', '?status=open');
    client.reload();
    // The user has pressed twice.
    client.reload();
    await waitFor(() => expect(app.sight()).toEqual([2, '/orders?status=open', true]));
    await waitFor(() => expect(webViewState.value).toBe('idle'));

    await setOutFor('/orders/5');
    await app.remove();
    await jest.advanceTimersByTimeAsync(1000);
    await waitFor(() => expect(app.sight()).toEqual([2, '/orders?status=open', true]));
    await waitFor(() => expect(webViewState.value).toBe('idle'));
    // The page wasn't reloaded.
    expect(app.loads()).toBe(2);

    await setOutFor('/orders/6');
    app.arrive('/orders/6');
    expect(webViewState.value).toBe('idle');
    await jest.advanceTimersByTimeAsync(11_000);
    expect(webViewState.value).toBe('idle');

    // The previous page doesn't respond, like one that redirects to a sign-in.
    app.scripts.areBroken = true;
    client.reload();
    await waitFor(() => expect(app.loads()).toBe(3));
    jest.spyOn(app.page, 'open').mockImplementation(async () => {});
    await client.loadUrlExtension(`${store}/orders/6`);
    await jest.advanceTimersByTimeAsync(11_000);
    expect(webViewState.value).toMatchObject(missing);
  } finally {
    jest.useRealTimers();
  }
});

test('a page that loads while the user is in another app gets its time after the return', async () => {
  const { client } = await playApp();
  const { webViewState } = client.state;
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  try {
    const orders = { pathname: '/store/harbor/orders', search: '', hash: '' };
    await client.flowManager.interceptNavigation({ ...orders, historyAction: 'PUSH' });
    const { result: cover } = await renderHook(() =>
      usePageStates(client, {
        modal: false,
        pullToRefreshEnabled: false,
        disableLoaderTimeout: false,
        disableInitialLoader: false,
      }),
    );
    await jest.advanceTimersByTimeAsync(3000);
    await visitOtherApp();
    await jest.advanceTimersByTimeAsync(4000);
    expect(cover.current.isLoading).toBe(true);
    await jest.advanceTimersByTimeAsync(5000);
    expect(webViewState.value).toBe('loading');
    await jest.advanceTimersByTimeAsync(2000);
    expect(webViewState.value).toMatchObject({ type: 'error', retryable: true });
  } finally {
    jest.useRealTimers();
  }
});

test('a sign-in without a response shows an error after ten seconds, and doesn’t delay the next one', async () => {
  const app = await playApp();
  const { client } = app;
  const { webViewState } = client.state;
  const clearCookies = jest.fn(async () => {});
  let isHanging = true;
  const signIn = jest.fn(() => (isHanging ? new Promise(() => {}) : Promise.resolve()));
  client.initializeAuthExtension(signIn, undefined, undefined, clearCookies, 'ada@harbor.example');
  await app.go('/orders');
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['queueMicrotask', 'setImmediate'] });
  try {
    app.page.follow('https://identity.ledgora.localhost/login?redirect=x');
    await jest.advanceTimersByTimeAsync(9000);
    expect(webViewState.value).toBe('idle');
    await jest.advanceTimersByTimeAsync(2000);
    expect(webViewState.value).toMatchObject({ type: 'error', retryable: true });

    isHanging = false;
    client.reload();
    app.page.follow('https://identity.ledgora.localhost/login?redirect=x');
    await waitFor(() => expect(signIn).toHaveBeenCalledTimes(2));
    // Without this, the identity service would let the second sign-in join the first.
    expect(clearCookies).toHaveBeenCalledTimes(1);
    await waitFor(() => expect(webViewState.value).toBe('idle'));
    expect(app.sight()).toEqual([2, '/orders', true]);
    expect(client.isAuthenticating()).toBe(false);
  } finally {
    jest.useRealTimers();
  }
});

test.each(['on', 'off'] as const)(
  'after a page has reloaded, with the network %s, its unsaved changes are forgotten',
  async (network) => {
    const app = await playApp();
    const { client } = app;
    client.flowManager.screenManager.setContextualSaveBar({
      pathname: '/store/harbor/home',
      contextualSaveBar: { saveAction: { onAction: jest.fn() } },
    });
    expect(app.screens()[0]).toMatchObject({ right: { __type: 'save' } });
    deviceSimulator.network.set(network);
    client.reload();
    await waitFor(() => expect(app.screens()[0]).toMatchObject({ left: { action: undefined } }));
    expect(app.screens()[0]?.right).not.toMatchObject({ __type: 'save' });
    expect(await client.flowManager.handleUnsavedChanges()).toBe(false);
    expect(app.phone.alerts).toBe(0);
  },
);

test.each([
  ['another page', ({ go }: Awaited<ReturnType<typeof playApp>>) => go('/orders')],
  [
    'a failed load',
    async ({ client, page }: Awaited<ReturnType<typeof playApp>>) => {
      deviceSimulator.network.set('off');
      page.does({ type: 'leaving', url: `${store}/orders`, replaces: false });
      await waitFor(() => expect(client.state.webViewState.value).toMatchObject({ type: 'error' }));
    },
  ],
])('changes that were discarded for %s can’t be saved after the way back', async (_what, leave) => {
  const app = await playApp();
  app.client.flowManager.screenManager.setContextualSaveBar({
    pathname: '/store/harbor/home',
    contextualSaveBar: { saveAction: { onAction: jest.fn() } },
  });
  await leave(app);
  expect(app.phone.alerts).toBe(1);
  deviceSimulator.network.set('on');
  await app.remove();
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  const [first] = app.screens();
  expect(first).toMatchObject({ left: { action: undefined } });
  expect(first?.right).not.toMatchObject({ __type: 'save' });
});
