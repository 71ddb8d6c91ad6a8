import { getRedirectPathIfTfaChallenge } from '@ledgora/identity';
import { deviceSimulator } from '@ledgora/platform';
import { destroyAllWebViews, WebViewsProvider } from '@ledgora/platform/web-view';
import { act, render, waitFor } from '@testing-library/react-native';
import type { MobileBridgeEvent } from '../types/events';
import type { MobileBridgeHost } from '../types/host';
import { MobileBridgeManager } from './MobileBridgeManager';

const shopDomain = 'harbor.shops.ledgora.localhost';
const store = 'https://admin.ledgora.localhost/store/harbor';
const shop = { shopDomain, locale: 'de', isToravelWebViewEnabled: true };

const pageAt = (part: string) => waitFor(() => deviceSimulator.webViews.page(part));
const countPages = (part: string) => deviceSimulator.webViews.all(part).length;

async function start(...options: [cacheSize?: number, canAutoPopulate?: boolean]) {
  await render(<WebViewsProvider />);
  const manager = new MobileBridgeManager('Ledgora/1', ...options);
  const events: MobileBridgeEvent[] = [];
  const setUp = (more = {}) =>
    act(async () =>
      manager.setupWebViewCache({ ...shop, analytics: (event) => events.push(event), ...more }),
    );
  const take = () => act(async () => manager.getWebViewClient());
  const types = () => events.map(({ type }) => type).filter((type) => type.startsWith('cache-'));
  return { manager, setUp, take, types };
}

beforeEach(() => {
  deviceSimulator.reset();
  destroyAllWebViews();
});

test('a view is loaded in advance, and is reused afterwards', async () => {
  const { manager, setUp, take, types } = await start();
  await setUp();
  await pageAt(`${store}/cached-web-view`);

  const first = await take();
  const second = await take();
  expect(second.id).not.toBe(first.id);
  expect(manager.getWebViewClientById(first.id)).toBe(first);
  const host = { isFirstModalScreen: () => false } as MobileBridgeHost;
  first.flowManager.initializeMobileBridgeStack(1, '/store/harbor/orders', host, {});
  first.loadUrl(`${store}/orders`);
  await pageAt('/orders');

  await act(async () => manager.releaseWebViewClient(first));
  await waitFor(() => expect(countPages('/orders')).toBe(0));
  // A sign-in meanwhile returns to the initial page, not to the last user's.
  await act(() => first.loadPresentPage());
  expect(countPages('/orders')).toBe(0);
  expect((await take()).id).toBe(first.id);
  expect(types()).toEqual(['cache-hit', 'cache-miss', 'cache-hit']);
});

test('a user who pulls down a page that is slow to load gets that page, not the one loaded in advance', async () => {
  const { setUp, take } = await start();
  await setUp();
  const page = await pageAt('/cached-web-view');
  const client = await take();
  const host = { isFirstModalScreen: () => false } as MobileBridgeHost;
  client.flowManager.initializeMobileBridgeStack(1, '/store/harbor/orders', host, {});
  // The server doesn't respond.
  const { open } = page;
  page.open = async () => {};
  await act(() => client.loadPresentPage());
  page.open = open;
  client.reload();
  expect(client.state.webViewState.value).toBe('refreshing');
  await pageAt('/orders');
});

test('a view isn’t reused for another shop or user', async () => {
  const { manager, setUp, take } = await start(3, false);
  await setUp();
  const [used, left] = [await take(), await take()];
  await act(async () => manager.releaseWebViewClient(left));
  await setUp({ shopDomain: 'cove.shops.ledgora.localhost' });
  await act(async () => manager.releaseWebViewClient(used));

  await waitFor(() => expect(countPages('/store/harbor')).toBe(0));
  const next = await take();
  expect([used.id, left.id]).not.toContain(next.id);
  await pageAt('/store/cove/cached-web-view');
  expect(next.state.shopDomain.value).toBe('cove.shops.ledgora.localhost');
});

