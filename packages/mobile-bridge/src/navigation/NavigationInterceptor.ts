import { parseUrl } from '@ledgora/platform';
import type { ReadonlySignal } from '@preact/signals-core';
import { createAdminUrl, createToravelAdminUrl } from '../addresses/adminUrls';
import { isModalScreen, type MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import type { ScreenManager } from '../screens/ScreenManager';
import type { BaseWebViewClient } from '../types/client';
import { MobileBridgeErrorEvent, MobileBridgeStandardEvent } from '../types/events';
import type {
  AdminStateMembers,
  AnalyticsMembers,
  DeeplinkHandler,
  FlowManager,
  NavigationMembers,
} from '../types/members';
import type { PageNavigation } from '../types/page';
import { composeDeeplinkHandlers } from './deeplinkHandlers';

type Client = BaseWebViewClient & AnalyticsMembers & AdminStateMembers & NavigationMembers;
type Handlers = ReadonlySignal<DeeplinkHandler[] | undefined>;

const pathOf = ({ pathname, search, hash }: PageNavigation) => pathname + search + hash;

/** Decides how a page's navigation is handled: by the page itself, by another screen, or not at all. */
export class NavigationInterceptor {
  mobileBridgeStack?: MobileBridgeScreenStack;

  constructor(
    private readonly webViewClient: Client,
    private readonly screenManager: ScreenManager,
    private readonly globalHandlers: Handlers,
    private readonly screenHandlers: Handlers,
    private readonly onPushFlow: FlowManager['pushFlow'],
    private readonly dismissModalStack: (skipsPendingNavigation: boolean) => Promise<void>,
    private readonly handleUnsavedChanges: FlowManager['handleUnsavedChanges'],
  ) {}

  private get shopDomain() {
    return this.webViewClient.state.shopDomain.peek();
  }
  private track(type: 'deeplink-handled' | 'navigation-replaced', pathname: string) {
    this.webViewClient.analytics.peek()?.trackEvent({ type, payload: { pathname } });
  }

  /** Whether going back leads to this page. */
  checkIsPreviousPathname(pathname: string): boolean {
    const screens = this.mobileBridgeStack?.getAll() ?? [];
    // Open modals don't count as pages.
    const place = screens.findLastIndex((screen) => !isModalScreen(screen));
    return screens[place - 1]?.pathname === pathname;
  }

  /** Returns whether the page may navigate by itself. */
  async interceptNavigation(navigation: PageNavigation): Promise<boolean> {
    const { mobileBridgeStack: stack, screenManager, webViewClient } = this;
    const { pathname, search, hash, historyAction } = navigation;
    const isPush = historyAction === 'PUSH';
    const isReplace = historyAction === 'REPLACE';
    const top = stack?.peek();
    const { webViewState } = webViewClient.state;
    if (top?.pathname === pathname) {
      if (isPush) {
        // A tab or a filter of the same page. Going back first could reload the previous page.
        if (isModalScreen(top)) webViewClient.goBack();
        // A second press while the page is loading adds no history entry.
        else if (webViewState.peek() !== 'loading') top.historyEntries++;
        return true;
      }
      const isAtRest = webViewState.peek() === 'idle';
      if (historyAction === 'POP' && isAtRest && top.historyEntries > 1) top.historyEntries--;
    }

    const isPrevious = this.checkIsPreviousPathname(pathname);
    const { open, routable = false } = screenManager.modal() ?? {};
    if (open && routable && stack?.size() === 1) {
      await this.handleRoutableModalRootNavigation(navigation, routable);
      return false;
    }
    if (open && (await this.handleModalNavigation(historyAction, isPrevious, routable, navigation)))
      return false;

    const below = stack?.getAll().slice(0, -1) ?? [];
    const index = below.findLastIndex((screen) => screen.pathname === pathname);
    const isOnStack = isPrevious || index >= 0;
    if (isOnStack && !screenManager.pendingNavigation.peek()) {
      if (isPush && (await this.handleUnsavedChanges())) return false;
      screenManager.pendingNavigation.value = { navigation, action: 'REPLACE', isReturn: true };
      this.handleBackNavigation(index);
      return false;
    }

    if (this.handleDeeplink(pathname, search, hash)) {
      this.track(MobileBridgeStandardEvent.DEEPLINK_HANDLED, pathname);
      return false;
    }
    if (!isReplace && (await this.handleUnsavedChanges())) return false;
    if (isPush && !isPrevious) {
      const former = webViewState.peek();
      webViewState.value = 'loading';
      await this.onPushFlow({ pathname });
      const shown = stack?.peek();
      if (stack && shown?.pathname !== pathname) {
        // The user has left meanwhile, or another flow was still running.
        if (shown && webViewState.peek() === 'loading') webViewState.value = former;
        return false;
      }
    }
    if (isReplace) {
      this.track(MobileBridgeStandardEvent.NAVIGATION_REPLACED, pathname);
      stack?.peek()?.updatePathname(pathname);
    }
    return true;
  }

  /** Turns the modal's screen into the page that it navigates to. */
  async handleRoutableModalRootNavigation(navigation: PageNavigation, routable: boolean) {
    const top = this.mobileBridgeStack?.peek();
    if (!top) return;
    top.updatePathname(navigation.pathname);
    top.modal = undefined;
    await this.dismissModalStack(routable);
    const url = createAdminUrl(pathOf(navigation), this.shopDomain);
    if (url) await this.webViewClient.replaceAdminPage(url);
  }

  /** Returns whether the navigation was postponed until the modals are closed. */
  async handleModalNavigation(
    historyAction: string,
    isPrevious: boolean,
    routable: boolean,
    navigation: PageNavigation,
  ): Promise<boolean> {
    if (isPrevious) await this.dismissModalStack(routable);
    if (isPrevious || (historyAction !== 'PUSH' && historyAction !== 'REPLACE')) return false;
    this.screenManager.pendingNavigation.value = { navigation, action: historyAction };
    void this.dismissModalStack(routable);
    return true;
  }

  /** Goes back to the screen with this index, or by one screen. */
  handleBackNavigation(index = -1) {
    const stack = this.mobileBridgeStack;
    const top = stack?.peek();
    if (!stack || !top) return;
    try {
      if (index >= 0) top.mobileBridge.pop(stack.size() - (index + 1));
      else top.mobileBridge.goBack();
    } catch {
      this.webViewClient.analytics.peek()?.trackEvent({
        type: MobileBridgeErrorEvent.ERROR_NAVIGATION_BACK,
        payload: { pathname: top.pathname, errorOrigin: 'handleBackNavigation' },
      });
    }
  }

  handleDeeplink(pathname: string, search: string, hash: string): boolean {
    const { shopDomain } = this;
    const path = pathname + search + hash;
    const url =
      createAdminUrl(path, shopDomain) ??
      (shopDomain ? parseUrl(createToravelAdminUrl(shopDomain, path)) : undefined);
    if (!url) return false;
    const handlers = [...(this.screenHandlers.peek() ?? []), ...(this.globalHandlers.peek() ?? [])];
    return composeDeeplinkHandlers(handlers)({
      url,
      dismissModal: this.mobileBridgeStack?.peek()?.mobileBridge.dismissModal,
      reload: this.webViewClient.reload,
    });
  }
}
