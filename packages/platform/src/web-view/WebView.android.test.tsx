import { act, render } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import type { WebViewProps as NativeProps } from 'react-native-webview';
import { fontScale } from '../accessibility/simulatedAccessibility';
import { monotonicClock } from '../clock/monotonicClock';
import type { WebViewProps } from './WebView';
import { WebView } from './WebView.android';

let native: NativeProps;
const mockGoBack = jest.fn();
const mockReload = jest.fn();
const mockStopLoading = jest.fn();
jest.mock('react-native-webview', () => ({
  WebView: (props: NativeProps & { ref?: { current: unknown } }) => {
    native = props;
    if (props.ref)
      props.ref.current = {
        goBack: mockGoBack,
        reload: mockReload,
        stopLoading: mockStopLoading,
        injectJavaScript() {},
      };
    return null;
  },
}));
beforeEach(() => jest.clearAllMocks());

const home = 'https://admin.ledgora.localhost/';
const evil = 'https://evil.localhost/';
const event = (more: object) => ({ nativeEvent: more, preventDefault() {} }) as never;
const settle = () => act(() => new Promise<void>((resolve) => setTimeout(resolve, 50)));
const open = (props: WebViewProps) => render(<WebView source={{ url: home }} {...props} />);

/** The secret word in the script of the next document. */
const nextWord = () =>
  /const word = '([\w-]{36})'/.exec(native.injectedJavaScriptBeforeContentLoaded ?? '')?.[1];
const say = (data: string, url = home) => act(async () => native.onMessage?.(event({ data, url })));
const started = (url: string) => `!${JSON.stringify({ type: 'started', url })}`;

/** The system reports a new document. Returns its secret word. */
async function begin(url: string, word = nextWord()) {
  await act(async () => native.onLoadStart?.(event({ url })));
  await say(word + started(url), url);
  return word;
}

