import { CACHED_WEBVIEW_PATH, createAdminUrl } from '../addresses/adminUrls';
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
import { type WebViewError, type WebViewState, WebViewStateHelpers } from '../types/webViewState';
import { createArrivalReports } from './createArrivalReports';
import { debounced } from './debounced';
import { type Flow, inTime } from './flow';
import { MobileBridgeDismissFromNativeFlow } from './MobileBridgeDismissFromNativeFlow';
import { MobileBridgeDismissFromWebFlow } from './MobileBridgeDismissFromWebFlow';
import { MobileBridgeExecutePopFlow } from './MobileBridgeExecutePopFlow';
import { MobileBridgePopFromNativeFlow } from './MobileBridgePopFromNativeFlow';
import { MobileBridgePopFromWebFlow } from './MobileBridgePopFromWebFlow';
import { MobileBridgePresentFlow } from './MobileBridgePresentFlow';
import { MobileBridgePushFlow } from './MobileBridgePushFlow';
import { LONGEST_SILENCE, watchSilentPages } from './watchSilentPages';

export type FlowManagerClient = Extendable<
  BaseWebViewClient &
    AnalyticsMembers &
    AdminStateMembers &
    AdminWebviewMembers &
    NavigationMembers &
    DeeplinkMembers
>;

/** Nobody looks at an empty screen for longer. A page that comes later still takes its place. */
const LONGEST_ABSENCE = 10_000;
const missing: WebViewError = { type: 'error', retryable: true, reason: 'no answer' };

/** Keeps the page and the app's screens in step: each page, and each modal, is a screen of its own. */
export class FlowManagerExtension {
  extend(
    client: FlowManagerClient,
  ): FlowManagerMembers & Pick<BaseWebViewClient, 'reload'> & { dispose(): void } {
    const { state } = client;
    const screenManager = new ScreenManager();
    const { pendingNavigation } = screenManager;
    /** Only one at a time moves the web view. */
    let currentFlow: Flow | undefined;
    let currentRun: Promise<void> | undefined;
    let stack: MobileBridgeScreenStack | undefined;

    const arrivals = createArrivalReports(client);
    const beginNavigation = () => arrivals.begin(stack?.peek()?.pathname);

    /** How far the page has to go back for the screens that the app has closed. */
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

    /** The screen that is left now needs its new one. */
    function keepSnapshot() {
      removeSnapshot.cancel();
      screenManager.snapshotRemoval.cancel();
      stack?.peek()?.setOpacity(1);
    }

    const executePop = debounced(1, async () => {
      const count = pendingPopCount;
      const screen = poppedScreen;
      forgetPops();
      if (count > 0 && stack) {
        await runFlow(new MobileBridgeExecutePopFlow(stack, client.goBack, count, screen));
        if (isModalScreen(stack.peek())) restInModal();
        // The page hasn't come: its history may not reach that far.
        else if (state.webViewState.peek() === 'popping') replaceRecover.request();
      } else recover(true);
      popsExecuted.resolve();
    });

    /** Brings the page to the screen on top; at once where it would still leave for another one. */
    function recover(isLeaving = false) {
      const top = stack?.peek();
      if (!top) return;
      state.webViewState.value = 'popping';
      const url = createAdminUrl(top.pathname + top.query, state.shopDomain.peek());
      if (url) void client.replaceAdminPage(url, isLeaving);
      // Nobody looks at a picture for longer, even if no page comes.
      top.removeSnapshotAfter(LONGEST_SILENCE);
    }
    const replaceRecover = debounced(300, recover);

    /** Going back within a modal is no page load, which would tell that the page is there. */
    function restInModal() {
      if (state.webViewState.peek() === 'popping') client.transitionToIdle();
    }

    function forgetPops() {
      pendingPopCount = 0;
      poppedScreen = undefined;
    }

    const buildUrlForPath = ({ pathname, search, hash }: PageLocation) =>
      createAdminUrl(pathname + search + hash, state.shopDomain.peek());

    async function runFlow(flow: Flow) {
      currentFlow = flow;
      currentRun = flow.run();
      try {
        await currentRun;
      } finally {
        if (currentFlow === flow) currentFlow = undefined;
        void safePromise(followApp);
      }
    }

    /** The page may take its time to go back; meanwhile the app can close further screens. */
    const isFree = () => !currentFlow || currentFlow instanceof MobileBridgeExecutePopFlow;
    /** Pages tell of their modals once, so whatever they say waits for the flow before. */
    const flowEnd = () => safePromise(async () => currentRun);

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
        // A page that is still on its way somewhere has no steps to take back, and is called back. Those
        // of a modal have no address to go to.
        const isOnItsWay =
          !top.isPagedModalChild &&
          ['loading', 'refreshing', missing].includes(state.webViewState.peek() as string);
        isMirrored = !isOnItsWay || pendingNavigation.peek() !== undefined;
      }
      if (isMirrored) {
        pendingPopCount += top.historyEntries;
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
      // Whoever has gone back further than the link led stays there.
      const isLeft = pending.isReturn && stack?.peek()?.pathname !== pending.navigation.pathname;
      const url = isLeft ? undefined : buildUrlForPath(pending.navigation);
      if (url && pending.action === 'PUSH') void client.pushAdminPage(url);
      else if (url) void client.replaceAdminPage(url);
      pendingNavigation.value = undefined;
      currentFlow?.finishedNavigation?.();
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
        arrivals.forget();
        beginNavigation();
        awaitPage();
        const root = stack.peek();
        if (isMovedById) void safePromise(async () => root?.transportTo(root));
      },
      async interceptNavigation(navigation) {
        // The page still stands, and somebody has pressed another link of it.
        const isOpening = currentFlow instanceof MobileBridgePushFlow;
        if (isOpening && navigation.historyAction === 'PUSH') return false;
        const may = await interceptor.interceptNavigation(navigation);
        if (may) awaitPage(buildUrlForPath(navigation)?.href);
        return may;
      },

