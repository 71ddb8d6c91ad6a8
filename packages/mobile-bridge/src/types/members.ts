import type { ReadonlySignal, Signal } from '@preact/signals-core';
import type { ScreenManager } from '../screens/ScreenManager';
import type { BaseWebViewClient, Extendable, Requester } from './client';
import type { MobileBridgeEvent, MobileBridgeEventListener } from './events';
import type { MobileBridgeHost, ScreenOptions } from './host';
import type { Modal, ModalNavigation, PageLocation, PageNavigation } from './page';
import type { WebViewState } from './webViewState';

export interface Analytics {
  /** Calls only the listener that was added last. */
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
  /** Sent with every load of an admin page. */
  httpHeaders: Signal<Record<string, string> | undefined>;
  /** The screen's script for every page, beside the bridge's own. */
  injectedJavaScript: Signal<string>;
  webViewState: Signal<WebViewState>;
  datePickerEnabled: Signal<boolean>;
  /** The admin on the admin web host, not the older one on the shop's own domain. */
  isToravelWebViewEnabled: Signal<boolean>;
  /** Views are moved by the client's id, instead of by their container's tag. */
  fabricSupportEnabled: Signal<boolean>;
  isInitialized: Signal<boolean>;
  toggleDevUI: Signal<unknown>;
  /** A redirect of the first page is expected. */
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
  /** Returns whether the load has begun. */
  loadUrlExtension(url: string, from?: Requester): Promise<boolean>;
  loadUrlWithoutHistory(url: string): Promise<void>;
  /** The address of the top screen's page; undefined for the client's first page. */
  presentUrl: Signal<(() => string | undefined) | undefined>;
  /** Loads the top screen's page again, for example after a sign-in. */
  loadPresentPage(from?: Requester): Promise<void>;
  /** Messages of a page that aren't calls. */
  onMessage(text: string): void;
  addOnMessageListener(listener: (text: string) => void): () => void;
  hasUnsavedChanges(): Promise<boolean>;
}

export type AuthenticateWebviews = (url: string, isTfa?: boolean) => Promise<unknown>;
/** An account of the identity client. */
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
  /** Returns something else than false if the caller must not load the page now. */
  handlePendingOrStaleAuth(): boolean | Promise<unknown>;
  isAuthenticating(): boolean;
  /** Called when this view's page has to wait for a sign-in, by the app or by the user. */
  addSignInListener(listener: (isByUser: boolean) => void): void;
  /** Drops a sign-in that hangs, so that a retry begins at once. */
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
  /** `isLeaving`: another page was requested meanwhile, and must not replace this one. */
  replaceAdminPage(url: URL, isLeaving?: boolean): Promise<void>;
  navigateToAdminPage(url: string): Promise<void>;
}

export interface DeeplinkLink {
  url: URL;
  /** Closes the screen on top, if there is one. */
  dismissModal?: () => void;
  reload(): void;
}
/** Returns whether it has handled the link. */
export type DeeplinkHandler = (link: DeeplinkLink) => boolean;
export interface DeeplinkMembers {
  globalDeeplinkHandler: Signal<DeeplinkHandler[] | undefined>;
  /** The handlers of the screen that shows the client. They are called first. */
  screenDeeplinkHandler: Signal<DeeplinkHandler[] | undefined>;
}

export interface PendingNavigation {
  navigation: PageNavigation;
  action: 'PUSH' | 'REPLACE';
  /** The page has a screen already, and those above it are closing. */
  isReturn?: boolean;
}
/** A page outside the admin, which has no screen of its own. */
export interface OtherSite {
  /** The site's host, if it isn't trusted to talk to the app. */
  untrustedHost?: string;
  /** Returns to the top screen's page; undefined if that has redirected here. */
  comeBack?(): void;
}
export interface FlowManager {
  screenManager: ScreenManager;
  otherSite: ReadonlySignal<OtherSite | undefined>;
  /** Shows the page as failed, for screens that wait for more than its loading. */
  giveUp(): void;
  initializeMobileBridgeStack(
    rootTag: number,
    rootPathname: string,
    mobileBridge: MobileBridgeHost,
    options: ScreenOptions,
  ): void;
  /** Returns whether the page may navigate by itself. */
  interceptNavigation(navigation: PageNavigation): Promise<boolean>;
  pushFlow(page: { pathname: string; modalNavigation?: ModalNavigation }): Promise<void>;
  popFromNative(): Promise<void>;
  popFromWeb(page: number): Promise<void>;
  presentFlow(page: { pathname: string; modal: Modal }): Promise<void>;
  dismissFromNative(pathname: string): Promise<void>;
  dismissFromWeb(pathname: string, modalId?: string): Promise<void>;
  dismissModalStack(skipsPendingNavigation?: boolean, movesViewFirst?: boolean): Promise<void>;
  onPageLoad(page: PageLocation): void;
  /** Returns whether the user goes on editing. */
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

/** The functions of the app that a page can call, by name. */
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
