import { createAdminUrl } from '../addresses/adminUrls';
import { PromiseController } from '../client/PromiseController';
import { NavigationInterceptor } from '../navigation/NavigationInterceptor';
import { safePromise } from '../rpc/safePromise';
import {
  isModalScreen,
  MobileBridgeScreenStack,
  type StackScreen,
} from '../screens/MobileBridgeScreenStack';
import { ScreenManager } from '../screens/ScreenManager';
import type { BaseWebViewClient, Extendable } from '../types/client';
import { MobileBridgeStandardEvent } from '../types/events';
import type {
  AdminStateMembers,
  AdminWebviewMembers,
  AnalyticsMembers,
  DeeplinkMembers,
  FlowManager,
  FlowManagerMembers,
  NavigationMembers,
} from '../types/members';
import type { PageLocation } from '../types/page';
import { debounced } from './debounced';
import { type Flow, inTime } from './flow';
import { MobileBridgeDismissFromNativeFlow } from './MobileBridgeDismissFromNativeFlow';
import { MobileBridgeDismissFromWebFlow } from './MobileBridgeDismissFromWebFlow';
import { MobileBridgeExecutePopFlow } from './MobileBridgeExecutePopFlow';
import { MobileBridgePopFromNativeFlow } from './MobileBridgePopFromNativeFlow';
import { MobileBridgePopFromWebFlow } from './MobileBridgePopFromWebFlow';
import { MobileBridgePresentFlow } from './MobileBridgePresentFlow';
import { MobileBridgePushFlow } from './MobileBridgePushFlow';

export type FlowManagerClient = Extendable<
  BaseWebViewClient &
    AnalyticsMembers &
    AdminStateMembers &
    AdminWebviewMembers &
    NavigationMembers &
    DeeplinkMembers
>;

