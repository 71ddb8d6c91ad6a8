import type { ReadonlySignal, Signal } from '@preact/signals-core';
import type { ScreenManager } from '../screens/ScreenManager';
import type { Asker, BaseWebViewClient, Extendable } from './client';
import type { MobileBridgeEvent, MobileBridgeEventListener } from './events';
import type { MobileBridgeHost, ScreenOptions } from './host';
import type { Modal, ModalNavigation, PageLocation, PageNavigation } from './page';
import type { WebViewState } from './webViewState';

export interface Analytics {
  /** Tells the listener that came last, and no other. */
  trackEvent(event: MobileBridgeEvent): void;
  addEventListener(listener: MobileBridgeEventListener): () => void;
  removeEventListener(listener: MobileBridgeEventListener): void;
}
export interface AnalyticsMembers {
  /** Undefined once the client is destroyed. */
  analytics: ReadonlySignal<Analytics | undefined>;
}

export interface AdminSettings {
  shopDomain?: string;
  locale?: string;
  initialAdminUrl?: string;
  httpHeaders?: Record<string, string>;
  datePickerEnabled?: boolean;
  isToravelWebViewEnabled?: boolean;
  fabricSupportEnabled?: boolean;
}
export interface AdminState {
  shopDomain: Signal<string | undefined>;
  locale: Signal<string | undefined>;
  /** The client's first page. */
  initialAdminUrl: Signal<string>;
  /** Go with every load of an admin page. */
  httpHeaders: Signal<Record<string, string> | undefined>;
  /** What the screen wants to run in every page, beside the bridge's own scripts. */
  injectedJavaScript: Signal<string>;
  webViewState: Signal<WebViewState>;
  datePickerEnabled: Signal<boolean>;
  /** The admin on the admin web host, not the older one on the shop's own domain. */
  isToravelWebViewEnabled: Signal<boolean>;
  /** Views are moved by the client's id, not from container to container. */
  fabricSupportEnabled: Signal<boolean>;
  isInitialized: Signal<boolean>;
  toggleDevUI: Signal<unknown>;
  /** The first page may send the view elsewhere and still be the right one. */
  expectsInitialLoadRedirect: Signal<boolean>;
}
export interface AdminStateMembers {
  state: AdminState;
  initializeForAdmin(settings: AdminSettings): void;
  setToggleDevUI(toggle: unknown): void;
  /** An error, or another app that was opened, stays. */
  transitionToIdle(): void;
}

export interface AdminWebviewMembers {
  /** Gives whether the load has begun. */
  loadUrlExtension(url: string, from?: Asker): Promise<boolean>;
  loadUrlWithoutHistory(url: string): Promise<void>;
  /** Finds the page that the person is at, unless that is the client's first one. */
  presentUrl: Signal<(() => string | undefined) | undefined>;
  /** Loads the page that the person is at, in place of the one that has led to a sign-in. */
  loadPresentPage(from?: Asker): Promise<void>;
  /** What a page says that is no call. */
  onMessage(text: string): void;
  addOnMessageListener(listener: (text: string) => void): () => void;
  hasUnsavedChanges(): Promise<boolean>;
}

export type AuthenticateWebviews = (url: string, isTfa?: boolean) => Promise<unknown>;
/** An account as the identity client gives it. */
export interface SignedInAccount {
  email: string;
  userInfo: { sub: string; tfaEnabled?: boolean };
}
export interface LoginOptions {
  signUpEnabled: boolean;
  emailLoginHint?: string;
  deviceInstallId?: string;
  userPresence?: boolean;
  tfaPrompt?: boolean;
}
/** A sign-in of the app's own; for clients one that `createSamePersonLogin` has made. */
export type Login = (options: LoginOptions) => Promise<SignedInAccount>;
export type UrlResolver = (url: string) => Promise<string>;

export interface TfaMembers {
  launchTfaEnrollFlow(
    authenticateWebviews: AuthenticateWebviews,
    getRedirectPathIfTfaChallenge: (url: string) => string | null,
    login: Login,
    clearAllWebviewCookies: () => Promise<unknown>,
    emailLoginHint: string,
    url: string,
  ): Promise<boolean>;
}
export interface AuthMembers {
  initializeAuthExtension(
    authenticateWebviews?: AuthenticateWebviews,
    getRedirectPathIfTfaChallenge?: (url: string) => string | null,
    login?: Login,
    clearAllWebviewCookies?: () => Promise<unknown>,
    currentEmail?: string,
    urlResolver?: UrlResolver,
  ): void;
  /** Signs in for requests that aren't pages; the present page stays as it is. */
  signInWebViews(): Promise<unknown>;
  /** Anything but false: the caller must not load now. */
  handlePendingOrStaleAuth(): boolean | Promise<unknown>;
  isAuthenticating(): boolean;
  /** Called when this view's page has to wait for a sign-in, by the app or by people. */
  addSignInListener(listener: (isByPeople: boolean) => void): void;
  /** Whoever tries again doesn't wait for a sign-in that hangs: the next one begins at once. */
  giveUpSignIn(): void;
  resetAuth(): void;
}
export interface LegacyAuthMembers {
  initializeLegacyAuthExtension(
    generateLegacyPasswordlessToken: () => Promise<string | undefined>,
  ): void;
  isLegacyAuthenticating(): boolean;
  handlePendingLegacyAuth(): boolean | Promise<unknown>;
}

