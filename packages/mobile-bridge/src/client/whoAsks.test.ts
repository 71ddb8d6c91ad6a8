import type { WebViewProps } from '@ledgora/platform/web-view';
import { mayTalk } from '../addresses/adminUrls';
import { createWebViewClient } from './createWebViewClient';

let view: WebViewProps;
jest.mock('@ledgora/platform/web-view', () => ({
  openWebView(props: WebViewProps) {
    view = props;
    return { id: 'view', commands: Promise.resolve({ load() {} }) };
  },
}));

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
