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

/** Keeps web views ready for the present person and shop, and for nobody else. */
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: pages loaded with other headers are of no use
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: after each set-up the page is gone
  useEffect(() => {
    if (!isKivaroEnabled) forgetKivaro();
    else if (kivaroUrl && shopDomain && email) preloadKivaro(kivaroUrl);
  }, [kivaroUrl, email, headers, isKivaroEnabled, shopDomain]);
}

const findKivaroClient = () => {
  const { clientId } = getKivaroState();
  return clientId === undefined ? undefined : mobileBridgeManager.getWebViewClientById(clientId);
};

/** The assistant's page leaves too much behind in its web view for anybody else to get that. */
function forgetKivaro() {
  const client = findKivaroClient();
  mobileBridgeManager.resetProtectedIds();
  resetKivaroState();
  if (client) mobileBridgeManager.releaseWebViewClient(client, true);
}

/** The assistant is there at once, and goes on where it was left. */
function preloadKivaro(url: string) {
  const known = findKivaroClient();
  if (known?.state.initialAdminUrl.peek() === url) return;
  const client = known ?? mobileBridgeManager.getWebViewClient();
  client.state.initialAdminUrl.value = url;
  client.loadUrlWithoutHistory(url).catch(() => {});
  mobileBridgeManager.addProtectedId(client.id);
  setKivaroState({ clientId: client.id });
}
