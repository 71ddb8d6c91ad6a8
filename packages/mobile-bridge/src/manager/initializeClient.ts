import { clearLeftCookies } from '../auth/clearLeftCookies';
import { leaveStrangers } from '../auth/leaveStrangers';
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

/** What all clients of one shop and person are set up with. */
export interface ClientSetup extends AdminSettings {
  currentEmail?: string;
  /** Signs the web views in. */
  authenticateWebviews?: AuthenticateWebviews;
  getRedirectPathIfTfaChallenge?: (url: string) => string | null;
  login?: Login;
  clearAllWebviewCookies?: () => Promise<unknown>;
  /** Runs before each page. It fails while the cookies of somebody else may still be there. */
  clearLeftWebviewCookies?: () => Promise<unknown>;
  /** Gives the address to go to in place of another. */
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
      setup.login ?? (() => Promise.reject()),
      setup.clearAllWebviewCookies,
      setup.currentEmail,
      setup.urlResolver,
    );
  leaveStrangers(client);
  if (setup.clearLeftWebviewCookies) clearLeftCookies(client, setup.clearLeftWebviewCookies);
  client.urlResolver.value = setup.urlResolver;
  void client.loadUrlExtension(initialAdminUrl);
  client.state.isInitialized.value = true;
}

/** Back to the page on which a client waits, without anything of whoever used it. */
export function cleanClient(client: MobileBridgeClient, initialAdminUrl: string) {
  client.flowManager.screenManager.mobileBridgeStack?.clear();
  client.resetAuth();
  client.setInjectedJavaScriptOnPageLoad('');
  client.setKivaro(undefined);
  client.setKivaroCommandManager(undefined);
  void client.navigateToAdminPage(initialAdminUrl);
}
