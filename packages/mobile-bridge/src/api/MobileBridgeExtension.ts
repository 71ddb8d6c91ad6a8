import { isToravelAdmin } from '@ledgora/identity';
import { appState, onceSeenFor, parseUrl } from '@ledgora/platform';
import { signal } from '@preact/signals-core';
import {
  appStoreHost,
  CACHED_WEBVIEW_PATH,
  getToravelHost,
  isLegacyAdminUrl,
} from '../addresses/adminUrls';
import { openForPage } from '../client/openForPage';
import { PromiseController } from '../client/PromiseController';
import { composeDeeplinkHandlers } from '../navigation/deeplinkHandlers';
import { createMobileBridgeAPI } from '../rpc/createMobileBridgeAPI';
import type { WebRequest } from '../types/client';
import {
  MobileBridgeErrorEvent,
  type MobileBridgeEventType,
  MobileBridgeStandardEvent,
} from '../types/events';
import type { MobileBridgeClient, MobileBridgeMembers, PageApi } from '../types/members';
import { createPageApi } from './createPageApi';

/** The ids by which a screen can remove these interceptors: `removeRequestInterceptor(id)`. */
export const DEEPLINK_INTERCEPTOR_ID = 'deeplink_interceptor';
export const INTERCEPT_FULL_RELOAD_ID = 'intercept_full_reload';

/** Time for the user to leave the page that had opened another app, after returning from that. */
const RETURN_MS = 2000;

export type PageApiClient = Omit<MobileBridgeClient, keyof MobileBridgeMembers | 'extend'>;
/** Overrides members of the page API, or adds some. */
export type GetOverrideApi = (client: PageApiClient) => PageApi | undefined;

/** Gives the page its API, and passes deep links in the page to the app. */
export class MobileBridgeExtension {
  constructor(private readonly getOverrideApi?: GetOverrideApi) {}

