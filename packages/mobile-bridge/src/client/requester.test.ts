import type { WebViewProps } from '@ledgora/platform/web-view';
import { BLANK_PAGE, isTrusted } from '../addresses/adminUrls';
import { createWebViewClient } from './createWebViewClient';

let view: WebViewProps;
const mockLoad = jest.fn();
const empty = () => {
  view.onLoadStart?.({ url: BLANK_PAGE });
  view.onLoadEnd?.({ url: BLANK_PAGE, status: 200 });
};
jest.mock('@ledgora/platform/web-view', () => ({
  openWebView(props: WebViewProps) {
    view = props;
    return { id: 'view', commands: Promise.resolve({ load: mockLoad, clearHistory() {} }) };
  },
}));
beforeEach(() => {
  mockLoad.mockReset().mockImplementation(({ url }) => url === BLANK_PAGE && empty());
});

const admin = 'https://admin.ledgora.localhost';
const untrusted = 'https://evil.localhost/';

// A phone reports a redirect before any page has started. The simulated web view starts one first.
test.each([undefined, untrusted])(
  "a redirect of the app's own load doesn't count as a request of %s",
  async (before) => {
    const askers: string[] = [];
    const client = createWebViewClient({ applicationUserAgent: '', isTrusted });
    client.addRequestInterceptor(({ from }, next) => {
      askers.push(from);
      return next();
    });
    if (before) view.onLoadStart?.({ url: before });
    await client.loadWithInterceptors({ url: `${admin}/store/harbor/home` });
    await view.onNavigate?.(`${admin}/login?tfa_prompt=true`);
    view.onLoadStart?.({ url: untrusted });
    await view.onNavigate?.(`${admin}/login?tfa_prompt=true`);
    expect(askers).toEqual(['app', 'app', 'untrusted']);
  },
);

test('an untrusted page is unloaded before a trusted one is loaded, and its requests are ignored', async () => {
  const client = createWebViewClient({ applicationUserAgent: '', isTrusted });
  view.onLoadStart?.({ url: untrusted });
  mockLoad.mockImplementation(() => {});
  const isLoaded = client.loadUrl(`${admin}/store/harbor/home`);
  await new Promise(setImmediate);
  for (const turn of [1, 2]) {
    expect(await view.onNavigate?.(`${admin}/login?tfa_prompt=true`)).toBe(false);
    client.reload();
    // This load had already begun.
    if (turn === 1) view.onLoadStart?.({ url: `${untrusted}?next` });
  }
  await new Promise(setImmediate);
  empty();
  await isLoaded;
  // The URL is requested only once, wherever it redirects, since some URLs are valid only once.
  expect(await view.onNavigate?.(`${admin}/store/harbor/orders`)).toBe(true);
  expect(mockLoad.mock.calls.map(([{ url }]) => url)).toEqual([
    BLANK_PAGE,
    BLANK_PAGE,
    `${admin}/store/harbor/home`,
  ]);
});

test('an untrusted page can’t block the app’s load by starting a load that fails', async () => {
  const client = createWebViewClient({ applicationUserAgent: '', isTrusted });
  view.onLoadStart?.({ url: untrusted });
  mockLoad.mockImplementation(({ url }) => {
    if (url === BLANK_PAGE) view.onLoadFailed?.({ url: `${untrusted}?next`, reason: 'no answer' });
  });
  expect(await client.loadUrl(`${admin}/store/harbor/home`)).toBe(true);
});

test('a stopped load doesn’t affect the page’s later requests', async () => {
  const askers: string[] = [];
  const client = createWebViewClient({ applicationUserAgent: '', isTrusted });
  client.addRequestInterceptor(({ from, url }) => {
    askers.push(from);
    return !url.includes('/login');
  });
  view.onLoadStart?.({ url: `${admin}/store/harbor/home` });
  await client.loadWithInterceptors({ url: `${admin}/store/harbor/orders` });
  for (const url of [`${admin}/login`, 'mailto:ada@harbor.example']) await view.onNavigate?.(url);
  expect(askers).toEqual(['app', 'app', 'page']);
});

test('an untrusted page’s request stays untrusted, wherever its server redirects', async () => {
  const askers: string[] = [];
  const client = createWebViewClient({ applicationUserAgent: '', isTrusted });
  client.addRequestInterceptor(({ from }, next) => {
    askers.push(from);
    return next();
  });
  view.onLoadStart?.({ url: untrusted });
  await client.loadWithInterceptors({ url: `${admin}/store/harbor/home`, from: 'untrusted' });
  await view.onNavigate?.(`${admin}/login?tfa_prompt=true`);
  expect(askers).toEqual(['untrusted', 'untrusted']);
});

test('a redirect by an untrusted server is untrusted, even before its page has loaded', async () => {
  const askers: string[] = [];
  const client = createWebViewClient({ applicationUserAgent: '', isTrusted });
  client.addRequestInterceptor(({ from }, next) => {
    askers.push(from);
    return next();
  });
  view.onLoadStart?.({ url: `${admin}/store/harbor/home` });
  for (const url of [untrusted, `${admin}/login?tfa_prompt=true`]) await view.onNavigate?.(url);
  expect(askers).toEqual(['page', 'untrusted']);
});

test('late messages of the previous page are ignored', () => {
  const heard: string[] = [];
  const client = createWebViewClient({ applicationUserAgent: '', isTrusted });
  client.setMessageListener((text) => heard.push(text));
  view.onLoadStart?.({ url: `${admin}/store/harbor/home` });
  for (const [text, url] of [
    ['late', untrusted],
    ['ready', admin],
  ] as const)
    view.onMessage?.({ text, origin: new URL(url).origin, isMainFrame: true });
  expect(heard).toEqual(['ready']);
});
