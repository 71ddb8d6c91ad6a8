import { deviceSimulator } from '@ledgora/platform';
import { destroyAllWebViews, WebViewsProvider } from '@ledgora/platform/web-view';
import { act, render, waitFor } from '@testing-library/react-native';
import { createMobileBridgeWebView } from '../manager/createMobileBridgeWebView';
import type { MobileBridgeEvent } from '../types/events';
import { leaveUnaskedScript } from './pageScripts';

const store = 'https://admin.ledgora.localhost/store/harbor';

async function open() {
  await render(<WebViewsProvider />);
  const client = createMobileBridgeWebView(
    () => 'Ledgora',
    () => false,
  );
  client.initializeForAdmin({
    shopDomain: 'harbor.shops.ledgora.localhost',
    isToravelWebViewEnabled: true,
    httpHeaders: { 'Vendrix-Web-Use-Local-Assets': 'true', 'x-other': '1' },
  });
  const events: MobileBridgeEvent[] = [];
  client.analytics.peek()?.addEventListener((event) => events.push(event));
  const page = await waitFor(() => deviceSimulator.webViews.page());
  await act(() => client.loadUrlExtension(`${store}/home`));
  await waitFor(() => expect(page.url).toBe(`${store}/home`));
  const types = () => events.map(({ type }) => type).filter((type) => type.startsWith('nav-'));
  return { client, page, types };
}

beforeEach(() => {
  deviceSimulator.reset();
  destroyAllWebViews();
});

test('the page’s own router opens a path; if it can’t, the page is loaded', async () => {
  const { client, page, types } = await open();
  client.setInjectedJavaScriptOnPageLoad('window.fromScreen = 1');
  page.evaluate = () => true;
  await act(() => client.pushAdminPage(new URL(`${store}/orders`)));
  expect(page.scripts.at(-1)).toBe('window.fromScreen = 1');
  expect(page.url).toBe(`${store}/home`);

  page.evaluate = () => false;
  await act(() => client.replaceAdminPage(new URL(`${store}/orders?a=1`)));
  await waitFor(() => expect(page.url).toBe(`${store}/orders?a=1`));

  page.evaluate = () => undefined;
  await act(() => client.replaceAdminPage(new URL(`${store}/products`)));
  await waitFor(() => expect(page.url).toBe(`${store}/products`));
  expect(types()).toEqual([
    'nav-bridge-load-attempt',
    'nav-bridge-load-success',
    'nav-bridge-load-attempt',
    'nav-bridge-load-invalid',
    'nav-bridge-load-attempt',
    'nav-bridge-load-failed',
  ]);
});

test('a page that the user has left doesn’t ask about its changes when the next one replaces it', async () => {
  const { client, page } = await open();
  let scripts: string[] = [];
  const load = jest.spyOn(page, 'open').mockImplementation(async () => {
    scripts = [...page.scripts];
  });
  await act(() => client.navigateToAdminPage(`${store}/cached-web-view`));
  await waitFor(() => expect(load).toHaveBeenCalled());
  expect(scripts).toContain(leaveUnaskedScript);
});

test('a page that is already shown is ready at once', async () => {
  const { client, page } = await open();
  page.evaluate = () => 'there';
  await act(() => client.navigateToAdminPage(`${store}/home`));
  expect(client.state.webViewState.value).toBe('idle');
});

test('a page that is leaving for another one is called back', async () => {
  const { client, page } = await open();
  const routes: string[] = [];
  const router = { replaceRoute: (route: string) => routes.push(route) };
  const window = { __navBridge: router, scrollTo() {} };
  const document = { readyState: 'complete' };
  // The URL that the page itself has.
  const location = new URL('http://admin.ledgora.localhost:4400/store/harbor/home');
  page.evaluate = (script) =>
    new Function('window', 'location', 'document', script)(window, location, document);
  await act(() => client.replaceAdminPage(new URL(`${store}/orders`)));
  await act(() => client.navigateToAdminPage(`${store}/home`));
  expect(routes).toEqual(['/store/harbor/orders', '/store/harbor/home']);

  // Its router can't cancel the load of another document.
  client.reload();
  await act(() => client.replaceAdminPage(new URL(`${store}/products`), true));
  await waitFor(() => expect(page.url).toBe(`${store}/products`));
});

