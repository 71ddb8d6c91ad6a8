import * as scripts from './pageScripts';

const origin = 'https://admin.ledgora.localhost';

/** Runs a script like a page, with these globals of a browser. */
function run(script: string, browser: Record<string, unknown>): unknown {
  const names = { location: new URL(`${origin}/store/harbor`), ...browser };
  return new Function(...Object.keys(names), `return ${script}`)(...Object.values(names));
}

describe('the headers that developers have set', () => {
  const canary = { 'Vendrix-Force-Canary': 'unstable' };
  const script = scripts.httpHeaderInjectionScript(canary);

  test.each<[string, [RequestInfo, RequestInit?], Record<string, string>]>([
    ['a path', ['/orders'], { 'vendrix-force-canary': 'unstable' }],
    [
      'an address with options',
      [`${origin}/orders`, { method: 'POST', headers: { accept: 'text/csv' } }],
      { accept: 'text/csv', 'vendrix-force-canary': 'unstable' },
    ],
    [
      'a request that has its own',
      [new Request(`${origin}/orders`, { headers: { 'vendrix-force-canary': 'mine' } })],
      { 'vendrix-force-canary': 'mine' },
    ],
    ['another site', ['https://evil.localhost/', { headers: { a: 'b' } }], { a: 'b' }],
  ])('are added to a request for %s', (_what, [input, options], headers) => {
    const fetch = jest.fn();
    const window = { fetch };
    class XMLHttpRequest {}
    run(script, { window, XMLHttpRequest });
    // A second run in the same page changes nothing.
    run(script, { window, XMLHttpRequest });
    window.fetch(input, options);
    const [[sentInput, sent]] = fetch.mock.calls;
    expect(sentInput).toBe(input);
    expect(sent?.method).toBe(options?.method);
    expect(Object.fromEntries(new Headers(sent.headers))).toEqual(headers);
  });

  test('are also added to older requests, but only for the page’s own origin', () => {
    const sent: unknown[] = [];
    class XMLHttpRequest {
      headers: string[][] = [];
      url = '';
      open(_method: string, url: string) {
        this.url = url;
      }
      setRequestHeader(...header: string[]) {
        this.headers.push(header);
      }
      send(body: string) {
        sent.push([this.url, this.headers, body]);
      }
    }
    run(script, { window: {}, XMLHttpRequest });
    for (const url of ['/orders', 'https://evil.localhost/']) {
      const request = new XMLHttpRequest();
      request.open('POST', url);
      request.send('body');
    }
    expect(sent).toEqual([
      ['/orders', [['Vendrix-Force-Canary', 'unstable']], 'body'],
      ['https://evil.localhost/', [], 'body'],
    ]);
  });
});

test('a page reports only when it reaches its top or leaves it', () => {
  const frame = { scrollTop: 0, onscroll: () => {} };
  const postMessage = jest.fn();
  const window = { ReactNativeWebView: { postMessage } };
  run(scripts.scrollPositionScript, { window, document: { getElementById: () => frame } });
  for (frame.scrollTop of [0, 0, 40, 80, 0]) frame.onscroll();
  expect(postMessage.mock.calls.map(([text]) => JSON.parse(text))).toEqual(
    [true, false, true].map((refreshControlEnabled) => ({
      action: 'SCROLL_POSITION',
      refreshControlEnabled,
    })),
  );
});

test('pull-to-refresh stays off for a list that is scrolled down, also if the phone takes a touch for a pull', () => {
  const postMessage = jest.fn();
  const window = { ReactNativeWebView: { postMessage }, scrollY: 0 };
  const document = {
    getElementById: () => null,
    ontouchstart(_touch: object) {},
    ontouchend(_touch: object) {},
    ontouchcancel(_touch: object) {},
  };
  run(scripts.scrollPositionScript, { window, document });
  const said = () => postMessage.mock.calls.map(([text]) => JSON.parse(text).refreshControlEnabled);
  const list = { scrollTop: 0 };
  const touch = { composedPath: () => [{}, list, { scrollTop: 0 }, document, window] };
  document.ontouchstart(touch);
  list.scrollTop = 30;
  document.ontouchend(touch);
  document.ontouchstart(touch);
  document.ontouchcancel(touch);
  expect(said()).toEqual([true, false]);
  document.ontouchstart(touch);
  list.scrollTop = 0;
  document.ontouchend(touch);
  expect(said()).toEqual([true, false, true]);
});

test('a form that would warn before leaving the page counts as unsaved changes', () => {
  const page = new EventTarget();
  const ask = () => run(scripts.hasUnsavedChangesScript, { window: page });
  expect(ask()).toBe(false);
  page.addEventListener('beforeunload', (event) => event.preventDefault());
  expect(ask()).toBe(true);
});

test('the app adds its own hooks, unless the page has a router', () => {
  const window: Record<string, unknown> = {};
  run(scripts.navBridgeScript, { window });
  expect(Object.keys(window.__navBridge ?? {})).toContain('registerRouteHandler');
  const router = (window.__navBridge = { replaceRoute() {} });
  run(scripts.navBridgeScript, { window });
  expect(window.__navBridge).toBe(router);
});

test.each([
  [true, /^_dev_only_use_custom_assets_cdn=true; path=\/$/],
  [false, /^_dev_only_use_custom_assets_cdn=; .*max-age=0$/],
])("a developer's own assets are used: %s", (enable, cookie) => {
  const document = { cookie: '' };
  run(scripts.localAssetsCookieScript(enable), { document });
  expect(document.cookie).toMatch(cookie);
});
