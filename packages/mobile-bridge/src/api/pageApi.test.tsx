import { deviceSimulator } from '@ledgora/platform';
import { destroyAllWebViews } from '@ledgora/platform/web-view';
import { waitFor } from '@testing-library/react-native';
import { playApp, store } from '../flows/playedApp';
import { createDeeplinkHandler } from '../navigation/deeplinkHandlers';
import { connectToApp } from '../page/connectToApp';
import { retain } from '../rpc/retain';

type Api = Record<string, any>;

/** Opens a page that is connected to the app, like those of the admin. */
async function openPage(route?: string, prefetch?: (path: string) => unknown) {
  const app = await playApp(route);
  const api = await new Promise<Api>((resolve) =>
    connectToApp(
      {
        prefetch,
        register(api) {
          retain(api);
          resolve(api);
        },
      },
      {
        post: (text) => app.page.post(text),
        listen: (listener) => (app.page.onMessage = listener),
      },
    ),
  );
  const pathname = new URL(app.page.url).pathname;
  return { ...app, api, context: { pathname } };
}

beforeEach(() => {
  deviceSimulator.reset();
  destroyAllWebViews();
});
afterEach(() => jest.useRealTimers());

test('a page names its screen, blocks it, and opens a modal above it', async () => {
  const { api, context, screens, client } = await openPage('/orders');
  expect(api.version).toBe(3.3);
  expect(await api.setTitleBar({ title: 'Orders' }, context)).toBe(true);
  expect(screens()[0]?.title).toBe('Orders');
  // Only a text can be a title.
  await api.setTitleBar({ title: { text: 'Orders' } }, context);
  expect(screens()[0]?.title).toBe('');

  await api.setBlocking(true);
  expect(screens()[0]?.isBlocked).toBe(true);
  await api.setBlocking(false);
  client.state.webViewState.value = 'loading';
  await api.setBlocking(true);
  expect(screens()[0]?.isBlocked).toBe(false);
  client.state.webViewState.value = 'idle';

  const modal = { id: 'note', title: 'Note', open: true, visible: true, onAppear: async () => {} };
  void api.setModal(modal, { ...context, modalId: 'note' });
  await waitFor(() => expect(screens().at(-1)?.title).toBe('Note'));
  void api.setModal(null, { ...context, modalId: 'note' });
  await waitFor(() => expect(screens()).toHaveLength(1));
});

test('while another site leads to a page, a link that the user presses wins', async () => {
  const { api, client, page, sight } = await openPage('/home');
  jest.useFakeTimers({ advanceTimers: true });
  deviceSimulator.network.set('slow');
  page.follow('https://apps.ledgora.localhost/');
  await waitFor(() => expect(client.isLeaving()).toBe(true));
  const orders = { pathname: '/store/harbor/orders', search: '?tab=open', hash: '' };
  await api.interceptNavigation({ ...orders, historyAction: 'PUSH' });
  await jest.advanceTimersByTimeAsync(5000);
  expect(sight()).toEqual([2, '/orders?tab=open', true]);
});

test('a page that the user has left can’t open a modal', async () => {
  const { api, go, remove, screens, sight } = await openPage('/home');
  await go('/orders');
  const modal = { id: 'note', title: 'Note', open: true, visible: true };
  const left = remove();
  await api.setModal(modal, { pathname: '/store/harbor/orders', modalId: 'note' });
  await left;
  await waitFor(() => expect(sight()).toEqual([1, '/home', true]));
  void api.setModal(modal, { pathname: '/store/harbor/home', modalId: 'note' });
  await waitFor(() => expect(screens().at(-1)?.title).toBe('Note'));
});

test.each([
  [
    { httpStatus: 404, pathname: '/store/harbor/x' },
    'not-found',
    false,
    'http 404 at /store/harbor/x',
  ],
  [
    { httpStatus: 500, pathname: '/store/harbor/x' },
    'server-error',
    true,
    'http 500 at /store/harbor/x',
  ],
  [{ httpStatus: 599 }, undefined, true, 'http 599'],
  [{ httpStatus: 600 }, undefined, false, 'http 600'],
  [{}, undefined, true, 'http status unknown'],
])(
  'after the error %j the user can retry only if that may help',
  async (page, event, retryable, reason) => {
    const { api, client, types } = await openPage();
    await api.errorPageShown(page);
    expect(client.state.webViewState.value).toEqual({
      type: 'error',
      source: 'http',
      retryable,
      reason,
    });
    expect(types().filter((type) => type.startsWith('error'))).toEqual(
      event ? [`error-page-shown-${event}`] : [],
    );
  },
);

test('a page that loads without a request by the app gets its own screen', async () => {
  const { client, page, sight, screens } = await openPage();
  page.follow(`${store}/orders`);
  await waitFor(() => expect(sight()).toEqual([2, '/orders', true]));
  page.follow(`${store}/orders?page=2`);
  await waitFor(() => expect(page.url).toBe(`${store}/orders?page=2`));
  void client.loadUrlExtension(`${store}/products`);
  await waitFor(() => expect(page.url).toBe(`${store}/products`));
  expect(screens()).toHaveLength(2);
});

