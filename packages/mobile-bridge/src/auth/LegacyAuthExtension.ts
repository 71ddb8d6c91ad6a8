import {
  generateLegacyAuthenticatedUrl,
  isAuthenticateUrl,
  isLegacyAdmin,
  isLegacyAdminRootUrl,
  isLoginUrl,
} from '../addresses/adminUrls';
import type { BaseWebViewClient, Extendable } from '../types/client';
import { type MobileBridgeEventType, MobileBridgeStandardEvent } from '../types/events';
import type { AdminStateMembers, AnalyticsMembers, LegacyAuthMembers } from '../types/members';
import { type AuthLease, WebviewAuthStateManager } from './AuthStateManager';

const MAX_RETRIES = 3;

type Client = Extendable<BaseWebViewClient & AnalyticsMembers & AdminStateMembers>;

/** Signs a web view in to the older admin, on the shop's own domain, by a URL with a token. */
export class LegacyAuthExtension {
  extend(client: Client): LegacyAuthMembers & { dispose(): void } {
    const { state } = client;
    let lease: AuthLease | undefined;
    let isAuthenticating = false;
    let retryCount = 0;
    let retry: ReturnType<typeof setTimeout> | undefined;

    const track = (type: MobileBridgeEventType, url?: string) =>
      client.analytics.peek()?.trackEvent({ type, ...(url && { payload: { url } }) });
    const loadInitialPage = () => void client.loadUrl(state.initialAdminUrl.peek());

    function begin() {
      isAuthenticating = true;
      lease?.start();
      track(MobileBridgeStandardEvent.AUTH_LEGACY_ATTEMPT);
    }
    function giveUp() {
      retryCount = 0;
      isAuthenticating = false;
      lease?.end();
      state.webViewState.value = {
        type: 'error',
        retryable: true,
        reason: 'legacy-admin-auth: retry limit exceeded',
      };
      track(MobileBridgeStandardEvent.AUTH_LEGACY_FAILURE);
    }

    async function signIn(
      shopDomain: string,
      generateToken: () => Promise<string | undefined>,
    ): Promise<void> {
      // A shop that rejects the token redirects here each time.
      if (retryCount >= MAX_RETRIES) return giveUp();
      const address = await generateLegacyAuthenticatedUrl(
        state.initialAdminUrl.peek(),
        shopDomain,
        generateToken,
        client.analytics.peek(),
      );
      if (isAuthenticating || !address) retryCount++;
      if (address) {
        if (!isAuthenticating) begin();
        void client.loadUrl(address);
      } else {
        loadInitialPage();
        track(MobileBridgeStandardEvent.AUTH_LEGACY_RETRY);
      }
    }

    function retryFromRoot() {
      if (retryCount >= MAX_RETRIES) return giveUp();
      retryCount++;
      retry = setTimeout(loadInitialPage, 1000 * retryCount ** 2 + 1000);
      track(MobileBridgeStandardEvent.AUTH_LEGACY_RETRY);
    }

    return {
      initializeLegacyAuthExtension(generateLegacyPasswordlessToken) {
        lease = WebviewAuthStateManager.obtainLease();
        client.insertRequestInterceptor(async ({ url }, next) => {
          const shopDomain = state.shopDomain.peek();
          if (!shopDomain) return false;
          clearTimeout(retry);
          if (isLegacyAdminRootUrl(url, shopDomain)) {
            retryFromRoot();
            return false;
          }
          if (isLoginUrl(url, shopDomain)) {
            await signIn(shopDomain, generateLegacyPasswordlessToken);
            return false;
          }
          if (!isAuthenticating && isAuthenticateUrl(url, shopDomain)) begin();
          if (!isAuthenticating) track(MobileBridgeStandardEvent.FULL_PAGE_LOAD_ATTEMPT, url);
          return next();
        });
        client.addLoadEndedListener(({ url }) => {
          const shopDomain = state.shopDomain.peek();
          if (!isAuthenticating) {
            if (url) track(MobileBridgeStandardEvent.FULL_PAGE_LOAD_SUCCESS, url);
            return;
          }
          const isUnderWay = isLoginUrl(url, shopDomain) || isAuthenticateUrl(url, shopDomain);
          if (isUnderWay || !isLegacyAdmin(url)) return;
          isAuthenticating = false;
          retryCount = 0;
          lease?.success();
          track(MobileBridgeStandardEvent.AUTH_LEGACY_SUCCESS);
        });
      },
      isLegacyAuthenticating: () => isAuthenticating,
      handlePendingLegacyAuth() {
        const pending = !state.isToravelWebViewEnabled.peek() && lease?.getPendingAuth();
        if (!pending) return false;
        void pending.then(() => client.loadWithInterceptors({ url: state.initialAdminUrl.peek() }));
        return pending;
      },
      dispose: () => clearTimeout(retry),
    };
  }
}
