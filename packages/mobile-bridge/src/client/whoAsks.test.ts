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