test('a page and the one that its server redirects to share a screen', async () => {
  const { page, sight } = await openPage();
  jest.spyOn(page, 'open').mockImplementationOnce(async (url) => {
    page.url = url;
    page.does({ type: 'started', url });
    page.does({ type: 'leaving', url: `${store}/products`, replaces: true });
    page.does({ type: 'ended', status: 200, title: '' });
  });
  page.follow(`${store}/moved`);
  await waitFor(() => expect(sight()).toEqual([2, '/products', true]));
});

test('the screen handles links first, then the app, and the current page stays', async () => {
  const { client, page, sight } = await openPage();
  const followed: string[] = [];
  const handler = (name: string, part: string) =>
    createDeeplinkHandler(
      ({ url }) => url.href.includes(part),
      ({ url }) => followed.push(`${name} ${url.href.replace(store, '')}`),
    );
  client.screenDeeplinkHandler.value = [handler('screen', '/cards')];
  client.globalDeeplinkHandler.value = [handler('app', '/store/harbor'), handler('app', 'mailto:')];
  page.follow(`${store}/cards`);
  await waitFor(() => expect(followed).toEqual(['screen /cards']));
  page.follow(`${store}/payouts`);
  await waitFor(() => expect(followed).toEqual(['screen /cards', 'app /payouts']));
  // After returning from a screen of the app, a press may come by keyboard.
  page.follow('mailto:ada@harbor.example');
  await waitFor(() => expect(followed.splice(2)).toEqual(['app mailto:ada@harbor.example']));
  page.follow(`${store}/home?again`);
  await waitFor(() => expect(page.url).toBe(`${store}/home?again`));
  expect(followed).toHaveLength(2);
  expect(sight()[0]).toBe(1);
});

test('new windows open in the app or outside it, but never run anything', async () => {
  const { page, types } = await openPage();
  const opened = () => deviceSimulator.links.opened.get();
  page.does({ type: 'newWindow', url: 'mailto:ada@harbor.example' });
  await waitFor(() => expect(opened()).toEqual(['mailto:ada@harbor.example']));
  for (const url of ['javascript:alert(1)', 'com.vendrix.ledgora://auth/callback?code=1'])
    page.does({ type: 'newWindow', url });
  await waitFor(() =>
    expect(types().filter((type) => type === 'new-window-error')).toHaveLength(2),
  );
  expect(opened()).toHaveLength(1);
  page.does({ type: 'newWindow', url: `${store}/orders` });
  await waitFor(() => expect(page.url).toBe(`${store}/orders`));

  // Links of an untrusted page open only in the browser, one for each press.
  page.follow('https://evil.localhost/');
  await waitFor(() => expect(page.url).toBe('https://evil.localhost/'));
  const help = 'https://help.ledgora.localhost/';
  for (const url of ['mailto:help@evil.localhost', help, `${help}again`])
    page.does({ type: 'newWindow', url });
  page.does({ type: 'pressed' });
  page.does({ type: 'newWindow', url: `${help}later` });
  await waitFor(() => expect(opened().slice(1)).toEqual([help, `${help}later`]));
});

test.each(['https://evil.localhost/', `${store}/home`])(
  '%s opens another app once, until the user presses again or returns',
  async (site) => {
    const { client, page } = await openPage();
    let opened = 0;
    client.globalDeeplinkHandler.value = [
      createDeeplinkHandler(
        ({ url }) => url.protocol === 'mailto:',
        () => opened++,
      ),
    ];
    page.follow(site);
    await waitFor(() => expect(page.url).toBe(site));
    jest.useFakeTimers();
    const askOften = async () => {
      for (const name of ['ada', 'ben', 'eve']) page.follow(`mailto:${name}@harbor.example`);
      await jest.advanceTimersByTimeAsync(2000);
    };
    await askOften();
    // The site may only have loaded this page to open the app again.
    page.follow(`${site}?again`);
    await askOften();
    expect(opened).toBe(1);
    page.does({ type: 'pressed' });
    await askOften();
    expect(opened).toBe(2);
    for (const state of ['background', 'active'] as const) deviceSimulator.appState.set(state);
    await askOften();
    expect(opened).toBe(2);
    await askOften();
    expect(opened).toBe(3);
  },
);

test('the app can make a page prefetch a path, and an update starts from the default values', async () => {
  const asked: string[] = [];
  const { client, api } = await openPage('/home', (path) => asked.push(path) > 0);
  expect(await client.prefetch('/admin/orders')).toBe(true);
  expect(await client.prefetch('/store/harbor/orders')).toBe(true);
  expect(asked).toEqual(['/orders', '/store/harbor/orders']);

  expect(await api.canPresent('Card', {})).toEqual({
    canSafelyPresent: false,
    canDangerouslyPresent: false,
  });
  await expect(api.camera.launch({})).rejects.toThrow('Camera launch handler not set');
  client.updateMobileBridgeAPI({ version: 4 });
  client.updateMobileBridgeAPI({ log: 'off' });
  expect(client.getMobileBridgeAPI()).toMatchObject({ version: 3.3, log: 'off' });
});
