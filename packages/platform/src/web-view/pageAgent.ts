/**
 * Runs first in every page that the local service serves into a frame. A phone can observe the
 * pages of its web views, but a browser hides pages of other origins, so this script reports what
 * they do.
 */
import {
  type FromPage,
  isUntrusted,
  type PageRecord,
  requestField,
  type ToPage,
} from './pageProtocol';
import { blobReader } from './pageScripts';

/** The part of the browser's Navigation API that is needed here. */
interface NavigateEvent extends Event {
  destination: { url: string; sameDocument: boolean };
  navigationType: 'push' | 'replace' | 'reload' | 'traverse';
  downloadRequest: string | null;
  formData: FormData | null;
  hashChange: boolean;
  sourceElement?: Element | null;
}
declare const navigation: EventTarget;

const appOrigin = `http://ledgora.localhost${location.port && `:${location.port}`}`;
/** The browser's own `fetch`. `followRequests` replaces the page's with one that depends on the simulated network. */
const { fetch } = window;
const readBlob = run(`return ${blobReader}`) as (url: string) => Promise<string>;
const ownScript = document.currentScript;
const record = ownScript?.dataset.record;
ownScript?.remove();
/**
 * How many frames are between this page and the app. Older versions of Firefox only reveal it for the page itself.
 */
const framesBetween = record ? 0 : [...(location.ancestorOrigins ?? [])].indexOf(appOrigin);

let appWindow: Window = window;
for (let i = 0; i <= framesBetween; i++) appWindow = appWindow.parent;
const tell = (message: FromPage) => appWindow.postMessage({ webView: message }, appOrigin);

if (record || framesBetween > 0)
  Object.assign(window, {
    ReactNativeWebView: {
      postMessage: (text: unknown) => tell({ type: 'message', text: String(text) }),
    },
  });
// Inside a frame, the browser would allow these dialogs whatever the page around it may do.
if (isUntrusted(location))
  Object.assign(window, { alert() {}, confirm: () => false, prompt: () => null });
if (record) followPage(JSON.parse(record));

function followPage({ id, script, userAgent, state }: PageRecord) {
  followHistory(state);
  const isAsked = 'navigation' in window;
  if (isAsked) followNavigation();
  followClicks();
  if (!isAsked) followLinksAndForms();
  followPulls();
  followRequests();
  window.open = (url) => {
    // Phones open a new window only after a press.
    const isPressed = navigator.userActivation?.isActive ?? true;
    if (url && isPressed) tell({ type: 'newWindow', url: new URL(url, document.baseURI).href });
    return null;
  };
  new MutationObserver(() => tell({ type: 'titled', title: document.title })).observe(
    document.head,
    { childList: true, subtree: true },
  );
  if (userAgent) Object.defineProperty(navigator, 'userAgent', { get: () => userAgent });
  addEventListener('load', () =>
    // After the page's own "load" listeners.
    setTimeout(() => {
      const [entry] = performance.getEntriesByType('navigation') as { responseStatus?: number }[];
      tell({ type: 'ended', status: entry?.responseStatus || 200, title: document.title });
    }),
  );
  tell({ type: 'started', url: location.href, id });
  run(script);
}

function run(script: string): unknown {
  return new Function(script)();
}

/** Keeps the page from navigating by itself: the app decides, and loads the next page. */
function followNavigation() {
  navigation.addEventListener('navigate', (event) => {
    const { destination, navigationType, downloadRequest, formData, hashChange, sourceElement } =
      event as NavigateEvent;
    const { url, sameDocument } = destination;
    const replaces = navigationType !== 'push';
    if (sameDocument && !(hashChange && !replaces)) return;
    event.preventDefault();
    if (downloadRequest !== null || url.startsWith('data:'))
      void offerFile(url, sourceElement?.getAttribute('type'), downloadRequest);
    else if (sameDocument) {
      location.replace(url);
      tell({ type: 'route', url, state: null, replaces: false });
    } else if (navigationType === 'reload') tell({ type: 'travel', steps: 0 });
    else if (formData) void sendForm(url, formData, sourceElement);
    else tell({ type: 'leaving', url, replaces });
  });
}

/**
 * Safari before 26.2 and Firefox before 147 have no event for a page that is left. There, links and
 * forms are intercepted, and the local service's own scripts call `leaveFor`.
 */
function followLinksAndForms() {
  const leave = (url: string, replaces: boolean) => tell({ type: 'leaving', url, replaces });
  Object.assign(window, {
    leaveFor(url: string, replaces = true) {
      leave(new URL(url, document.baseURI).href, replaces);
      return true;
    },
  });
  addLastListener('click', (event) => {
    const link = event.composedPath().find((target) => target instanceof HTMLAnchorElement);
    if (event.defaultPrevented || !link?.href) return;
    const { href, type, download } = link;
    event.preventDefault();
    if (link.hasAttribute('download') || href.startsWith('data:'))
      void offerFile(href, type, download);
    else if (link.hash && href.split('#')[0] === location.href.split('#')[0]) {
      location.replace(href);
      tell({ type: 'route', url: href, state: null, replaces: false });
    } else leave(href, false);
  });
  addLastListener('submit', (event) => {
    if (event.defaultPrevented || !(event.target instanceof HTMLFormElement)) return;
    event.preventDefault();
    const form = event.target;
    const data = new FormData(form, event.submitter);
    if (form.method === 'post') return void sendForm(form.action, data, form);
    const address = new URL(form.action);
    address.search = String(new URLSearchParams([...data].map(([k, v]) => [k, String(v)])));
    leave(address.href, false);
  });
}