/** Keeps the page and the app's screens in step: each page, and each modal, is a screen of its own. */
export class FlowManagerExtension {
  extend(client: FlowManagerClient): FlowManagerMembers & { dispose(): void } {
    const { state } = client;
    const screenManager = new ScreenManager();
    const { pendingNavigation } = screenManager;
    /** Only one at a time moves the web view. */
    let currentFlow: Flow | undefined;
    let stack: MobileBridgeScreenStack | undefined;

    /** Where the page was when it last began to go elsewhere, and when that was. */
    let originPathname: string | undefined;
    let navigationStart: number | undefined;
    let lastInteractiveKey: string | undefined;

    /** How many screens the app has closed that the page hasn't left yet. */
    let pendingPopCount = 0;
    let isMirrored = false;
    let poppedScreen: StackScreen | undefined;
    let modalDismissed = new PromiseController();
    let popsExecuted = new PromiseController();
    let childrenGone = new PromiseController();

    const removeSnapshot = debounced(100, () => {
      stack?.peek()?.setOpacity(1);
      screenManager.removeSnapshot();
    });

    const executePop = debounced(1, async () => {
      const count = pendingPopCount;
      const screen = poppedScreen;
      forgetPops();
      if (count > 0 && stack) {
        await runFlow(new MobileBridgeExecutePopFlow(stack, client.goBack, count, screen));
        // The page hasn't come: its history may not reach that far.
        if (state.webViewState.peek() === 'popping' && !isModalScreen(stack.peek()))
          replaceRecover.request();
      }
      popsExecuted.resolve();
    });

    const replaceRecover = debounced(300, () => {
      const top = stack?.peek();
      if (!top) return;
      state.webViewState.value = 'popping';
      const url = createAdminUrl(top.pathname, state.shopDomain.peek());
      if (url) void client.replaceAdminPage(url);
    });

    function forgetPops() {
      pendingPopCount = 0;
      poppedScreen = undefined;
    }

    const buildUrlForPath = ({ pathname, search, hash }: PageLocation) =>
      createAdminUrl(pathname + search + hash, state.shopDomain.peek());

    function beginNavigation() {
      originPathname = stack?.peek()?.pathname;
      navigationStart = Date.now();
    }

    async function runFlow(flow: Flow) {
      currentFlow = flow;
      try {
        await flow.run();
      } finally {
        if (currentFlow === flow) currentFlow = undefined;
        void safePromise(followApp);
      }
    }

    /** The page may take its time to go back; meanwhile the app can close further screens. */
    const isFree = () => !currentFlow || currentFlow instanceof MobileBridgeExecutePopFlow;

    /** Leaves the screens that the app has closed, also while a flow was under way. */
    async function followApp() {
      const top = stack?.peek();
      if (!stack || !top?.isGone) return;
      if (isModalScreen(top) && !top.isPagedModalChild) {
        if (isFree()) await dismiss(top.pathname, stack);
        return;
      }
      const isPopping = currentFlow instanceof MobileBridgePopFromNativeFlow;
      if (!isPopping && !isFree()) return;

      if (!isPopping) {
        beginNavigation();
        // A page that is still on its way somewhere is put right once it arrives.
        isMirrored =
          ['idle', 'popping'].includes(state.webViewState.peek() as string) ||
          pendingNavigation.peek() !== undefined;
      }
      if (isMirrored) {
        pendingPopCount++;
        poppedScreen ??= top;
      }
      executePop.request();
      let pop: Promise<void> | undefined;
      if (currentFlow instanceof MobileBridgePopFromNativeFlow) currentFlow.pop();
      else pop = runFlow(new MobileBridgePopFromNativeFlow(stack, client));
      if (!stack.peek()?.isPagedModalChild) childrenGone.resolve();
      await Promise.all([pop, followApp()]);
    }

    async function dismiss(pathname: string, stack: MobileBridgeScreenStack) {
      executePop.cancel();
      forgetPops();
      try {
        await runFlow(new MobileBridgeDismissFromNativeFlow(pathname, stack, client));
      } catch {
        // The page has gone, and its modal with it.
      } finally {
        removeSnapshot.request();
        popsExecuted.resolve();
        modalDismissed.resolve();
      }
    }

    async function popFromNative() {
      if (isFree() || currentFlow instanceof MobileBridgePopFromNativeFlow) await followApp();
      else currentFlow?.finishedNavigation?.();
    }

    /** The page under the modals shows at once. */
    async function moveViewUnderModals(stack: MobileBridgeScreenStack) {
      const top = isModalScreen(stack.peek());
      const page = stack.getAll().findLast((screen) => !isModalScreen(screen));
      if (!top || !page) return;
      await safePromise(() => top.transportTo(page));
      page.removeSnapshot();
    }

    async function dismissModalStack(skipsPendingNavigation = false, movesViewFirst = false) {
      if (stack && movesViewFirst) await moveViewUnderModals(stack);
      let top = isModalScreen(stack?.peek());
      while (top) {
        if (top.isPagedModalChild) {
          popsExecuted = new PromiseController();
          childrenGone = new PromiseController();
          top.mobileBridge.popToTop();
          // The page can't follow while its next one waits for this.
          await inTime((movesViewFirst ? childrenGone : popsExecuted).promise, top.options);
        }
        const root = isModalScreen(stack?.peek());
        if (!root) break;
        modalDismissed = new PromiseController();
        root.mobileBridge.dismissModal();
        await inTime(modalDismissed.promise, root.options);
        top = isModalScreen(stack?.peek());
        // The app keeps it open.
        if (top === root) break;
      }
      if (!skipsPendingNavigation) handlePendingNavigation();
    }

    async function handleUnsavedChanges(): Promise<boolean> {
      const top = stack?.peek();
      if (!top?.dirty) return false;
      return new Promise((resolve) =>
        top.mobileBridge.showUnsavedChangesAlert({
          onKeepEditing: () => resolve(true),
          onDiscard() {
            top.setDirty(false);
            resolve(false);
          },
        }),
      );
    }

    function handlePendingNavigation() {
      const pending = pendingNavigation.peek();
      if (!pending) return;
      const url = buildUrlForPath(pending.navigation);
      if (url && pending.action === 'PUSH') void client.pushAdminPage(url);
      else if (url) void client.replaceAdminPage(url);
      pendingNavigation.value = undefined;
      currentFlow?.finishedNavigation?.();
    }

    function reportInteractive(page: PageLocation, top: StackScreen) {
      const key = `${page.pathname}-${top.tag}`;
      if (navigationStart === undefined || key === lastInteractiveKey) return;
      lastInteractiveKey = key;
      const origin =
        originPathname === page.pathname
          ? undefined
          : createAdminUrl(originPathname ?? '', state.shopDomain.peek());
      client.analytics.peek()?.trackEvent({
        type: MobileBridgeStandardEvent.PAGE_INTERACTIVE,
        distribution: Date.now() - navigationStart,
        payload: {
          url: buildUrlForPath(page)?.href,
          originUrl: origin?.href,
          pathname: page.pathname,
        },
      });
    }

    const flowManager: FlowManager = {
      screenManager,
      initializeMobileBridgeStack(rootTag, rootPathname, mobileBridge, options) {
        const isMovedById = state.fabricSupportEnabled.peek();
        stack = new MobileBridgeScreenStack(
          client.id,
          rootTag,
          rootPathname,
          mobileBridge,
          options,
          isMovedById,
        );
        screenManager.mobileBridgeStack = stack;
        interceptor.mobileBridgeStack = stack;
        currentFlow = undefined;
        // Whoever used the client before may have left these.
        forgetRequests();
        lastInteractiveKey = undefined;
        beginNavigation();
        const root = stack.peek();
        if (isMovedById) void safePromise(async () => root?.transportTo(root));
      },
      interceptNavigation: (navigation) => interceptor.interceptNavigation(navigation),

      async pushFlow({ pathname, modalNavigation }) {
        if (currentFlow || !stack) return;
        removeSnapshot.cancel();
        beginNavigation();
        await runFlow(
          new MobileBridgePushFlow(client, pathname, stack, popFromNative, modalNavigation),
        );
      },
      popFromNative,
      async popFromWeb(page) {
        if (currentFlow) return currentFlow.finishedNavigation?.();
        if (!stack) return;
        beginNavigation();
        await runFlow(new MobileBridgePopFromWebFlow(page, stack, client));
      },

      async presentFlow({ pathname, modal }) {
        const top = isModalScreen(stack?.peek());
        const onAppear = async () => screenManager.modal(modal.id)?.onAppear?.();
        if (top?.pathname === pathname && top.modal?.routable) {
          top.setModal(modal);
          await onAppear();
        } else if (!currentFlow && stack)
          await runFlow(
            new MobileBridgePresentFlow(client, pathname, modal, followApp, stack, onAppear),
          );
      },
      dismissFromNative: followApp,
      async dismissFromWeb(pathname, modalId) {
        if (currentFlow || !stack) return;
        const flow = new MobileBridgeDismissFromWebFlow(pathname, stack, client, modalId);
        await safePromise(() => runFlow(flow));
        removeSnapshot.request();
      },
      dismissModalStack,

      onPageLoad(page) {
        const top = stack?.peek();
        const { pathname } = page;
        const isOnTop = top !== undefined && pathname === top.pathname;
        if (pathname && isOnTop) reportInteractive(page, top);

        const webViewState = state.webViewState.peek();
        // The server may send a first page elsewhere.
        const isRedirected =
          state.expectsInitialLoadRedirect.peek() && webViewState === 'loading' && pathname !== '';
        if (isOnTop || webViewState === 'idle' || isRedirected) {
          replaceRecover.cancel();
          currentFlow?.finishedNavigation?.();
          client.transitionToIdle();
        } else if (pathname) {
          state.webViewState.value = 'popping';
          replaceRecover.request();
        }
        handlePendingNavigation();
        screenManager.setBlocking(false);
      },
      handleUnsavedChanges,
    };

    const interceptor = new NavigationInterceptor(
      client,
      screenManager,
      client.globalDeeplinkHandler,
      client.screenDeeplinkHandler,
      flowManager.pushFlow,
      dismissModalStack,
      handleUnsavedChanges,
    );

    client.insertRequestInterceptor(async (_request, next) => {
      const top = isModalScreen(stack?.peek());
      // Another page can't come up in a modal that is part of the present one.
      if (top?.modal && !top.modal.routable) await dismissModalStack(false, true);
      return next();
    });

    function forgetRequests() {
      for (const action of [removeSnapshot, executePop, replaceRecover]) action.cancel();
      pendingNavigation.value = undefined;
      forgetPops();
    }

    return {
      flowManager,
      dispose() {
        forgetRequests();
        stack?.clear();
        currentFlow?.finishedNavigation?.();
        for (const wait of [modalDismissed, popsExecuted, childrenGone]) wait.resolve();
      },
    };
  }
}