  extend(client: PageApiClient): MobileBridgeMembers & { dispose(): void } {
    const override = this.getOverrideApi?.(client);
    const initializeMobileBridgeApi = (): PageApi => ({ ...createPageApi(client), ...override });
    const api = initializeMobileBridgeApi();
    const shared = signal({ mobileBridgeAPI: api });
    const readiness = new PromiseController();
    let register: ((api: PageApi) => Promise<void>) | undefined;
    const track = (type: MobileBridgeEventType, payload: { url?: string; pathname?: string }) =>
      client.analytics.peek()?.trackEvent({ type, payload });

    const page = createMobileBridgeAPI(client, api, (registerApi) => {
      register = registerApi;
      void registerApi(api);
      readiness.resolve();
    });
    const dispose = setupInterceptors(client, track);

    return {
      async prefetch(path) {
        await readiness.promise;
        const pathname = path.replace(/^\/admin\//, '/');
        try {
          const answer = await page.call('prefetch', pathname);
          track(
            answer
              ? MobileBridgeStandardEvent.PREFETCH_SUCCESS
              : MobileBridgeStandardEvent.PREFETCH_FAILURE,
            { pathname },
          );
          return Boolean(answer);
        } catch {
          track(MobileBridgeStandardEvent.PREFETCH_FAILURE, { pathname: path });
          return false;
        }
      },
      getMobileBridgeAPI: () => shared.peek().mobileBridgeAPI,
      updateMobileBridgeAPI(members) {
        if (!members) return;
        Object.assign(api, initializeMobileBridgeApi(), members);
        shared.value = { mobileBridgeAPI: { ...api } };
        void register?.(api);
      },
      clearDeeplinkHandlers() {
        client.globalDeeplinkHandler.value = [];
        client.screenDeeplinkHandler.value = [];
        client.removeRequestInterceptor(DEEPLINK_INTERCEPTOR_ID);
        client.removeRequestInterceptor(INTERCEPT_FULL_RELOAD_ID);
      },
      dispose,
    };
  }
}

function setupInterceptors(
  client: PageApiClient,
  track: (type: MobileBridgeEventType, payload: { url: string }) => void,
) {
  const { state, flowManager } = client;
  const stack = () => flowManager.screenManager.mobileBridgeStack;

  /** The screen's own handlers come first; they are for trusted pages only. */
  function followInApp({ url, from }: WebRequest): boolean {
    const handle = composeDeeplinkHandlers([
      ...((from === 'page' && client.screenDeeplinkHandler.peek()) || []),
      ...(client.globalDeeplinkHandler.peek() ?? []),
    ]);
    const dismissModal = stack()?.peek()?.mobileBridge.dismissModal;
    return handle({ url: new URL(url), dismissModal, reload: client.reload });
  }
  const isOwnHost = (host: string) =>
    host === appStoreHost || host === getToravelHost(state.shopDomain.peek() ?? '');

  /** Untrusted pages can open another app without a press, so they may do it only once until the next one. */
  let hasOpenedApp = false;
  const allowAgain = () => {
    hasOpenedApp = false;
  };
  client.addPressListener(allowAgain);
  const stop = appState.subscribe((name) => {
    if (name === 'active') onceSeenFor(RETURN_MS, allowAgain);
  });
  client.addRequestInterceptor((request, next) => {
    const { protocol, host = '', pathname } = parseUrl(request.url) ?? {};
    const isShown =
      protocol === 'https:' && isOwnHost(host) && pathname === stack()?.peek()?.pathname;
    // A frame inside a trusted page can request another app, and can't be told from the page.
    const isUntrusted = request.from === 'untrusted' || protocol !== 'https:';
    const mayOpenApp = request.from !== 'app' && !(isUntrusted && hasOpenedApp);
    try {
      if (mayOpenApp && !isShown && followInApp(request)) {
        hasOpenedApp ||= isUntrusted;
        return false;
      }
    } catch {
      // A handler that throws hasn't handled the link: the page may open it.
    }
    return next();
  }, DEEPLINK_INTERCEPTOR_ID);

  client.addRequestInterceptor(async ({ url, from, isRedirect }, next) => {
    const screens = stack()?.getAll() ?? [];
    const isElsewhere =
      (from !== 'app' || isRedirect) &&
      screens.some(({ pathname }) => !pathname.endsWith(CACHED_WEBVIEW_PATH)) &&
      !url.endsWith(CACHED_WEBVIEW_PATH) &&
      isToravelAdmin(url) &&
      parseUrl(url)?.pathname !== screens.at(-1)?.pathname;
    if (isElsewhere) {
      const { pathname, hash, search } = new URL(url);
      // Another site may have loaded in a screen that has never shown its own page.
      const site = flowManager.otherSite.peek();
      const wasShown =
        state.webViewState.peek() === 'idle' && (!site || site.comeBack !== undefined);
      // A screen whose page never loaded is reused, and the app's own loads open no screen.
      const isReplacing = from === 'app' || (isRedirect && !wasShown);
      const historyAction = isReplacing ? 'REPLACE' : 'PUSH';
      const navigation = { pathname, hash, search, historyAction };
      if (!(await flowManager.interceptNavigation(navigation))) return false;
    }
    return next();
  }, INTERCEPT_FULL_RELOAD_ID);

  /** Opens a link outside the app; phones require a press for each. */
  async function openOutside(url: string) {
    try {
      await openForPage(url);
      track(MobileBridgeStandardEvent.EXTERNAL_LINK_HANDLED, { url });
      return true;
    } catch {
      track(MobileBridgeErrorEvent.NEW_WINDOW_ERROR, { url });
      return false;
    }
  }
  client.addCreateWindowRequestInterceptor((request, next) => {
    const { url, from } = request;
    if (from === 'untrusted') {
      if (hasOpenedApp || parseUrl(url)?.protocol !== 'https:') return false;
      hasOpenedApp = true;
      return openOutside(url);
    }
    state.webViewState.value = 'idle';
    try {
      if (followInApp(request)) {
        track(MobileBridgeStandardEvent.DEEPLINK_HANDLED, { url });
        return true;
      }
    } catch {
      track(MobileBridgeErrorEvent.NEW_WINDOW_ERROR, { url });
    }
    return next();
  });
  client.addCreateWindowRequestInterceptor(({ url }, next) => {
    if (!isLegacyAdminUrl(url, state.shopDomain.peek()) && !isToravelAdmin(url)) return next();
    void client.pushAdminPage(new URL(url));
    return true;
  });
  client.addCreateWindowRequestInterceptor(({ url }) => openOutside(url));
  return stop;
}
