import { isToravelAdmin, isToravelAdminHost } from '@ledgora/identity';
import { linking } from '@ledgora/platform';
import { signal } from '@preact/signals-core';
import { createToravelAdminUrl, isLegacyAdminUrl, parseUrl } from '../addresses/adminUrls';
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

/** Here a shop lets apps in. These pages can't be shown inside the app. */
export const NON_EMBEDDED_APPS_PATHNAME = /^\/(?:admin|store\/[^/]+)\/api_permissions\/./;

type Client = Extendable<
  BaseWebViewClient &
    AnalyticsMembers &
    AdminStateMembers &
    AdminWebviewMembers &
    AuthMembers &
    LegacyAuthMembers
>;

/** Moves a web view to another page of the admin: by the page's own router where it can. */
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

    async function move(url: URL, replaces: boolean, isLeaving?: boolean) {
      track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_ATTEMPT, url.href);
      try {
        const answer = await changeRoute(url, replaces, isLeaving);
        if (answer) {
          client.injectJavaScript(state.injectedJavaScript.peek());
          track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_SUCCESS, url.href);
          // A page that has nowhere to go reports no arrival.
          if (answer === 'there') client.transitionToIdle();
          return;
        }
        track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_INVALID, url.href);
      } catch {
        track(MobileBridgeStandardEvent.NAV_BRIDGE_LOAD_FAILED, url.href);
      }
      // Only links lead to further pages.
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
      // Without the store in it, the address opens a screen, if a page of our own asks for it.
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
        // Only another document stops the one that is on its way.
        if (isLeaving && client.isLoading()) await client.loadUrlExtension(url.href);
        else await move(url, true, isLeaving);
      },
      async navigateToAdminPage(address) {
        const hasFailed = WebViewStateHelpers.isError(state.webViewState.peek());
        state.webViewState.value = 'loading';
        const url = new URL(address);
        if (opensOutside(url)) return;
        const target = await resolve(url);
        state.initialAdminUrl.value = target.href;
        // Whoever signs in now loads that address afterwards.
        const isTaken =
          client.handlePendingOrStaleAuth() ||
          client.handlePendingLegacyAuth() ||
          client.isAuthenticating();
        if (isTaken) return;
        try {
          // A page of an error may stand at this very address, and would stay. One that is leaving goes.
          if (hasFailed || client.isLeaving()) await client.loadUrlExtension(target.href);
          else await move(target, true);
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
