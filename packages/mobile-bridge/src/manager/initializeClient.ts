import { blockUntrustedLogins } from '../auth/blockUntrustedLogins';
import { clearLeftCookies } from '../auth/clearLeftCookies';
import type { MobileBridgeEventListener } from '../types/events';
import type {
  AdminSettings,
  AuthenticateWebviews,
  DeeplinkHandler,
  KivaroLaunch,
  LaunchCamera,
  Login,
  MobileBridgeClient,
  StableScreens,
  UrlResolver,
} from '../types/members';

/** The setup of all clients of one shop and user. */
export interface ClientSetup extends AdminSettings {
  currentEmail?: string;
  /** Signs the web views in. */
  authenticateWebviews?: AuthenticateWebviews;
  getRedirectPathIfTfaChallenge?: (url: string) => string | null;
  login?: Login;
  clearAllWebviewCookies?: () => Promise<unknown>;
  /** Runs before each page load. It rejects while a previous user's cookies may remain. */
  clearLeftWebviewCookies?: () => Promise<unknown>;
  /** Replaces an address by another one. */
  urlResolver?: UrlResolver;
  /** Signs in to the older admin. */
  generateLegacyPasswordlessToken?: () => Promise<string | undefined>;
  globalDeeplinkHandlers?: DeeplinkHandler[];
  /** Screens of the app that a page may open. */
  stableScreens?: StableScreens;
  kivaroLaunch?: KivaroLaunch;
  camera?: { supported: boolean; launch: LaunchCamera };
  analytics?: MobileBridgeEventListener;
  expectsInitialLoadRedirect?: boolean;
}

export function initializeClient(
  client: MobileBridgeClient,
  initialAdminUrl: string,
  setup: ClientSetup,
  isTaken: () => boolean,
) {
  const { analytics, globalDeeplinkHandlers, stableScreens, kivaroLaunch, camera } = setup;
  if (analytics) client.analytics.peek()?.addEventListener(analytics);
  if (globalDeeplinkHandlers) client.globalDeeplinkHandler.value = globalDeeplinkHandlers;
  if (stableScreens) {
    client.stableScreens.canPresent.value = stableScreens.canPresent;
    client.stableScreens.present.value = stableScreens.present;
  }
  if (kivaroLaunch) client.setKivaroLaunch(kivaroLaunch);
  if (camera) {
    client.isCameraSupported.value = camera.supported;
    client.setLaunchCamera(camera.launch);
  }
  client.state.expectsInitialLoadRedirect.value = setup.expectsInitialLoadRedirect ?? false;
  client.initializeForAdmin({ ...setup, initialAdminUrl });

  if (!setup.isToravelWebViewEnabled && setup.generateLegacyPasswordlessToken)
    client.initializeLegacyAuthExtension(setup.generateLegacyPasswordlessToken);
  else
    client.initializeAuthExtension(
      setup.authenticateWebviews,
      setup.getRedirectPathIfTfaChallenge,
      // The login covers the whole app, so a page that no screen has taken doesn't open it.
      async (options) => (setup.login && isTaken() ? setup.login(options) : Promise.reject()),
      setup.clearAllWebviewCookies,
      setup.currentEmail,
      setup.urlResolver,
    );
  blockUntrustedLogins(client);
  if (setup.clearLeftWebviewCookies) clearLeftCookies(client, setup.clearLeftWebviewCookies);
  client.urlResolver.value = setup.urlResolver;
  void client.loadUrlExtension(initialAdminUrl);
  client.state.isInitialized.value = true;
}

/** Removes everything of the last use, and returns to the initial page. */
export function cleanClient(client: MobileBridgeClient, initialAdminUrl: string) {
  client.flowManager.screenManager.mobileBridgeStack?.clear();
  client.resetAuth();
  client.setInjectedJavaScriptOnPageLoad('');
  client.setKivaro(undefined);
  client.setKivaroCommandManager(undefined);
  void client.navigateToAdminPage(initialAdminUrl);
}