export interface NavigationMembers {
  urlResolver: Signal<UrlResolver | undefined>;
  pushAdminPage(url: URL): Promise<void>;
  /** A page that is leaving is called back, also where it still stands at this address. */
  replaceAdminPage(url: URL, isLeaving?: boolean): Promise<void>;
  navigateToAdminPage(url: string): Promise<void>;
}

export interface DeeplinkLink {
  url: URL;
  /** Closes the screen on top, if there is one. */
  dismissModal?: () => void;
  reload(): void;
}
/** True: the link has been seen to. */
export type DeeplinkHandler = (link: DeeplinkLink) => boolean;
export interface DeeplinkMembers {
  globalDeeplinkHandler: Signal<DeeplinkHandler[] | undefined>;
  /** Those of the screen that shows the client; they are asked first. */
  screenDeeplinkHandler: Signal<DeeplinkHandler[] | undefined>;
}

export interface PendingNavigation {
  navigation: PageNavigation;
  action: 'PUSH' | 'REPLACE';
  /** The page has a screen already, and those above it are closing. */
  isReturn?: boolean;
}
/** A page that isn't one of the admin's, and so has no screen of its own. */
export interface OtherSite {
  /** The site's host, if its pages may not talk to the app. */
  stranger?: string;
  /** Leads to the page that the screen on top stands for; none where that one has led here. */
  comeBack?(): void;
}
export interface FlowManager {
  screenManager: ScreenManager;
  otherSite: ReadonlySignal<OtherSite | undefined>;
  /** Calls the page missing, for screens that wait for more than its arrival. */
  giveUp(): void;
  initializeMobileBridgeStack(
    rootTag: number,
    rootPathname: string,
    mobileBridge: MobileBridgeHost,
    options: ScreenOptions,
  ): void;
  /** Whether the page may go there by itself. */
  interceptNavigation(navigation: PageNavigation): Promise<boolean>;
  pushFlow(page: { pathname: string; modalNavigation?: ModalNavigation }): Promise<void>;
  popFromNative(): Promise<void>;
  popFromWeb(page: number): Promise<void>;
  presentFlow(page: { pathname: string; modal: Modal }): Promise<void>;
  dismissFromNative(pathname: string): Promise<void>;
  dismissFromWeb(pathname: string, modalId?: string): Promise<void>;
  dismissModalStack(skipsPendingNavigation?: boolean, movesViewFirst?: boolean): Promise<void>;
  onPageLoad(page: PageLocation): void;
  /** True: the person goes on editing. */
  handleUnsavedChanges(): Promise<boolean>;
}
export interface FlowManagerMembers {
  flowManager: FlowManager;
}

export interface StableScreens {
  canPresent(...screen: unknown[]): unknown;
  present(...screen: unknown[]): unknown;
}
export interface StableScreensMembers {
  stableScreens: { [Name in keyof StableScreens]: Signal<StableScreens[Name] | undefined> };
}

export type LaunchCamera = (options: unknown) => Promise<unknown>;
export interface CameraMembers {
  isCameraSupported: Signal<boolean>;
  setLaunchCamera(launch: LaunchCamera): void;
  launchCamera: LaunchCamera;
}

export type KivaroLaunch = (value: unknown) => void;
export interface KivaroMembers {
  /** The page's assistant, once it has handed it over. */
  kivaro: Signal<unknown>;
  setKivaro(kivaro: unknown): void;
  kivaroCommandManager: Signal<unknown>;
  setKivaroCommandManager(manager: unknown): void;
  kivaroLaunch: Signal<KivaroLaunch | undefined>;
  setKivaroLaunch(launch: KivaroLaunch): void;
}

/** What a page can call in the app, by name. */
export type PageApi = Record<string, unknown>;
export interface MobileBridgeMembers {
  prefetch(path: string): Promise<boolean>;
  getMobileBridgeAPI(): PageApi;
  updateMobileBridgeAPI(members?: PageApi): void;
  clearDeeplinkHandlers(): void;
}

/** All that a client can do once it carries every extension of the bridge. */
export type MobileBridgeClient = Extendable<
  BaseWebViewClient &
    AnalyticsMembers &
    AdminStateMembers &
    AdminWebviewMembers &
    TfaMembers &
    AuthMembers &
    LegacyAuthMembers &
    NavigationMembers &
    DeeplinkMembers &
    FlowManagerMembers &
    StableScreensMembers &
    CameraMembers &
    KivaroMembers &
    MobileBridgeMembers
>;
