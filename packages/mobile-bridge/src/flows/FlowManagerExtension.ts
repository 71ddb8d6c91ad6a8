import { parseUrl } from '@ledgora/platform';
import { createAdminUrl } from '../addresses/adminUrls';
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
  AuthMembers,
  DeeplinkMembers,
  FlowManager,
  FlowManagerMembers,
  NavigationMembers,
} from '../types/members';
import type { PageLocation } from '../types/page';
import { createArrivalReports } from './createArrivalReports';
import { createFlowRunner } from './createFlowRunner';
import { createModalCloser } from './createModalCloser';
import { createWayBack } from './createWayBack';
import { MobileBridgePopFromNativeFlow } from './MobileBridgePopFromNativeFlow';
import { MobileBridgePopFromWebFlow } from './MobileBridgePopFromWebFlow';
import { MobileBridgePresentFlow } from './MobileBridgePresentFlow';
import { MobileBridgePushFlow } from './MobileBridgePushFlow';
import { watchOtherSites } from './watchOtherSites';
import { watchPage } from './watchPage';

export type FlowManagerClient = Extendable<
  BaseWebViewClient &
    AnalyticsMembers &
    AdminStateMembers &
    AdminWebviewMembers &
    AuthMembers &
    NavigationMembers &
    DeeplinkMembers
>;

