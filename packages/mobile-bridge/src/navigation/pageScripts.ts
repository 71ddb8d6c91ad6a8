import { iife } from '../client/iife';

// Scripts that the app runs in admin pages. They are strings, because a phone's engine keeps no source code of
// functions.

export const SCROLL_POSITION_MESSAGE = 'SCROLL_POSITION';
export const RENDER_COMPLETED_MESSAGE = 'RENDER_COMPLETED';
export const LOCAL_ASSETS_COOKIE_NAME = '_dev_only_use_custom_assets_cdn';

/** Pages call these hooks even before their router has replaced the object. */
export const navBridgeScript = iife(`
  window.__navBridge ||= {
    handleNavigation() {},
    handleRouterReady() {},
    registerRouteHandler() {},
    unregisterRouteHandler() {},
  };
`);

export const preventZoomGestureScript = iife(`
  if (window.__zoomDisabled) return;
  window.__zoomDisabled = true;
  const disable = () => {
    const meta = document.createElement('meta');
    meta.name = 'viewport';
    meta.content =
      'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=0, viewport-fit=cover';
    document.head.append(meta);
  };
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', disable);
  else disable();
`);

/**
 * The page reports whether it is scrolled to the top, where pull-to-refresh works. After a touch of a list or a text
 * field that is scrolled down itself, it reports that it isn't, until the next touch: a report arrives too late for the
 * touch that causes it. A touch that the phone takes for a pull is cancelled, and changes nothing.
 */
export const scrollPositionScript = iife(`
  const frame = document.getElementById('AppFrameScrollable');
  let last;
  const tell = (isAtTop) => {
    if (isAtTop === last) return;
    last = isAtTop;
    const message = { action: '${SCROLL_POSITION_MESSAGE}', refreshControlEnabled: isAtTop };
    window.ReactNativeWebView.postMessage(JSON.stringify(message));
  };
  const look = () => tell((frame ? frame.scrollTop : window.scrollY) === 0);
  (frame ?? window).onscroll = look;
  document.ontouchstart = document.ontouchend = (event) => {
    if (event.composedPath().some((part) => part.scrollTop > 0)) tell(false);
    else look();
  };
  look();
`);

export const INPUT_MESSAGE = JSON.stringify({ action: 'INPUT' });

/**
 * For forms that may not tell the app of unsaved changes: reports that the user has entered something. A press counts,
 * too, since it may take a photo. What happens in a frame is only seen by the focus that goes there. The document may stay
 * for the next form, so each entry is reported.
 */
export const inputScript = iife(`
  if (window.__reportsInput) return;
  window.__reportsInput = true;
  const report = () => window.ReactNativeWebView.postMessage('${INPUT_MESSAGE}');
  for (const type of ['click', 'input']) addEventListener(type, report, true);
  addEventListener('blur', () => document.activeElement?.localName === 'iframe' && report());
`);

/** Adds these headers to the page's requests to its own origin only. */
export const httpHeaderInjectionScript = (headers: Record<string, string>) =>
  iife(`
  if (window.__httpHeadersInjected) return;
  window.__httpHeadersInjected = true;
  const added = Object.entries(${JSON.stringify(headers)});
  if (added.length === 0) return;

  const isOwn = (address) => {
    try {
      return new URL(address, location.origin).origin === location.origin;
    } catch {
      return true;
    }
  };

  const { fetch } = window;
  const withHeaders = (input, options) => {
    try {
      const request = input instanceof Request ? input : undefined;
      if (!isOwn(request ? request.url : String(input))) return options;
      const headers = new Headers(options?.headers ?? request?.headers);
      for (const [name, value] of added) if (!headers.has(name)) headers.set(name, value);
      return { ...options, headers };
    } catch {
      return options;
    }
  };
  if (fetch)
    window.fetch = (input, options) => fetch.call(window, input, withHeaders(input, options));

  const { open, send } = XMLHttpRequest.prototype;
  const addresses = new WeakMap();
  XMLHttpRequest.prototype.open = function (method, address) {
    addresses.set(this, address);
    return open.apply(this, arguments);
  };
  XMLHttpRequest.prototype.send = function () {
    try {
      if (isOwn(String(addresses.get(this))))
        for (const [name, value] of added) this.setRequestHeader(name, value);
    } catch {}
    return send.apply(this, arguments);
  };
`);

/** Makes the admin load its scripts from a developer's computer, or stops that. */
export const localAssetsCookieScript = (enable = true) =>
  iife(`
  try {
    document.cookie = '${LOCAL_ASSETS_COOKIE_NAME}=${enable ? 'true; path=/' : '; path=/; max-age=0'}';
  } catch {}
`);

/**
 * Lets the page close without asking about unsaved changes, since the user has agreed to lose them. The page's own
 * `beforeunload` listeners run before any that is added now, so the event itself is disabled.
 */
export const leaveUnaskedScript = iife(`
  window.onbeforeunload = null;
  const { prototype } = BeforeUnloadEvent;
  prototype.preventDefault = () => {};
  Object.defineProperty(prototype, 'returnValue', { set() {} });
`);

/** Whether the page would ask before it is left. */
export const hasUnsavedChangesScript = iife(`
  let hasChanges = false;
  const event = new Event('beforeunload', { cancelable: true });
  event.preventDefault = () => (hasChanges = true);
  window.dispatchEvent(event);
  return hasChanges;
`);
