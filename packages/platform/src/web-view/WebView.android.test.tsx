import { act, render } from '@testing-library/react-native';
import type { WebViewProps as NativeProps } from 'react-native-webview';
import { monotonicClock } from '../clock/monotonicClock';
import type { WebViewProps } from './WebView';
import { WebView } from './WebView.android';

let native: NativeProps;
jest.mock('react-native-webview', () => ({
  WebView: (props: NativeProps) => {
    native = props;
    return null;
  },
}));

const home = 'https://admin.ledgora.localhost/';
const event = (more: object) => ({ nativeEvent: more, preventDefault() {} }) as never;
const settle = () => act(() => new Promise<void>((resolve) => setTimeout(resolve, 50)));
const open = (props: WebViewProps) => render(<WebView source={{ url: home }} {...props} />);
const wordOfPage = () =>
  /'([\w-]{36}):'/.exec(native.injectedJavaScriptBeforeContentLoaded ?? '')?.[1];

test('a page stays until the app has agreed, and then goes', async () => {
  await open({ onNavigate: async (url) => url.endsWith('/orders') });
  for (const path of ['refused', 'orders']) {
    expect(native.onShouldStartLoadWithRequest?.({ url: home + path } as never)).toBe(false);
    await settle();
    expect(native.source).toMatchObject({ uri: path === 'orders' ? `${home}orders` : home });
  }
});

test('a load ends with the status of its own page, or fails, but not both', async () => {
  const heard: unknown[] = [];
  const hear = (what: object) => void heard.push(what);
  await open({ onLoadEnd: hear, onLoadFailed: hear });
  native.onHttpError?.(event({ url: home, statusCode: 500 }));
  native.onLoad?.(event({ url: home }));
  await settle();
  native.onLoad?.(event({ url: home }));
  native.onError?.(event({ url: home, description: 'net::ERR_TIMED_OUT' }));
  await settle();
  expect(heard).toEqual([
    { url: home, status: 500 },
    { url: home, reason: 'net::ERR_TIMED_OUT' },
  ]);
});

test('who speaks without the word of the page is a frame inside it', async () => {
  const heard: unknown[] = [];
  await open({ onMessage: (message) => heard.push(message) });
  native.onMessage?.(
    event({ data: `${wordOfPage()}:ready`, url: 'https://admin.ledgora.localhost' }),
  );
  native.onMessage?.(event({ data: 'ready', url: 'https://evil.localhost' }));
  expect(heard).toEqual([
    { text: 'ready', origin: 'https://admin.ledgora.localhost', isMainFrame: true },
    { text: 'ready', origin: 'https://evil.localhost', isMainFrame: false },
  ]);
});

test('a page that changes its own address is no new one, and is found there again after a crash', async () => {
  const started: unknown[] = [];
  await open({ onLoadStart: (page) => started.push(page.url) });
  // The system also says that a page is still loading when the page itself has gone on.
  native.onLoadStart?.(event({ url: home, loading: true }));
  for (const url of [home, 'https://evil.localhost/']) {
    const note = JSON.stringify({ type: 'started', url });
    native.onMessage?.(event({ data: `${wordOfPage()}!${note}`, url: home }));
  }
  native.onLoadStart?.(event({ url: `${home}orders`, loading: true }));
  expect(started).toEqual([home]);

  await act(async () => native.onRenderProcessGone?.(event({ didCrash: false })));
  expect(native.source).toMatchObject({ uri: `${home}orders` });
});

const begin = (url: string) => {
  native.onLoadStart?.(event({ url }));
  const note = JSON.stringify({ type: 'started', url });
  native.onMessage?.(event({ data: `${wordOfPage()}!${note}`, url: home }));
};

test('what a page says before its script is there counts, but nothing that frames said on the page before', async () => {
  const heard: unknown[] = [];
  await open({ onMessage: ({ text, isMainFrame }) => isMainFrame && heard.push(text) });
  begin(home);
  const say = (data: string, url = home) => native.onMessage?.(event({ data, url }));
  say('of a frame');
  const clock = jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now() + 5000);
  say('ready');
  say('of a stranger', 'https://evil.localhost/');
  begin(`${home}orders`);
  clock.mockRestore();
  expect(heard).toEqual(['ready']);
});

test.each([
  ['refused', 0],
  ['a page', 1],
  ['a file', 1],
])('a link that leads to %s ends %i times', async (target, ends) => {
  const ended = jest.fn();
  await open({ onNavigate: async () => target !== 'refused', onLoadEnd: ended });
  begin(home);
  const url = `${home}next`;
  native.onShouldStartLoadWithRequest?.({ url } as never);
  // The system calls it an end that the link was held back.
  native.onLoad?.(event({ url }));
  await settle();
  if (target === 'a page') begin(url);
  if (target !== 'refused') native.onLoad?.(event({ url }));
  await settle();
  expect(ended).toHaveBeenCalledTimes(ends);
});