test('a protected view is neither dropped on a memory warning nor reused', async () => {
  const { manager, setUp, take, types } = await start();
  await setUp();
  const assistant = await take();
  await act(async () => {
    manager.releaseWebViewClient(assistant);
    manager.addProtectedId(assistant.id);
    manager.releaseWebViewClient(assistant);
    manager.populateCache();
  });
  await waitFor(() => expect(countPages('/cached-web-view')).toBe(2));
  await act(async () => deviceSimulator.memoryWarning.emit());
  expect(countPages('/cached-web-view')).toBe(1);
  expect((await take()).id).not.toBe(assistant.id);
  expect(manager.getWebViewClientById(assistant.id)).toBe(assistant);
  expect(types()).toEqual(['cache-hit', 'cache-memory-warning', 'cache-miss']);
});

test('unused views are dropped in the background, and one is created again soon after the return', async () => {
  jest.useFakeTimers();
  const { setUp, types } = await start();
  await setUp();
  await pageAt('/cached-web-view');
  await act(async () => deviceSimulator.appState.set('background'));
  expect(countPages('')).toBe(0);
  await act(async () => deviceSimulator.appState.set('active'));
  // The first screen asks for its own data meanwhile.
  await act(() => jest.advanceTimersByTimeAsync(1900));
  expect(countPages('')).toBe(0);
  await act(() => jest.advanceTimersByTimeAsync(200));
  await pageAt('/cached-web-view');
  expect(types()).toEqual([]);
  jest.useRealTimers();
});

test('a page that requires two-step authentication opens the login only for a screen', async () => {
  const { setUp, take } = await start();
  const login = jest.fn(() => new Promise<never>(() => {}));
  await setUp({
    currentEmail: 'ada@harbor.example',
    clearAllWebviewCookies: async () => {},
    getRedirectPathIfTfaChallenge,
    login,
  });
  const page = await pageAt('/cached-web-view');
  const challenge = async () => {
    page.follow('https://admin.ledgora.localhost/login?tfa_prompt=true&redirect=/store/harbor');
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  };
  await challenge();
  expect(login).not.toHaveBeenCalled();
  // The screen begins with its loader, not with an error.
  expect((await take()).state.webViewState.value).toBe('loading');
  await challenge();
  expect(login).toHaveBeenCalledTimes(1);
});

test('a reset removes all pages, and web views that are still in use stop working', async () => {
  const { manager, setUp, take, types } = await start();
  await setUp();
  const client = await take();
  await pageAt('/cached-web-view');
  await act(async () => manager.reset());
  expect(countPages('')).toBe(0);
  expect(manager.getWebViewClientById(client.id)).toBeUndefined();
  client.loadUrl(`${store}/orders`);
  await expect(client.evaluateJavaScript('1')).rejects.toThrow('The web view has gone.');
  expect(client.analytics.value).toBeUndefined();
  expect(types()).toEqual(['cache-hit']);
});

test('the user agent has only the suffix of the current settings', async () => {
  const { manager, setUp } = await start(0);
  await setUp({ userAgentSuffix: 'Internal' });
  expect(manager.userAgent).toBe('Ledgora/1 MobileBridge Internal');
  await setUp();
  expect(manager.userAgent).toBe('Ledgora/1 MobileBridge');
});

test('an extension of a web view’s API replaces the previous functions, and can still call them', async () => {
  const { manager, setUp, take } = await start();
  await setUp();
  const loaded: string[] = [];
  manager.setCustomExtensions([
    {
      extend: ({ loadUrl }) => ({
        loadUrl(url: string) {
          loaded.push(url);
          loadUrl(`${url}?from=app`);
        },
      }),
    },
  ]);
  (await take()).loadUrl(`${store}/orders`);
  await pageAt('/orders?from=app');
  expect(loaded).toEqual([`${store}/orders`]);
});