/** Keeps the page and the app's screens in sync: each page and each modal has a screen of its own. */
export class FlowManagerExtension {
  extend(
    client: FlowManagerClient,
  ): FlowManagerMembers & Pick<BaseWebViewClient, 'reload'> & { dispose(): void } {
    const { state } = client;
    const screenManager = new ScreenManager();
    const { pendingNavigation } = screenManager;
    let stack: MobileBridgeScreenStack | undefined;
    /** The path that the page has last reported, and the screen that it was in. */
    let lastPathname: string | undefined;
    let lastQuery = '';
    let lastScreen: StackScreen | undefined;
    /** Its unsaved changes may go, for a page that hasn't come yet. */
    let discarded: StackScreen | undefined;

    const arrivals = createArrivalReports(client);
    const beginNavigation = () => arrivals.begin(stack?.peek()?.pathname);

    const flows = createFlowRunner(() => followApp());
    const wayBack = createWayBack(client, screenManager, flows, () => page.giveUp());
    const modals = createModalCloser(client, screenManager, flows, wayBack);

    const otherSites = watchOtherSites(client, () => stack);

    client.presentUrl.value = () => {
      // The pages of a modal have no address, unless the modal is routable.
      const top = stack
        ?.getAll()
        .findLast(({ isPagedModal, page, modal }) => !isPagedModal || (!page && modal?.routable));
      const isFirst = top?.pathname === parseUrl(state.initialAdminUrl.peek())?.pathname;
      if (!top || (isFirst && !top.query)) return undefined;
      return createAdminUrl(top.pathname + top.query, state.shopDomain.peek())?.href;
    };

    const buildUrlForPath = ({ pathname, search, hash }: PageLocation) =>
      createAdminUrl(pathname + search + hash, state.shopDomain.peek());

    /** Removes the screens that the app has closed, including those closed during a flow. */
    async function followApp() {
      const top = stack?.peek();
      if (!stack || !top?.isGone) return;
      if (isModalScreen(top) && !top.isPagedModalChild) {
        if (flows.isFree()) await modals.leave(stack, top.pathname);
        return;
      }
      const isPopping = flows.current() instanceof MobileBridgePopFromNativeFlow;
      if (!isPopping && !flows.isFree()) return;
      if (!isPopping) beginNavigation();
      await Promise.all([wayBack.leave(stack, top, page.isMissing()), followApp()]);
    }

    async function popFromNative() {
      const isPopping = flows.current() instanceof MobileBridgePopFromNativeFlow;
      if (flows.isFree() || isPopping) await followApp();
      else flows.finishNavigation();
    }

    async function dismissModalStack(skipsPendingNavigation = false, movesViewFirst = false) {
      await modals.closeAll(movesViewFirst);
      if (!skipsPendingNavigation) handlePendingNavigation();
    }

    /** The page has gone, and can't take back its save bar. */
    function forgetDiscarded() {
      discarded?.setContextualSaveBar();
      discarded = undefined;
    }

    async function handleUnsavedChanges(): Promise<boolean> {
      const top = stack?.peek();
      if (!top?.dirty) return false;
      return new Promise((resolve) =>
        top.mobileBridge.showUnsavedChangesAlert({
          onKeepEditing: () => resolve(true),
          onDiscard() {
            top.setDirty(false);
            discarded = top;
            resolve(false);
          },
        }),
      );
    }

    function handlePendingNavigation() {
      const pending = pendingNavigation.peek();
      if (!pending) return;
      // The user has gone back further than the link's target, and stays there.
      const isLeft = pending.isReturn && stack?.peek()?.pathname !== pending.navigation.pathname;
      const url = isLeft ? undefined : buildUrlForPath(pending.navigation);
      if (url && pending.action === 'PUSH') void client.pushAdminPage(url);
      else if (url) void client.replaceAdminPage(url);
      pendingNavigation.value = undefined;
      flows.finishNavigation();
    }

    const flowManager: FlowManager = {
      screenManager,
      otherSite: otherSites.otherSite,
      giveUp: () => page.giveUp(),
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
        flows.forget();
        // These may be left from the client's previous use.
        lastScreen = undefined;
        discarded = undefined;
        forgetRequests();
        arrivals.forget();
        beginNavigation();
        page.awaitPage();
        const root = stack.peek();
        if (isMovedById) void safePromise(async () => root?.transportTo(root));
      },
      async interceptNavigation(navigation) {
        // A screen is opening, and the user has pressed another link of the old page.
        const isOpening = flows.current() instanceof MobileBridgePushFlow;
        // The user has gone back: behind the snapshot the web view still has the page that they have left, also
        // while the other one reloads.
        const webViewState = state.webViewState.peek();
        const isLeft =
          lastPathname !== stack?.peek()?.pathname &&
          (webViewState === 'popping' || (webViewState === 'loading' && lastScreen?.isGone));
        if ((isOpening || isLeft) && navigation.historyAction === 'PUSH') return false;
        const may = await interceptor.interceptNavigation(navigation);
        if (!may) return false;
        page.awaitPage();
        const top = stack?.peek();
        if (top?.pathname === navigation.pathname) top.query = navigation.search + navigation.hash;
        return true;
      },

      async pushFlow({ pathname, modalNavigation }) {
        while (modalNavigation && !flows.isFree()) await flows.end();
        if (flows.current() && !modalNavigation) return;
        if (!stack || (modalNavigation && stack.peek()?.page === modalNavigation.page)) return;
        modals.keepSnapshot();
        beginNavigation();
        const flow = new MobileBridgePushFlow(
          client,
          pathname,
          stack,
          popFromNative,
          modalNavigation,
        );
        await otherSites.giveWay(() => flows.run(flow));
      },
      popFromNative,
      async popFromWeb(page) {
        if (flows.current()?.finishedNavigation) return flows.finishNavigation();
        while (!flows.isFree()) await flows.end();
        if (!stack) return;
        beginNavigation();
        await flows.run(new MobileBridgePopFromWebFlow(page, stack, client));
        wayBack.restInModal();
      },

      async presentFlow({ pathname, modal }) {
        const hasWaited = !flows.isFree();
        while (!flows.isFree()) await flows.end();
        const onAppear = async () => screenManager.modal(modal.id)?.onAppear?.();
        const top = isModalScreen(stack?.peek());
        const isOnPage = top?.pathname === pathname;
        if (isOnPage && hasWaited && top.modal?.id === modal.id) {
          // The page has repeated the call while the modal was opening.
          top.setModal(modal);
        } else if (isOnPage && top.modal?.routable) {
          top.setModal(modal);
          await onAppear();
        } else if (stack) {
          modals.keepSnapshot();
          await flows.run(
            new MobileBridgePresentFlow(client, pathname, modal, followApp, stack, onAppear),
          );
        }
      },
      dismissFromNative: followApp,
      async dismissFromWeb(pathname, modalId) {
        while (!flows.isFree()) await flows.end();
        if (stack) await modals.leaveForPage(stack, pathname, modalId);
      },
      dismissModalStack,

      onPageLoad(location) {
        page.onPageCall();
        const top = stack?.peek();
        const { pathname } = location;
        if (pathname === discarded?.pathname) discarded = undefined;
        forgetDiscarded();
        lastPathname = pathname;
        lastQuery = location.search + location.hash;
        const isOnTop = top !== undefined && pathname === top.pathname;
        if (isOnTop) lastScreen = top;
        // A modal of this page has closed: it must neither take the next link nor keep another one from opening.
        if (isOnTop && !isModalScreen(top)) top.modal = undefined;
        if (pathname && isOnTop) {
          top.query = location.search + location.hash;
          arrivals.arrive(location, top);
        }

        const webViewState = state.webViewState.peek();
        // The server may redirect the first page.
        const isRedirected =
          state.expectsInitialLoadRedirect.peek() && webViewState === 'loading' && pathname !== '';
        if (isOnTop || webViewState === 'idle' || isRedirected) {
          wayBack.recoverSoon.cancel();
          flows.finishNavigation();
          client.transitionToIdle();
        } else if (pathname) {
          state.webViewState.value = 'popping';
          wayBack.recoverSoon.request();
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

    client.insertRequestInterceptor(async ({ url }, next) => {
      const modal = isModalScreen(stack?.peek())?.modal;
      // A modal without an address belongs to the present page, and can't show another one.
      if (modal && !modal.routable && /^https?:/.test(url)) await dismissModalStack(false, true);
      return next();
    });

    // A file came instead, and the page still has what was typed.
    client.addFileListener(() => {
      discarded?.setDirty(true);
      discarded = undefined;
    });
    client.addHistoryLostListener(() => stack?.abandonHistory());
    const page = watchPage(client, {
      top: () => stack?.peek(),
      isShown() {
        const top = stack?.peek();
        // A modal can have the path of the page below.
        return lastScreen === top || lastPathname === top?.pathname;
      },
      onSilentPage: flowManager.onPageLoad,
      onLateFailure: wayBack.recoverSoon.request,
      onNewDocument() {
        forgetDiscarded();
        screenManager.forgetUnsaved();
      },
      onFileInHistory: () => stack?.abandonHistory(),
      onFileForPage() {
        const top = stack?.peek();
        if (!top || top.pathname + top.query === lastPathname + lastQuery) return;
        // The page had announced the file as its next address, or was reloading when the user pressed the link.
        if (lastPathname && top.pathname !== lastPathname) top.updatePathname(lastPathname);
        top.query = lastQuery;
        stack?.abandonHistory();
      },
      followAgain: otherSites.followAgain,
    });

    function forgetRequests() {
      modals.forget();
      wayBack.forget();
      page.forget();
      pendingNavigation.value = undefined;
    }

    return {
      flowManager,
      reload: page.reload,
      dispose() {
        forgetRequests();
        page.stop();
        stack?.clear();
        flows.finishNavigation();
        wayBack.end();
        modals.end();
      },
    };
  }
}
