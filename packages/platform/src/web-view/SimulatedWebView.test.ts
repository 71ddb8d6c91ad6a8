import { createService } from '@ledgora/local-service';
import { deviceSimulator } from '../index';
import { SimulatedWebView } from './SimulatedWebView';
import { playPages } from './simulatedPages';

const home = 'https://pages.ledgora.localhost/';

function openWebView() {
  const view = new SimulatedWebView();
  playPages(view);
  const heard: unknown[] = [];
  const hear = (name: string) => (event: object) => void heard.push([name, event]);
  view.props = {
    onLoadStart: hear('start'),
    onLoadEnd: hear('end'),
    onLoadFailed: hear('failed'),
    onMessage: hear('message'),
  };
  return { view, page: deviceSimulator.webViews.page(), heard };
}
const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

beforeEach(() => {
  deviceSimulator.reset();
  deviceSimulator.network.connect(createService().fetch);
});

test('a test controls a page that the connected servers answer for', async () => {
  const { view, page, heard } = openWebView();
  view.load({ url: `${home}missing` });
  await settle();
  page.post('ready');
  page.post('ready', { from: 'https://evil.localhost' });
  expect(heard).toEqual([
    ['start', { url: `${home}missing` }],
    ['end', { url: `${home}missing`, status: 404 }],
    ['message', { text: 'ready', origin: 'https://pages.ledgora.localhost', isMainFrame: true }],
    ['message', { text: 'ready', origin: 'https://evil.localhost', isMainFrame: false }],
  ]);
  page.evaluate = (script) => (script.includes('title') ? 'Card' : undefined);
  expect(await view.evaluate('document.title;')).toBe('"Card"');
});

test.each([
  [{}, `${home}next`, true],
  [{ onNavigate: async () => false }, `${home}next`, false],
  [{ allowedOrigins: ['https://pages.ledgora.localhost'] }, `${home}next`, true],
  [{ allowedOrigins: ['https://pages.ledgora.localhost'] }, 'https://evil.localhost/', false],
  [{}, 'mailto:help@harbor.example', false],
])('with %p, a link to %s is followed: %p', async (props, url, isFollowed) => {
  const { view, page } = openWebView();
  Object.assign(view.props, props);
  view.load({ url: home });
  await settle();
  page.follow(url);
  await settle();
  expect(page.url).toBe(isFollowed ? url : home);
});

test('a redirected page is reported as loaded only if the app blocks the redirect', async () => {
  const { view, heard } = openWebView();
  view.load({ url: `${home}moved` });
  await settle();
  expect(heard).toEqual([
    ['start', { url: `${home}moved` }],
    ['start', { url: `${home}next` }],
    ['end', { url: `${home}next`, status: 200 }],
  ]);
  view.props.onNavigate = () => false;
  view.load({ url: `${home}moved` });
  await settle();
  expect(heard.at(-1)).toMatchObject(['end', { url: `${home}moved` }]);
});

test('a load that is redirected to a forbidden URL fails', async () => {
  const { view, heard } = openWebView();
  view.props.allowedOrigins = ['https://evil.localhost'];
  view.load({ url: `${home}moved` });
  await settle();
  expect(heard).toMatchObject([
    ['start', { url: `${home}moved` }],
    ['failed', { url: `${home}next` }],
  ]);
});

test('the user can go back over several pages, until the history is cleared', async () => {
  const { view, page } = openWebView();
  // Loading the current page again adds no entry.
  for (const path of ['', 'next', 'framed', 'framed']) {
    view.load({ url: home + path });
    await settle();
  }
  const after = async (act: () => void) => {
    act();
    await settle();
    return page.url;
  };
  expect(await after(() => view.goBack(3))).toBe(`${home}framed`);
  expect(await after(() => view.goBack(2))).toBe(home);
  expect(await after(() => view.goForward())).toBe(`${home}next`);
  view.load({ url: `${home}framed` });
  expect(await after(() => view.clearHistory())).toBe(`${home}framed`);
  expect(await after(() => view.goBack())).toBe(`${home}framed`);
});

test('without a network a load fails', async () => {
  const { view, heard } = openWebView();
  deviceSimulator.network.set('off');
  view.load({ url: home });
  await settle();
  expect(heard).toEqual([['failed', { url: home, reason: 'net::ERR_INTERNET_DISCONNECTED' }]]);
});

test('a page of a previous load that arrives late isn’t added to the history', async () => {
  const { view, page, heard } = openWebView();
  view.load({ url: home });
  await settle();
  heard.length = 0;
  deviceSimulator.network.set('slow');
  view.load({ url: `${home}next` });
  page.does({ type: 'started', url: 'https://evil.localhost/', id: 'former' });
  expect(heard).toEqual([]);
  await new Promise((resolve) => setTimeout(resolve, 2000));
  expect(heard[0]).toEqual(['start', { url: `${home}next` }]);
});