async function offerFile(address: string, type?: string | null, name?: string | null) {
  const url = address.startsWith('blob:') ? await readBlob(address).catch(() => address) : address;
  const mimeType = /^data:([^;,]+)/.exec(url)?.[1] ?? (type || undefined);
  tell({ type: 'download', url, mimeType, suggestedFilename: name || undefined });
}

/** Calls the listener after the page's own ones, which may have handled the event. */
function addLastListener<Type extends 'click' | 'submit'>(
  type: Type,
  listener: (event: WindowEventMap[Type]) => void,
) {
  const options = { capture: true };
  addEventListener(type, () => addEventListener(type, listener, { once: true }), options);
}

async function sendForm(url: string, data: FormData, sender?: Element | null) {
  const enctype = (sender?.closest('form') ?? (sender as HTMLButtonElement | null)?.form)?.enctype;
  const hasFiles = enctype === 'multipart/form-data';
  const body = hasFiles ? data : new URLSearchParams([...data].map(([k, v]) => [k, String(v)]));
  const request = new Request(url, { method: 'POST', body });
  const contentType = request.headers.get('content-type') ?? '';
  const form = { contentType, body: await request.blob() };
  tell({ type: 'leaving', url, replaces: false, form });
}

/** Intercepts links that the browser would open elsewhere: in new windows, and in other apps. */
function followClicks() {
  addEventListener('click', ({ isTrusted }) => isTrusted && tell({ type: 'pressed' }), true);
  addEventListener('click', (event) => {
    const link = event.composedPath().find((target) => target instanceof HTMLAnchorElement);
    if (event.defaultPrevented || !link?.href || link.hasAttribute('download')) return;
    const isForApp = !/^(https?|data|blob|javascript|about):$/.test(link.protocol);
    if (!isForApp && (!link.target || link.target === '_self')) return;
    event.preventDefault();
    if (isForApp) tell({ type: 'leaving', url: link.href, replaces: false });
    // On a phone the page is the whole window, so these links open in the page itself.
    else if (link.target === '_top' || link.target === '_parent') location.href = link.href;
    else tell({ type: 'newWindow', url: link.href });
  });
}

/**
 * Reports when the user pulls the page down, which may reload it. The app around the frame doesn't
 * receive the frame's own events.
 */
function followPulls() {
  let last = 0;
  const pull = (by: number) => scrollY <= 0 && by !== 0 && tell({ type: 'pull', by });
  const heightOf = ({ touches }: TouchEvent) => touches[0]?.screenY ?? last;
  addEventListener('wheel', ({ deltaY }) => pull(-deltaY), { passive: true });
  addEventListener('touchstart', (event) => (last = heightOf(event)), { passive: true });
  addEventListener(
    'touchmove',
    (event) => {
      const height = heightOf(event);
      // The app receives it as a wheel's movement, which counts half as much as a finger's.
      pull((height - last) * 2);
      last = height;
    },
    { passive: true },
  );
}

const sending = new Map<number, (isSent: boolean) => void>();

/** Makes the page's requests depend on the simulated network, too. */
function followRequests() {
  let last = 0;
  window.fetch = async (input: RequestInfo | URL, init?: RequestInit) => {
    const id = ++last;
    const isSent = await new Promise<boolean>((resolve) => {
      sending.set(id, resolve);
      tell({ type: 'sending', id });
    });
    sending.delete(id);
    if (!isSent) throw new TypeError('Failed to fetch');
    return fetch.call(window, input as RequestInfo, init);
  };
}

/**
 * The app keeps the page's history. The browser's own doesn't change, so that its back button
 * remains the app's.
 */
function followHistory(state: unknown) {
  const replaceState = history.replaceState.bind(history);
  const change = (replaces: boolean) => (state: unknown, _: string, url?: string | URL | null) => {
    replaceState(state, '', url);
    tell({ type: 'route', url: location.href, state, replaces });
  };
  const travel = (steps: number) => tell({ type: 'travel', steps });
  replaceState(
    state ?? null,
    '',
    location.href.replace(new RegExp(`[?&]${requestField}=[^&#]*`), ''),
  );
  Object.assign(history, {
    pushState: change(false),
    replaceState: change(true),
    back: () => travel(-1),
    forward: () => travel(1),
    go: (steps = 0) => travel(steps),
  });

  addEventListener('message', ({ source, origin, data }) => {
    const message: ToPage | undefined = data?.webView;
    if (source !== appWindow || origin !== appOrigin || !message) return;
    if (message.type === 'route') {
      replaceState(message.state, '', message.url);
      dispatchEvent(new PopStateEvent('popstate', { state: message.state }));
      return;
    }
    if (message.type === 'sent') return sending.get(message.id)?.(message.isSent);
    const { id, script } = message;
    if (id === undefined) return void run(script);
    try {
      tell({ type: 'result', id, json: JSON.stringify(run(script)) ?? 'null' });
    } catch (error) {
      tell({ type: 'result', id, error: String(error) });
    }
  });
}