test('pages that authorize other apps open outside the app', async () => {
  const { client, page } = await open();
  const url = `${store}/api_permissions/5`;
  await act(() => client.navigateToAdminPage(url));
  expect(deviceSimulator.links.opened.get()).toEqual([url]);
  expect(client.state.webViewState.value).toEqual({ type: 'externalAppLaunched', url });
  expect(page.url).toBe(`${store}/home`);
});

test('a failed page is loaded again when it is opened again', async () => {
  const { client, page, types } = await open();
  page.evaluate = () => 'there';
  client.state.webViewState.value = { type: 'error', retryable: false, reason: 'http 404' };
  const load = jest.spyOn(page, 'open');
  await act(() => client.navigateToAdminPage(`${store}/home`));
  await waitFor(() => expect(load).toHaveBeenCalled());
  expect(types()).toEqual(['nav-bridge-load-attempt', 'nav-bridge-load-invalid']);
});

test('a page that is shown but is leaving for another one is reloaded', async () => {
  const { client, page } = await open();
  page.evaluate = () => 'there';
  jest.useFakeTimers({ advanceTimers: true });
  deviceSimulator.network.set('slow');
  page.follow('https://evil.localhost/');
  await waitFor(() => expect(client.isLeaving()).toBe(true));
  await act(() => client.navigateToAdminPage(`${store}/home`));
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  expect(page.url).toBe(`${store}/home`);
});

test('a link opens the URL that the app resolves it to, or its own if that fails', async () => {
  const { client, page } = await open();
  client.urlResolver.value = async (url) => url.replace('/inbox', '/messages');
  await act(() => client.navigateToAdminPage(`${store}/inbox`));
  await waitFor(() => expect(page.url).toBe(`${store}/messages`));
  client.urlResolver.value = () => Promise.reject(new Error('No answer'));
  await act(() => client.navigateToAdminPage(`${store}/inbox`));
  await waitFor(() => expect(page.url).toBe(`${store}/inbox`));
  expect(client.state.initialAdminUrl.value).toBe(`${store}/inbox`);
  await expect(client.navigateToAdminPage('no address')).rejects.toThrow();
});

test.each([
  ['/store/cove/admin/products?a=1', '/store/harbor/products'],
  ['/store/cove/admin', '/store/harbor'],
  ['/store/harbor/administrators', '/store/harbor/administrators'],
  ['/store/harbor/orders#notes', '/store/harbor/orders#notes'],
])('a link to %s leads to %s', async (link, target) => {
  const { client, page } = await open();
  const asked: string[] = [];
  client.addRequestInterceptor(({ url }, next) => {
    asked.push(url);
    return next();
  });
  const admin = 'https://admin.ledgora.localhost';
  page.follow(admin + link);
  await waitFor(() => expect(page.url).toBe(admin + target));
  // Anchors within a page aren't intercepted.
  expect(asked).toEqual(target.includes('#') ? [] : [admin + target]);
});

test('a page’s messages reach all listeners until they unsubscribe', async () => {
  const { client } = await open();
  const heard: string[] = [];
  const listen = (text: string) => heard.push(text);
  const removeOne = client.addOnMessageListener(listen);
  client.addOnMessageListener(listen);
  client.onMessage('hello');
  removeOne();
  client.onMessage('again');
  expect(heard).toEqual(['hello', 'hello']);
});

test('a page of another site can’t change the app’s location', async () => {
  const { client, page } = await open();
  page.follow('https://evil.localhost/');
  await waitFor(() => expect(page.url).toBe('https://evil.localhost/'));
  page.evaluate = () => 'there';
  await act(() => client.navigateToAdminPage(`${store}/home`));
  await waitFor(() => expect(page.url).toBe(`${store}/home`));
});

test('a link to an order’s old URL, pressed on another site, opens the order', async () => {
  const { page } = await open();
  page.follow('https://evil.localhost/');
  await waitFor(() => expect(page.url).toBe('https://evil.localhost/'));
  page.follow('https://admin.ledgora.localhost/admin/orders/1002');
  await waitFor(() => expect(page.url).toBe(`${store}/orders/1002`));
});

test('a page that doesn’t respond is replaced by the next one', async () => {
  const { client, page } = await open();
  jest.useFakeTimers({ advanceTimers: true });
  jest.spyOn(page, 'tell').mockImplementation();
  const moving = client.replaceAdminPage(new URL(`${store}/orders`));
  await jest.advanceTimersByTimeAsync(5000);
  await moving;
  jest.useRealTimers();
  await waitFor(() => expect(page.url).toBe(`${store}/orders`));
});
