import { createAdminUrl } from '../addresses/adminUrls';
import { PromiseController } from '../client/PromiseController';
import {
  isModalScreen,
  type MobileBridgeScreenStack,
  type StackScreen,
} from '../screens/MobileBridgeScreenStack';
import type { ScreenManager } from '../screens/ScreenManager';
import type { FlowRunner } from './createFlowRunner';
import { debounced } from './debounced';
import type { FlowManagerClient } from './FlowManagerExtension';
import { nothingIfLate } from './flow';
import { MobileBridgeExecutePopFlow } from './MobileBridgeExecutePopFlow';
import { MobileBridgePopFromNativeFlow } from './MobileBridgePopFromNativeFlow';
import { timeLimit } from './timeLimit';
import { PAGE_LOAD_TIMEOUT_MS } from './watchPage';
import { PAGE_REPORT_TIMEOUT_MS } from './watchSilentPages';

export type WayBack = ReturnType<typeof createWayBack>;

/** Makes the page go back when the app has closed its screens, until it matches the screen on top. */
export function createWayBack(
  client: FlowManagerClient,
  screenManager: ScreenManager,
  flows: FlowRunner,
  giveUp: () => void,
) {
  const { webViewState, shopDomain } = client.state;
  /** How many history entries the page has to go back for the closed screens. */
  let pendingPopCount = 0;
  let isMirrored = false;
  let poppedScreen: StackScreen | undefined;
  let popsExecuted = new PromiseController();
  let childrenGone = new PromiseController();

  const executePop = debounced(1, async () => {
    const stack = screenManager.mobileBridgeStack;
    const count = pendingPopCount;
    const screen = poppedScreen;
    forgetPops();
    if (count > 0 && count < Infinity && stack) {
      await flows.run(new MobileBridgeExecutePopFlow(stack, client.goBack, count, screen));
      if (isModalScreen(stack.peek())) restInModal();
      // The page didn't load: its history may be too short.
      else if (webViewState.peek() === 'popping') {
        recoverSoon.request();
        giveUpSoon.request();
      }
    } else recover(true);
    popsExecuted.resolve();
  });

  function forgetPops() {
    executePop.cancel();
    pendingPopCount = 0;
    poppedScreen = undefined;
  }

  /** Loads the top screen's page. `isLeaving`: the page was about to be replaced by another one. */
  function recover(isLeaving = false) {
    const top = screenManager.mobileBridgeStack?.peek();
    if (!top) return;
    webViewState.value = 'popping';
    const url = createAdminUrl(top.pathname + top.query, shopDomain.peek());
    if (url) void client.replaceAdminPage(url, isLeaving);
    // Even if the page doesn't load: a snapshot can't be used.
    top.removeSnapshotAfter(PAGE_LOAD_TIMEOUT_MS);
  }
  const recoverSoon = debounced(300, recover);
  const giveUpSoon = timeLimit(PAGE_REPORT_TIMEOUT_MS, () => {
    if (webViewState.peek() === 'popping') giveUp();
  });

  /** Going back within a modal loads no page, so no load event ends the "popping" state. */
  function restInModal() {
    if (webViewState.peek() === 'popping') client.transitionToIdle();
  }

  return {
    recoverSoon,
    restInModal,

    /** The app has closed the screen on top. */
    async leave(stack: MobileBridgeScreenStack, top: StackScreen, isPageMissing: boolean) {
      giveUpSoon.cancel();
      const flow = flows.current();
      const isPopping = flow instanceof MobileBridgePopFromNativeFlow;
      if (!isPopping) {
        // A page that hasn't loaded yet has no history entry to go back from: `recover` replaces it. The pages of
        // a modal have no address of their own.
        const isOnItsWay =
          !top.isPagedModalChild &&
          (isPageMissing ||
            client.isLeaving() ||
            ['loading', 'refreshing'].includes(webViewState.peek() as string));
        isMirrored = !isOnItsWay || screenManager.pendingNavigation.peek() !== undefined;
      }
      if (isMirrored) {
        pendingPopCount += top.historyEntries;
        poppedScreen ??= top;
      }
      executePop.request();
      const pop = isPopping
        ? flow.pop()
        : flows.run(new MobileBridgePopFromNativeFlow(stack, client));
      if (!stack.peek()?.isPagedModalChild) childrenGone.resolve();
      await pop;
    },

    /** Closes all pages of a modal but the first. */
    async leavePagesOf(modal: StackScreen, isPageWaiting: boolean) {
      popsExecuted = new PromiseController();
      childrenGone = new PromiseController();
      modal.mobileBridge.popToTop();
      // The page can't go back while its next navigation waits for this.
      await nothingIfLate((isPageWaiting ? childrenGone : popsExecuted).promise, modal.options);
    },

    forgetPops,
    forget() {
      recoverSoon.cancel();
      giveUpSoon.cancel();
      forgetPops();
    },
    end() {
      popsExecuted.resolve();
      childrenGone.resolve();
    },
  };
}
