import { isToravelAdmin, isToravelAdminHost } from '@ledgora/identity';
import { linking, parseUrl } from '@ledgora/platform';
import { signal } from '@preact/signals-core';
import { createToravelAdminUrl, isLegacyAdminUrl } from '../addresses/adminUrls';
import type { BaseWebViewClient, Extendable } from '../types/client';
import { type MobileBridgeEventType, MobileBridgeStandardEvent } from '../types/events';
import type {
  AdminStateMembers,
  AdminWebviewMembers,
  AnalyticsMembers,
  AuthMembers,
  LegacyAuthMembers,
  NavigationMembers,
  UrlResolver,
} from '../types/members';
import { WebViewStateHelpers } from '../types/webViewState';
import { createNavBridgeScriptRunner } from './createNavBridgeScriptRunner';
import { leaveUnaskedScript } from './pageScripts';

/** Where a shop grants permissions to other apps. These pages can't be embedded. */
export const NON_EMBEDDED_APPS_PATHNAME = /^\/(?:admin|store\/[^/]+)\/api_permissions\/./;

type Client = Extendable<
  BaseWebViewClient &
    AnalyticsMembers &
    AdminStateMembers &
    AdminWebviewMembers &
    AuthMembers &
    LegacyAuthMembers
>;

/** Navigates a web view to another admin page, by the page's own router if possible. */
export class NavigationExtension {
  extend(client: Client): NavigationMembers & { dispose(): void } {
    const { state } = client;
    const urlResolver = signal<UrlResolver | undefined>(undefined);
    const changeRoute = createNavBridgeScriptRunner(client);
    const track = (type: MobileBridgeEventType, url: string) =>
      client.analytics.peek()?.trackEvent({ type, payload: { url } });

    function opensOutside({ pathname, href }: URL): boolean {
      if (!NON_EMBEDDED_APPS_PATHNAME.test(pathname)) return false;
      track(MobileBridgeStandardEvent.EXTERNAL_LINK_HANDLED, href);
      state.webViewState.value = { type: 'externalAppLaunched', url: href };
      linking.openURL(href).catch(() => {});
      return true;
    }

    async function move(url: URL, replaces: boolean, isLeaving?: boolean, isFullLoad?: boolean) {
      track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_ATTEMPT, url.href);
      try {
        const answer = !isFullLoad && (await changeRoute(url, replaces, isLeaving));
        if (answer) {
          client.injectJavaScript(state.injectedJavaScript.peek());
          track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_SUCCESS, url.href);
          // The page is there already, and won't report that it has loaded. Only on the way back the address changes
          // first, and the page that the user has left is still visible.
          const isOnWayBack = state.webViewState.peek() === 'popping' && !isLeaving;
          if (answer === 'there' && !isOnWayBack) client.transitionToIdle();
          return;
        }
        track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_INVALID, url.href);
      } catch {
        track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_FAILED, url.href);
      }
      // The user has left this page already. Its question would appear above the next screen.
      if (replaces) client.injectJavaScript(leaveUnaskedScript);
      // A replaced page is the app's request; a pushed one follows the page's link.
      await client.loadUrlExtension(url.href, replaces ? 'app' : 'page');
    }

    async function resolve(url: URL): Promise<URL> {
      const resolver = urlResolver.peek();
      if (!resolver || !state.isToravelWebViewEnabled.peek()) return url;
      try {
        return new URL(await resolver(url.href));
      } catch {
        track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_FAILED, url.href);
        return url;
      }
    }

    client.addRequestInterceptor(({ url, from }, next) => {
      const page = parseUrl(url);
      const shopDomain = state.shopDomain.peek();
      const [prefix, store] = /^(\/store\/[^/]+)?\/admin(?=\/|$)/.exec(page?.pathname ?? '') ?? [];
      // A trusted page's link without the store in its path opens a screen of its own.
      if (page && prefix && (store || from !== 'page') && shopDomain && isToravelAdminHost(url)) {
        const path = page.pathname.slice(prefix.length);
        void client.loadUrlExtension(createToravelAdminUrl(shopDomain, path), from);
        return false;
      }
      const isAdmin = isToravelAdmin(url) || isLegacyAdminUrl(url, shopDomain);
      const isWithinSite = isAdmin && parseUrl(client.pageUrl())?.origin === page?.origin;
      return (page?.hash && isWithinSite) || next();
    });

    return {
      urlResolver,
      async pushAdminPage(url) {
        if (!opensOutside(url)) await move(url, false);
      },
      async replaceAdminPage(url, isLeaving) {
        if (opensOutside(url)) return;
        // Only loading another document stops the one in progress.
        await move(url, true, isLeaving, isLeaving && client.isLoading());
      },
      async navigateToAdminPage(address) {
        const hasFailed = WebViewStateHelpers.isError(state.webViewState.peek());
        state.webViewState.value = 'loading';
        const url = new URL(address);
        if (opensOutside(url)) return;
        const target = await resolve(url);
        state.initialAdminUrl.value = target.href;
        // A sign-in in progress loads that address afterwards.
        const isTaken =
          client.handlePendingOrStaleAuth() ||
          client.handlePendingLegacyAuth() ||
          client.isAuthenticating();
        if (isTaken) return;
        try {
          // An error page may have this very address, and a page that is being replaced can't navigate.
          await move(target, true, false, hasFailed || client.isLeaving());
        } finally {
          client.clearHistory();
        }
      },
      dispose() {
        urlResolver.value = undefined;
      },
    };
  }
}