      async pushFlow({ pathname, modalNavigation }) {
        while (modalNavigation && !isFree()) await flowEnd();
        if (currentFlow && !modalNavigation) return;
        if (!stack || (modalNavigation && stack.peek()?.page === modalNavigation.page)) return;
        keepSnapshot();
        beginNavigation();
        await runFlow(
          new MobileBridgePushFlow(client, pathname, stack, popFromNative, modalNavigation),
        );
      },
      popFromNative,
      async popFromWeb(page) {
        if (currentFlow?.finishedNavigation) return currentFlow.finishedNavigation();
        while (!isFree()) await flowEnd();
        if (!stack) return;
        beginNavigation();
        await runFlow(new MobileBridgePopFromWebFlow(page, stack, client));
        restInModal();
      },

      async presentFlow({ pathname, modal }) {
        const hasWaited = !isFree();
        while (!isFree()) await flowEnd();
        const onAppear = async () => screenManager.modal(modal.id)?.onAppear?.();
        const top = isModalScreen(stack?.peek());
        const isOnPage = top?.pathname === pathname;
        if (isOnPage && hasWaited && top.modal?.id === modal.id) {
          // The page has said it again while the modal came up.
          top.setModal(modal);
        } else if (isOnPage && top.modal?.routable) {
          top.setModal(modal);
          await onAppear();
        } else if (stack) {
          keepSnapshot();
          await runFlow(
            new MobileBridgePresentFlow(client, pathname, modal, followApp, stack, onAppear),
          );
        }
      },
      dismissFromNative: followApp,
      async dismissFromWeb(pathname, modalId) {
        while (!isFree()) await flowEnd();
        if (!stack) return;
        const flow = new MobileBridgeDismissFromWebFlow(pathname, stack, client, modalId);
        await safePromise(() => runFlow(flow));
        removeSnapshot.request();
      },
      dismissModalStack,

      onPageLoad(page) {
        silentPages.heard();
        absence.cancel();
        if (state.webViewState.peek() === missing) state.webViewState.value = 'loading';
        const top = stack?.peek();
        const { pathname } = page;
        const isOnTop = top !== undefined && pathname === top.pathname;
        if (pathname && isOnTop) {
          top.query = page.search + page.hash;
          arrivals.arrive(page, top);
        }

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

    let failure: WebViewState | undefined;
    client.addLoadFailedListener(() => {
      // Nobody looks at a page that is loaded ahead of need.
      if (!stack?.peek()) return;
      screenManager.forgetUnsaved();
      if (state.webViewState.peek() === 'popping') return replaceRecover.request();
      failure = { type: 'error', retryable: true, reason: 'load failed' };
      state.webViewState.value = failure;
    });
    client.addLoadStartedListener(({ url }) => {
      if (!url.endsWith(CACHED_WEBVIEW_PATH)) absence.cancel();
      screenManager.forgetUnsaved();
      const webViewState = state.webViewState.peek();
      if (webViewState === failure || webViewState === missing)
        state.webViewState.value = 'loading';
    });

    let awaitedUrl: string | undefined;
    const absence = debounced(LONGEST_ABSENCE, () => {
      const top = stack?.peek();
      if (top && !top.options.disableLoaderTimeout && state.webViewState.peek() === 'loading')
        state.webViewState.value = missing;
    });
    /** Without an address, the client's first page. */
    function awaitPage(url?: string) {
      awaitedUrl = url;
      if (stack?.peek()) absence.request();
    }
    client.addLoadRequestInterceptor(async ({ url }, next) => {
      const may = await next();
      if (may) {
        // Nobody waits for the page before any more, such as the one that led to a sign-in.
        silentPages.heard();
        awaitPage(url);
      }
      return may;
    });

    const silentPages = watchSilentPages(client, (page) => {
      const top = stack?.peek();
      const isAwaited = top && WebViewStateHelpers.canTransitionToIdle(state.webViewState.peek());
      if (isAwaited && !top.options.disableLoaderTimeout) flowManager.onPageLoad(page);
    });

    function forgetRequests() {
      for (const action of [removeSnapshot, executePop, replaceRecover, absence]) action.cancel();
      pendingNavigation.value = undefined;
      forgetPops();
    }

    return {
      flowManager,
      reload() {
        // The view still has the page before, and would load that.
        if (state.webViewState.peek() === missing)
          void client.loadUrlExtension(awaitedUrl ?? state.initialAdminUrl.peek());
        else client.reload();
      },
      dispose() {
        forgetRequests();
        silentPages.heard();
        stack?.clear();
        currentFlow?.finishedNavigation?.();
        for (const wait of [modalDismissed, popsExecuted, childrenGone]) wait.resolve();
      },
    };
  }
}
