import { deviceSimulator } from '@ledgora/platform';
import { destroyAllWebViews, WebViewsProvider } from '@ledgora/platform/web-view';
import { act, render, waitFor } from '@testing-library/react-native';
import { createMobileBridgeWebView } from '../manager/createMobileBridgeWebView';
import { connectToApp } from '../page/connectToApp';
import { createMobileBridgeAPI } from '../rpc/createMobileBridgeAPI';
import type { RequestInterceptor } from '../types/client';
import type { MobileBridgeEvent } from '../types/events';

const admin = 'https://admin.ledgora.localhost/store/harbor';
const shopDomain = 'harbor.shops.ledgora.localhost';

async function open(url?: string) {
  await render(<WebViewsProvider />);
  const client = createMobileBridgeWebView(
    () => 'Ledgora',
    () => false,
  );
  client.initializeForAdmin({ shopDomain });
  const page = await waitFor(() => deviceSimulator.webViews.page());
  const show = async (url: string) => {
    client.loadUrl(url);
    await waitFor(() => expect(page.url).toBe(url));
  };
  if (url) await show(url);
  return { client, page, show };
}
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));

beforeEach(() => {
  deviceSimulator.reset();
  destroyAllWebViews();
});

test('only pages of the admin can exchange messages with the app', async () => {
  const { client, page, show } = await open();
  const heard: string[] = [];
  client.setMessageListener((text) => heard.push(text));
  const said: string[] = [];
  page.onMessage = (text) => said.push(text);

  for (const url of [`${admin}/orders`, 'https://evil.localhost/', `https://${shopDomain}/`]) {
    await show(url);
    page.post(url);
    page.post('framed', { from: 'https://evil.localhost' });
    page.post('framed twin', { from: new URL(admin).origin });
    client.postMessage(`to ${url}`);
    await settle();
  }
  expect(heard).toEqual([`${admin}/orders`]);
  expect(said).toEqual([`to ${admin}/orders`]);
});

test('once the admin has its own host, messages of the shop’s domain are ignored', async () => {
  const { client, page } = await open(`https://${shopDomain}/admin/orders`);
  const heard: string[] = [];
  client.setMessageListener((text) => heard.push(text));
  page.post('older admin');
  client.initializeForAdmin({ shopDomain, isToravelWebViewEnabled: true });
  page.post('storefront');
  expect(heard).toEqual(['older admin']);
});

test('interceptors run in order until one of them decides', async () => {
  const { client, page } = await open(`${admin}/orders`);
  const asked: string[] = [];
  const passing =
    (name: string): RequestInterceptor =>
    ({ url }, next) => {
      asked.push(`${name} ${url.slice(admin.length)}`);
      return next();
    };
  client.addRequestInterceptor(passing('second'), 'second');
  client.addRequestInterceptor(({ url }, next) => (url.endsWith('/closed') ? false : next()));
  client.addRequestInterceptor(({ url }, next) => url.endsWith('/open') || next());
  client.addRequestInterceptor(passing('last'));
  client.insertRequestInterceptor(passing('first'));
  client.addLoadRequestInterceptor(passing('load'));
  const after = async (act: () => void) => {
    asked.length = 0;
    act();
    await settle();
    return [page.url.slice(admin.length), ...asked];
  };

  expect(await after(() => page.follow(`${admin}/closed`))).toEqual([
    '/orders',
    'first /closed',
    'second /closed',
  ]);
  expect(await after(() => page.follow(`${admin}/open`))).toEqual([
    '/open',
    'first /open',
    'second /open',
  ]);
  client.removeRequestInterceptor('second');
  expect(await after(() => client.loadWithInterceptors({ url: `${admin}/home` }))).toEqual([
    '/home',
    'load /home',
    'first /home',
    'last /home',
  ]);
  expect(await after(() => client.loadUrl(`${admin}/closed`))).toEqual(['/closed', 'load /closed']);
});

test('a load that waits for an interceptor is replaced by a later one', async () => {
  const { client, page } = await open();
  let agree = (_may: boolean) => {};
  client.addLoadRequestInterceptor(({ url }, next) =>
    url.endsWith('/slow') ? new Promise((resolve) => (agree = resolve)) : next(),
  );
  const slow = client.loadUrl(`${admin}/slow`);
  expect(await client.loadUrl(`${admin}/fast`)).toBe(true);
  agree(true);
  expect(await slow).toBe(false);
  await settle();
  expect(page.url).toBe(`${admin}/fast`);
});

