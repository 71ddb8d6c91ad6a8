import type { WebViewProps } from '@ledgora/platform/web-view';
import { BLANK_PAGE, mayTalk } from '../addresses/adminUrls';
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
const stranger = 'https://evil.localhost/';

// A phone tells of a redirect before any page has begun; the simulated web view begins one first.
test.each([undefined, stranger])(
  "the server's redirect of the app's own load is no wish of %s",
  async (before) => {
    const askers: string[] = [];
    const client = createWebViewClient({ applicationUserAgent: '', mayTalk });
    client.addRequestInterceptor(({ from }, next) => {
      askers.push(from);
      return next();
    });
    if (before) view.onLoadStart?.({ url: before });
    await client.loadWithInterceptors({ url: `${admin}/store/harbor/home` });
    await view.onNavigate?.(`${admin}/login?tfa_prompt=true`);
    view.onLoadStart?.({ url: stranger });
    await view.onNavigate?.(`${admin}/login?tfa_prompt=true`);
    expect(askers).toEqual(['app', 'app', 'stranger']);
  },
);

test("a stranger's page goes before ours is loaded, and has no say until then", async () => {
  const client = createWebViewClient({ applicationUserAgent: '', mayTalk });
  view.onLoadStart?.({ url: stranger });
  mockLoad.mockImplementation(() => {});
  const isLoaded = client.loadUrl(`${admin}/store/harbor/home`);
  await new Promise(setImmediate);
  for (const turn of [1, 2]) {
    expect(await view.onNavigate?.(`${admin}/login?tfa_prompt=true`)).toBe(false);
    client.reload();
    // It was on its way already.
    if (turn === 1) view.onLoadStart?.({ url: `${stranger}?next` });
  }
  await new Promise(setImmediate);
  empty();
  await isLoaded;
  // The server hears of it once, wherever it leads: an address may be good for one time only.
  expect(await view.onNavigate?.(`${admin}/store/harbor/orders`)).toBe(true);
  expect(mockLoad.mock.calls.map(([{ url }]) => url)).toEqual([
    BLANK_PAGE,
    BLANK_PAGE,
    `${admin}/store/harbor/home`,
  ]);
});

test("a stranger's page holds nobody by a load of its own that fails", async () => {
  const client = createWebViewClient({ applicationUserAgent: '', mayTalk });
  view.onLoadStart?.({ url: stranger });
  mockLoad.mockImplementation(({ url }) => {
    if (url === BLANK_PAGE) view.onLoadFailed?.({ url: `${stranger}?next`, reason: 'no answer' });
  });
  expect(await client.loadUrl(`${admin}/store/harbor/home`)).toBe(true);
});

test('a load that was stopped has no say in what the page asks for afterwards', async () => {
  const askers: string[] = [];
  const client = createWebViewClient({ applicationUserAgent: '', mayTalk });
  client.addRequestInterceptor(({ from, url }) => {
    askers.push(from);
    return !url.includes('/login');
  });
  view.onLoadStart?.({ url: `${admin}/store/harbor/home` });
  await client.loadWithInterceptors({ url: `${admin}/store/harbor/orders` });
  for (const url of [`${admin}/login`, 'mailto:ada@harbor.example']) await view.onNavigate?.(url);
  expect(askers).toEqual(['app', 'app', 'page']);
});

test('what a stranger has asked for is no wish of ours, wherever its server leads', async () => {
  const askers: string[] = [];
  const client = createWebViewClient({ applicationUserAgent: '', mayTalk });
  client.addRequestInterceptor(({ from }, next) => {
    askers.push(from);
    return next();
  });
  view.onLoadStart?.({ url: stranger });
  await client.loadWithInterceptors({ url: `${admin}/store/harbor/home`, from: 'stranger' });
  await view.onNavigate?.(`${admin}/login?tfa_prompt=true`);
  expect(askers).toEqual(['stranger', 'stranger']);
});

test("a stranger's server that our page leads to asks for itself, also before its page is there", async () => {
  const askers: string[] = [];
  const client = createWebViewClient({ applicationUserAgent: '', mayTalk });
  client.addRequestInterceptor(({ from }, next) => {
    askers.push(from);
    return next();
  });
  view.onLoadStart?.({ url: `${admin}/store/harbor/home` });
  for (const url of [stranger, `${admin}/login?tfa_prompt=true`]) await view.onNavigate?.(url);
  expect(askers).toEqual(['page', 'stranger']);
});

test('what the page before has still said counts for nobody', () => {
  const heard: string[] = [];
  const client = createWebViewClient({ applicationUserAgent: '', mayTalk });
  client.setMessageListener((text) => heard.push(text));
  view.onLoadStart?.({ url: `${admin}/store/harbor/home` });
  for (const [text, url] of [
    ['late', stranger],
    ['ready', admin],
  ] as const)
    view.onMessage?.({ text, origin: new URL(url).origin, isMainFrame: true });
  expect(heard).toEqual(['ready']);
});
