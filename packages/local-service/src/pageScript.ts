/**
 * Runs in every page of the admin. Inside the app it plays the admin's own router: links lead to other
 * pages without a new document, and the app is asked first and told afterwards.
 */
import { connectToApp, retain } from '@ledgora/mobile-bridge/page';

/** What the app offers, by the names of the bridge's page API. */
type App = any;
/** A page of the admin begins: the app, where the page is, and what keeps the app's functions callable. */
type PageStart = (app: App, here: { pathname: string }, keep: typeof retain) => unknown;

declare global {
  interface Window {
    /** Asks the web view before a page is left, in browsers that don't do so by themselves. */
    leaveFor?: (url: string, replaces?: boolean) => true;
    /** Pages call it in a script of their own; it does nothing outside the app. */
    inApp(start: PageStart): void;
    __navBridge?: object;
  }
}

let registered = (_app: App) => {};
const app = new Promise<App>((resolve) => {
  registered = resolve;
});
const fetched = new Map<string, Promise<Response>>();
let starts: PageStart[] = [];
let turn = 0;
/**
 * Cancels the request for the previous page: browsers keep a second request for the same address
 * waiting until the first one has ended.
 */
let asking = new AbortController();

window.inApp = (start) => void starts.push(start);

const here = () => ({ pathname: location.pathname, search: location.search, hash: location.hash });

/** Links wait for this: the app must know the page before the user can leave it. */
let arrival = Promise.resolve();
let lastStatus = 200;
function arrive(status: number) {
  lastStatus = status;
  arrival = introduce(status);
  return arrival;
}

/** Tells the app what the page is, and then that it is there. */
async function introduce(status: number) {
  const own = turn;
  const begin = starts;
  starts = [];
  const { pathname } = location;
  const inside = await app;
  if (own !== turn) return;
  const { title } = document;
  await inside.setTitleBar({ title }, { pathname });
  if (status >= 400) return inside.errorPageShown({ httpStatus: status, pathname });
  for (const start of begin) await start(inside, { pathname }, retain);
  await inside.onPageLoad(here());
}

/** Scripts that come with a page's text don't run by themselves. */
function runScripts(main: Element) {
  for (const old of main.querySelectorAll('script')) {
    const script = document.createElement('script');
    // In a block, since the same page may come again, and its names with it.
    script.textContent = `{${old.textContent}}`;
    old.replaceWith(script);
  }
}

const get = (route: string, signal?: AbortSignal) =>
  fetch(route, { credentials: 'same-origin', signal });

function takeTurn() {
  asking.abort();
  asking = new AbortController();
  return ++turn;
}

async function show(route: string, change?: 'pushState' | 'replaceState') {
  const own = takeTurn();
  const ready = fetched.get(route);
  fetched.delete(route);
  const answer = await (ready ?? get(route, asking.signal)).catch(() => undefined);
  const text = await answer?.text().catch(() => undefined);
  if (own !== turn) return;
  const page = new DOMParser().parseFromString(text ?? '', 'text/html');
  const main = page.querySelector('main');
  // Anything else, such as the way to the login, needs a document of its own.
  if (!answer || !main || !page.querySelector('script[src="/page.js"]'))
    return window.leaveFor?.(route, false) || location.assign(route);
  if (change) history[change](null, '', route);
  document.title = page.title;
  document.querySelector('main')?.replaceWith(main);
  // Back in its history, the browser itself knows how far a page had been read.
  if (change) scrollTo(0, 0);
  runScripts(main);
  await arrive(answer.status);
}

function followLinks() {
  addEventListener('click', async (event) => {
    const link = event.composedPath().find((target) => target instanceof HTMLAnchorElement);
    const isOwn =
      link?.href.startsWith(`${location.origin}${store()}/`) && !/_blank/.test(link.target);
    if (!link || !isOwn || link.hasAttribute('download')) return;
    event.preventDefault();
    const { pathname, search, hash } = link;
    const isReplacing = link.rel === 'replace';
    const historyAction = isReplacing ? 'REPLACE' : 'PUSH';
    const navigation = { pathname, search, hash, historyAction };
    await arrival;
    if (await (await app).interceptNavigation(navigation))
      await show(pathname + search + hash, isReplacing ? 'replaceState' : 'pushState');
  });
  addEventListener('popstate', () => void show(location.pathname + location.search));
}

function statusOfPage() {
  const [entry] = performance.getEntriesByType('navigation') as { responseStatus?: number }[];
  return entry?.responseStatus || 200;
}

/** What people type may be the digits of a card, or tell who they are. So only marked fields are kept. */
const isKept = (field: Element) =>
  field instanceof HTMLSelectElement || field.hasAttribute('data-kept');

/** What was sent stands in the form again if a login or a failure came instead of the answer. */
function keepForms() {
  addEventListener('submit', ({ target }) => {
    const fields = [...(target as HTMLFormElement).elements]
      .filter(isKept)
      .map((field) => [field.getAttribute('name'), (field as HTMLInputElement).value]);
    sessionStorage.setItem(location.pathname, JSON.stringify(fields));
  });
  addEventListener('DOMContentLoaded', () => {
    if (statusOfPage() >= 400) return;
    const sent = sessionStorage.getItem(location.pathname) ?? '[]';
    sessionStorage.removeItem(location.pathname);
    for (const [name, value] of JSON.parse(sent) as [string, string][]) {
      const field = document.forms[0]?.elements.namedItem(name) as HTMLInputElement | null;
      if (field) field.value = value;
    }
  });
}
keepForms();

if (window.ReactNativeWebView) {
  connectToApp({
    register(offered: App) {
      retain(offered);
      registered(offered);
    },
    async prefetch(path: string) {
      const route = path.startsWith('/store/') ? path : `${store()}${path}`;
      const answer = get(route);
      fetched.set(route, answer);
      return (await answer).ok;
    },
  });
  window.__navBridge = {
    ...window.__navBridge,
    replaceRoute(route: string, replaces = true) {
      if (route !== location.pathname + location.search + location.hash)
        return void show(route, replaces ? 'replaceState' : 'pushState');
      // This route is shown already: only a page that is still loading is cancelled.
      takeTurn();
      void arrive(lastStatus);
    },
  };
  followLinks();
  addEventListener('load', () => void arrive(statusOfPage()));
}

const store = () => /^\/store\/[^/]+/.exec(location.pathname)?.[0] ?? '';