test('a page stays until the app has allowed it to leave', async () => {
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
  await begin(home);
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

const isHidden = () => StyleSheet.flatten(native.containerStyle)?.opacity === 0;

test("the system's own error page stays hidden until another page has started", async () => {
  await open({});
  await begin(home);
  expect(isHidden()).toBe(false);
  await act(async () => native.onError?.(event({ url: home, description: 'net::ERR_TIMED_OUT' })));
  expect(isHidden()).toBe(true);
  // The error page runs the app's script, too.
  await say(nextWord() + started('chrome-error://chromewebdata/'), 'null');
  expect(isHidden()).toBe(true);
  await begin(`${home}orders`);
  expect(isHidden()).toBe(false);
});

test('a page that failed at first is visible as soon as it starts, even if the error page was silent', async () => {
  const onLoadStart = jest.fn();
  await open({ onLoadStart });
  await act(async () => native.onLoadStart?.(event({ url: home })));
  await act(async () => native.onError?.(event({ url: home, description: 'net::ERR_TIMED_OUT' })));
  expect(isHidden()).toBe(true);
  await begin(home);
  expect(isHidden()).toBe(false);
  expect(onLoadStart).toHaveBeenCalledTimes(2);
});

test('an error without a page ends its load, too', async () => {
  const onLoadEnd = jest.fn();
  await open({ onLoadEnd });
  native.onHttpError?.(event({ url: home, statusCode: 500 }));
  native.onLoad?.(event({ url: home }));
  await begin(home);
  await settle();
  expect(onLoadEnd.mock.calls).toEqual([[{ url: home, status: 500 }]]);
});

test('the end of a load is ignored when another one has replaced it', async () => {
  const onLoadEnd = jest.fn();
  const { rerender } = await open({ onLoadEnd });
  await rerender(<WebView source={{ url: `${home}orders` }} onLoadEnd={onLoadEnd} />);
  native.onLoad?.(event({ url: home }));
  await settle();
  expect(onLoadEnd).not.toHaveBeenCalled();
  await begin(`${home}orders`);
  native.onLoad?.(event({ url: `${home}orders` }));
  await settle();
  expect(onLoadEnd).toHaveBeenCalledTimes(1);
});

test('frames load blob and data URLs without asking the app', async () => {
  const onNavigate = jest.fn();
  const onLoadEnd = jest.fn();
  await open({ onNavigate, onLoadEnd });
  await begin(home);
  for (const url of [`blob:${home}5`, 'data:application/pdf;base64,JVBERg==']) {
    expect(native.onShouldStartLoadWithRequest?.({ url } as never)).toBe(true);
    // If the page itself navigates there, it is blocked, which the system reports as the end of a load.
    native.onLoad?.(event({ url }));
  }
  await settle();
  expect(onNavigate).not.toHaveBeenCalled();
  expect(onLoadEnd).not.toHaveBeenCalled();
});

test('an isolated view keeps what its pages store, and the next one starts without it', async () => {
  // The system keeps cookies and storage by profile.
  const profiles: unknown[] = [];
  for (const _visit of [1, 2]) {
    const { unmount } = await open({ isolated: true });
    await begin(home);
    const { profile } = native;
    await begin(`${home}next`);
    expect(native.profile).toBe(profile);
    profiles.push(profile);
    unmount();
  }
  expect(profiles[0]).toMatch(/^isolated/);
  expect(profiles[1]).not.toBe(profiles[0]);
  await open({});
  expect(native.profile).toBeUndefined();
});

test.each([
  ["of the page's own frame", `${home}slip.pdf`, [false]],
  ["of another site's frame", `${evil}prize.apk`, []],
  ['that is the URL of a frame', 'data:application/pdf;base64,JVBERg==', []],
  ['that a link leads to', 'https://files.localhost/5', [true]],
])('a file %s reaches the app, and only a link ends its load', async (_whose, url, answers) => {
  const onDownload = jest.fn();
  await open({ onDownload, userAgent: 'Ledgora' });
  const word = await begin(home);
  if (url.startsWith('https://files')) {
    native.onShouldStartLoadWithRequest?.({ url } as never);
    await settle();
  }
  const parse = jest.spyOn(URL, 'canParse');
  await say(`${word}!${JSON.stringify({ type: 'download', url, cameForPage: true })}`);
  expect(onDownload.mock.calls).toEqual(
    answers.map((cameForPage) => [
      expect.objectContaining({ url, cameForPage, userAgent: 'Ledgora' }),
    ]),
  );
  // A phone would stand still for seconds.
  expect(parse).not.toHaveBeenCalledWith(expect.stringContaining('JVBERg'));
  parse.mockRestore();
});

test("the admin's pages show the camera's picture without a touch, and other sites can't play a sound before one", async () => {
  const { rerender } = await open({});
  expect(native.mediaPlaybackRequiresUserAction).toBe(false);
  await rerender(<WebView source={{ url: evil }} />);
  expect(native).toMatchObject({ source: { uri: evil }, mediaPlaybackRequiresUserAction: true });
});

test("a page's text size follows the phone's", async () => {
  await open({});
  await act(async () => fontScale.set(1.3));
  expect(native.textZoom).toBe(130);
  await act(async () => fontScale.set(1));
});

test('messages without the current page’s secret word come from a frame or a previous page', async () => {
  const heard: unknown[] = [];
  const onDownload = jest.fn();
  await open({ onMessage: (message) => heard.push(message), onDownload });
  const first = await begin(home);
  await say(`${first}:ready`);
  await say('ready', evil);
  // After a quick reload the word is the same; the next document has a new one.
  await begin(home, first);
  await say(`${first}:again`);
  const second = await begin(`${home}orders`);
  await say(`${first}:late`);
  const file = `!${JSON.stringify({ type: 'download', url: `${home}sales.csv` })}`;
  await say(first + file);
  await say(second + file, evil);
  expect(onDownload).not.toHaveBeenCalled();
  await say(second + file);
  expect(onDownload).toHaveBeenCalledTimes(1);
  const origin = new URL(home).origin;
  expect(heard).toMatchObject([
    { text: 'ready', origin, isMainFrame: true },
    { text: 'ready', origin: new URL(evil).origin, isMainFrame: false },
    { text: 'again', origin, isMainFrame: true },
    { isMainFrame: false },
    { isMainFrame: false },
  ]);
});

test('a page that changes its own URL isn’t a new one, and is restored at that URL after a crash', async () => {
  const heard: unknown[] = [];
  await open({ onLoadStart: (page) => heard.push(page.url) });
  const word = await begin(home);
  // A page can't claim an address of another origin.
  await say(word + started(evil));
  // The system also reports a start when a page changes its own address.
  await act(async () => native.onLoadStart?.(event({ url: `${home}orders`, loading: true })));
  expect(heard).toEqual([home]);

  await act(async () => native.onRenderProcessGone?.(event({ didCrash: false })));
  expect(native.source).toMatchObject({ uri: `${home}orders` });
});

test('a page of another site is noticed even if it blocks the app’s script', async () => {
  const heard: unknown[] = [];
  await open({ onLoadStart: (page) => heard.push(page.url) });
  await begin(home);
  const word = nextWord();
  await act(async () => native.onLoadStart?.(event({ url: evil })));
  expect(heard).toEqual([home, evil]);
  // The page may have passed its word to others, which could then be in a frame of the next page.
  expect(nextWord()).not.toBe(word);
});

test('early messages of a page count, but not those of frames on the previous page', async () => {
  const heard: unknown[] = [];
  await open({ onMessage: ({ text, isMainFrame }) => isMainFrame && heard.push(text) });
  await begin(home);
  await say('of a frame');
  const clock = jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now() + 5000);
  await say('ready');
  await say('of a stranger', evil);
  await begin(`${home}orders`);
  clock.mockRestore();
  expect(heard).toEqual(['ready']);
});

test.each([
  ['refused', 0],
  ['a page', 1],
  // The previous page reports it.
  ['a file', 0],
])('a link that leads to %s ends %i times', async (target, ends) => {
  const ended = jest.fn();
  await open({ onNavigate: async () => target !== 'refused', onLoadEnd: ended });
  await begin(home);
  const url = `${home}next`;
  native.onShouldStartLoadWithRequest?.({ url } as never);
  // The system reports the end of a load although the link was blocked.
  native.onLoad?.(event({ url }));
  await settle();
  if (target === 'a page') await begin(url);
  if (target !== 'refused') native.onLoad?.(event({ url }));
  await settle();
  expect(ended).toHaveBeenCalledTimes(ends);
});

test.each([
  ['allowed', true],
  ['blocked', false],
])(
  'a navigation that is %s only after the page has left causes no second load',
  async (_what, may) => {
    const onLoadFailed = jest.fn();
    const url = `${home}next`;
    for (const isAnswerLate of [false, true]) {
      let answer = () => {};
      const onNavigate = () =>
        new Promise<boolean>((resolve) => {
          answer = () => resolve(may);
        });
      const { unmount } = await open({ onNavigate, onLoadFailed });
      await begin(home);
      await act(async () => void native.onShouldStartLoadWithRequest?.({ url } as never));
      if (!may && !isAnswerLate) await act(async () => answer());
      await begin(url);
      await act(async () => answer());
      // The page isn't loaded once more.
      expect(native.source).toMatchObject({ uri: home });
      expect(mockReload).not.toHaveBeenCalled();
      expect(mockGoBack).toHaveBeenCalledTimes(may ? 0 : 1);
      mockGoBack.mockClear();
      unmount();
    }
    expect(onLoadFailed).not.toHaveBeenCalled();
  },
);

test('the app can open the same URL that it has blocked before', async () => {
  let load = (_url: string) => {};
  const ref = (view: { load(source: object): void } | null) => {
    load = (url) => view?.load({ url });
  };
  await open({ ref, onNavigate: () => false });
  await begin(home);
  await act(async () => void native.onShouldStartLoadWithRequest?.({ url: `${home}x` } as never));
  await act(async () => load(`${home}x`));
  await begin(`${home}x`);
  expect(mockGoBack).not.toHaveBeenCalled();
});

test.each([
  ['new view', [mockReload, mockStopLoading]],
  ['view with a page', [mockStopLoading, mockReload]],
])('a %s requests a page again that has not come', async (_which, [wanted, other]) => {
  let load = (_url: string) => {};
  const ref = (view: { load(source: object): void } | null) => {
    load = (url) => view?.load({ url });
  };
  await open({ ref, onNavigate: () => false });
  if (wanted === mockStopLoading) await begin(home);
  await act(async () => load(`${home}orders`));
  expect(wanted).not.toHaveBeenCalled();
  // The session has ended, so the server redirects to the login, and the app signs in by itself.
  await act(async () => void native.onShouldStartLoadWithRequest?.({ url: evil } as never));
  await act(async () => load(`${home}orders`));
  expect(wanted).toHaveBeenCalledTimes(1);
  expect(other).not.toHaveBeenCalled();
});

test.each([
  ['blocks', false],
  ['opens', true],
])(
  'a first load that is redirected to a forbidden URL fails, also if the system %s it',
  async (_what, isLetGo) => {
    const onLoadFailed = jest.fn();
    const onLoadStart = jest.fn();
    await open({ allowedOrigins: [new URL(home).origin], onLoadStart, onLoadFailed });
    await act(async () => void native.onShouldStartLoadWithRequest?.({ url: evil } as never));
    if (isLetGo) await begin(evil);
    expect(onLoadFailed).toHaveBeenCalledTimes(1);
    expect(onLoadStart).not.toHaveBeenCalled();
    if (isLetGo) expect(native.source).toBeUndefined();
  },
);