test('each page gets the API when it is ready, and pending calls end when it has gone', async () => {
  const { client, page, show } = await open(`${admin}/orders`);
  const events: MobileBridgeEvent[] = [];
  client.analytics.peek()?.addEventListener((event) => events.push(event));
  const plain: string[] = [];
  const onReady = jest.fn();
  const bridge = createMobileBridgeAPI(
    { ...client, onMessage: (text) => plain.push(text) },
    { version: 3.3, greet: (name: string) => `Hello ${name}` },
    onReady,
  );
  const connect = (prefetch?: () => unknown) =>
    new Promise<{ version: number; greet(name: string): Promise<string> }>((register) =>
      connectToApp(
        { register, prefetch },
        { post: (text) => page.post(text), listen: (listener) => (page.onMessage = listener) },
      ),
    );

  const { version, greet } = await connect(() => new Promise(() => {}));
  expect(version).toBe(3.3);
  expect(await greet('Ada')).toBe('Hello Ada');
  page.post('{"operation":"done"}');
  expect(plain).toEqual(['{"operation":"done"}']);

  const prefetch = bridge.call('prefetch', '/orders').catch((error) => error.message);
  await show(`${admin}/home`);
  expect(await prefetch).toBe('The other side has gone.');
  await connect(() => true);
  expect(await bridge.call('prefetch', '/orders')).toBe(true);
  expect(onReady).toHaveBeenCalledTimes(2);

  await connect(() => new Promise(() => {}));
  const lost = bridge.call('prefetch', '/orders');
  deviceSimulator.network.set('off');
  client.reload();
  await expect(lost).rejects.toThrow('The other side has gone.');
  expect(events.filter(({ type }) => type.startsWith('error'))).toEqual([]);
});

test('reports contain the type of a page, but none of its data', async () => {
  const { client } = await open();
  const events: unknown[] = [];
  const analytics = client.analytics.peek();
  analytics?.addEventListener((event) => events.push(['first', event]));
  const remove = analytics?.addEventListener((event) => events.push(['second', event]));
  analytics?.trackEvent({
    type: 'navigation-complete',
    distribution: 40,
    payload: { url: `${admin}/orders/5?q=Ada#note`, originUrl: `${admin}?token=1` },
  });
  remove?.();
  analytics?.trackEvent({
    type: 'prefetch-success',
    payload: { pathname: '/store/harbor/orders/5?q=Ada' },
  });
  analytics?.trackEvent({
    type: 'external-link-handled',
    payload: { url: 'mailto:ada@harbor.example' },
  });
  const url = `${admin}/orders/5`;
  expect(events).toEqual([
    [
      'second',
      {
        type: 'navigation-complete',
        distribution: 40,
        payload: {
          url,
          originUrl: admin,
          canonical_target: '/orders/:id',
          canonical_origin: '/home',
        },
      },
    ],
    [
      'first',
      {
        type: 'prefetch-success',
        distribution: 1,
        payload: { pathname: '/store/harbor/orders/5', canonical_target: '/orders/:id' },
      },
    ],
    [
      'first',
      {
        type: 'external-link-handled',
        distribution: 1,
        payload: { url: 'mailto:', canonical_target: 'external_hostname' },
      },
    ],
  ]);
});

test('a client uses the settings of its shop, and becomes idle only without an error', async () => {
  const { client } = await open();
  const { state } = client;
  client.initializeForAdmin({
    locale: 'de',
    httpHeaders: { 'Vendrix-Force-Canary': 'unstable' },
    datePickerEnabled: true,
  });
  expect(state.httpHeaders.value).toEqual({
    'x-vendrix-override-user-locale': 'de',
    'Vendrix-Force-Canary': 'unstable',
  });
  client.initializeForAdmin({ httpHeaders: { 'x-vendrix-override-user-locale': 'fr' } });
  expect(state.httpHeaders.value).toEqual({ 'x-vendrix-override-user-locale': 'fr' });
  expect(state.datePickerEnabled.value).toBe(false);

  state.webViewState.value = 'errorTransporting';
  client.transitionToIdle();
  expect(state.webViewState.value).toBe('idle');
  const error = { type: 'error', retryable: true, reason: 'http 500' } as const;
  state.webViewState.value = error;
  client.transitionToIdle();
  expect(state.webViewState.value).toBe(error);

  state.isInitialized.value = true;
  await act(async () => client.destroy());
  expect([state.webViewState.value, state.httpHeaders.value]).toEqual(['loading', undefined]);
  expect(state.isInitialized.value).toBe(true);
});
