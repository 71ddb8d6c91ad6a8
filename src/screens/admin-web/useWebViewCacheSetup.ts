import { useI18n } from '@ledgora/i18n';
import { getRedirectPathIfTfaChallenge } from '@ledgora/identity';
import { createSamePersonLogin } from '@ledgora/mobile-bridge';
import { getInstallId } from '@ledgora/platform';
import { useEffect, useEffectEvent } from 'react';
import { useIdentityContext } from '#core/account';
import { useActiveShop, useRootBusinessPublicUuid } from '#core/business';
import { useIsKivaroEnabled, useUnstableCanaryEnabled } from '#core/flags';
import { ADMIN_WEB_HOST, IDENTITY_SERVICE_APPS } from '#core/settings';
import { getKivaroState, resetKivaroState, setKivaroState } from './kivaroState';
import { signInAgain, useLatestIdentity } from './latestIdentity';
import { mobileBridgeManager } from './mobileBridgeManager';
import { mobileBridgeHeaderStrings } from './strings';
import { useGlobalDeeplinkHandlers } from './useGlobalDeeplinkHandlers';
import { useMobileBridgeAnalytics } from './useMobileBridgeAnalytics';

const canaryHeaders = { 'Vendrix-Force-Canary': 'unstable' };
const noHeaders = {};

/**
 * Preloads web views for the current user and shop, and discards them when one of these changes.
 */
export function useWebViewCacheSetup() {
  const [{ locale }] = useI18n(mobileBridgeHeaderStrings);
  const email = useIdentityContext().account?.email;
  const identity = useLatestIdentity();
  const shopDomain = useActiveShop().activeShop?.shopDomain;
  const businessUuid = useRootBusinessPublicUuid();
  const headers: Record<string, string> = useUnstableCanaryEnabled() ? canaryHeaders : noHeaders;
  const analytics = useMobileBridgeAnalytics();
  const handleLink = useGlobalDeeplinkHandlers();

  const setUp = useEffectEvent((shopDomain: string, currentEmail: string) => {
    const { audienceId, scopes } = IDENTITY_SERVICE_APPS['toravel-admin'];
    mobileBridgeManager.setupWebViewCache({
      globalDeeplinkHandlers: [handleLink],
      shopDomain,
      locale,
      currentEmail,
      analytics,
      async authenticateWebviews(url) {
        const { account, identityClient } = identity.current;
        if (!account) return;
        await identityClient.authenticateWebviews(
          account,
          audienceId,
          scopes.join(' '),
          `https://${ADMIN_WEB_HOST}`,
          new URL(url).pathname,
          { optionalAdditionalHeaders: headers },
        );
      },
      getRedirectPathIfTfaChallenge,
      async login(options) {
        const deviceInstallId = await getInstallId();
        return createSamePersonLogin(signInAgain(identity))({ ...options, deviceInstallId });
      },
      clearAllWebviewCookies: () => identity.current.identityClient.clearAllWebviewCookies(),
      clearLeftWebviewCookies: () => identity.current.identityClient.clearLeftWebviewCookies(),
      isToravelWebViewEnabled: true,
      fabricSupportEnabled: true,
      httpHeaders: headers,
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: discards pages with old headers
  useEffect(() => {
    mobileBridgeManager.reset();
    mobileBridgeManager.resetProtectedIds();
    resetKivaroState();
    if (shopDomain && email) setUp(shopDomain, email);
  }, [shopDomain, email, headers]);

  const isKivaroEnabled = useIsKivaroEnabled();
  const kivaroUrl =
    isKivaroEnabled && businessUuid
      ? `https://${ADMIN_WEB_HOST}/banking/${businessUuid}/kivaro`
      : undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new set-up has discarded the page
  useEffect(() => {
    if (!isKivaroEnabled) forgetKivaro();
    else if (kivaroUrl && shopDomain && email) preloadKivaro(kivaroUrl);
  }, [kivaroUrl, email, headers, isKivaroEnabled, shopDomain]);
}

const findKivaroClient = () => {
  const { clientId } = getKivaroState();
  return clientId === undefined ? undefined : mobileBridgeManager.getWebViewClientById(clientId);
};

/** Closes the assistant's web view for good: it holds too much data to be reused. */
function forgetKivaro() {
  const client = findKivaroClient();
  mobileBridgeManager.resetProtectedIds();
  resetKivaroState();
  if (client) mobileBridgeManager.releaseWebViewClient(client, true);
}

/** Preloads the assistant, so that it opens at once and continues where the user left it. */
function preloadKivaro(url: string) {
  const known = findKivaroClient();
  if (known?.state.initialAdminUrl.peek() === url) return;
  const client = known ?? mobileBridgeManager.getWebViewClient();
  client.state.initialAdminUrl.value = url;
  client.loadUrlWithoutHistory(url).catch(() => {});
  mobileBridgeManager.addProtectedId(client.id);
  setKivaroState({ clientId: client.id });
}
