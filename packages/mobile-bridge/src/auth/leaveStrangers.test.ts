import type { WebViewProps } from '@ledgora/platform/web-view';
import { signal } from '@preact/signals-core';
import { BLANK_PAGE, mayTalk } from '../addresses/adminUrls';
import { createWebViewClient } from '../client/createWebViewClient';
import { leaveStrangers } from './leaveStrangers';

const home = 'https://admin.ledgora.localhost/store/harbor/home';
const stranger = 'https://evil.localhost/';

let view: WebViewProps;
const loads: string[] = [];
jest.mock('@ledgora/platform/web-view', () => ({
  openWebView(props: WebViewProps) {
    view = props;
    const load = ({ url }: { url: string }) => void loads.push(url);
    return { id: 'view', commands: Promise.resolve({ load, clearHistory() {} }) };
  },
}));

test("a stranger's page that was on its way when people left takes nobody's page away", async () => {
  const client = createWebViewClient({ applicationUserAgent: '', mayTalk });
  const loadPresentPage = async () => void (await client.loadUrl(home));
  const state = { webViewState: signal('idle') };
  leaveStrangers({ ...client, state, loadPresentPage } as unknown as Parameters<
    typeof leaveStrangers
  >[0]);
  view.onLoadStart?.({ url: stranger });
  await loadPresentPage();
  expect(await view.onNavigate?.(`${stranger}?2`)).toBe(false);
  view.onLoadStart?.({ url: `${stranger}?1` });
  await new Promise(setImmediate);
  expect(await view.onNavigate?.(`${stranger}?3`)).toBe(false);
  view.onLoadStart?.({ url: BLANK_PAGE });
  view.onLoadEnd?.({ url: BLANK_PAGE, status: 200 });
  await new Promise(setImmediate);
  expect(loads.at(-1)).toBe(home);
});
