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
import { LONGEST_SILENCE } from './watchSilentPages';

export type WayBack = ReturnType<typeof createWayBack>;

/** Takes the page back to the screen on top, as far as the app has closed those above. */
export function createWayBack(
  client: FlowManagerClient,
  screenManager: ScreenManager,
  flows: FlowRunner,
) {
  const { webViewState, shopDomain } = client.state;
  /** How far the page has to go back for the screens that the app has closed. */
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
      // The page hasn't come: its history may not reach that far.
      else if (webViewState.peek() === 'popping') recoverSoon.request();
    } else recover(true);
    popsExecuted.resolve();
  });

  function forgetPops() {
    executePop.cancel();
    pendingPopCount = 0;
    poppedScreen = undefined;
  }

  /** Brings the page to the screen on top; at once where it would still leave for another one. */
  function recover(isLeaving = false) {
    const top = screenManager.mobileBridgeStack?.peek();
    if (!top) return;
    webViewState.value = 'popping';
    const url = createAdminUrl(top.pathname + top.query, shopDomain.peek());
    if (url) void client.replaceAdminPage(url, isLeaving);
    // Nobody looks at a picture for longer, even if no page comes.
    top.removeSnapshotAfter(LONGEST_SILENCE);
  }
  const recoverSoon = debounced(300, recover);

  /** Going back within a modal is no page load, which would tell that the page is there. */
  function restInModal() {
    if (webViewState.peek() === 'popping') client.transitionToIdle();
  }

  return {
    recoverSoon,
    restInModal,

    /** The app has closed the screen on top. */
    async leave(stack: MobileBridgeScreenStack, top: StackScreen, isPageMissing: boolean) {
      const flow = flows.current();
      const isPopping = flow instanceof MobileBridgePopFromNativeFlow;
      if (!isPopping) {
        // A page that is still on its way somewhere has no steps to take back, and is called back. Those
        // of a modal have no address to go to.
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

    /** Closes the further pages of a modal. */
    async leavePagesOf(modal: StackScreen, isPageWaiting: boolean) {
      popsExecuted = new PromiseController();
      childrenGone = new PromiseController();
      modal.mobileBridge.popToTop();
      // The page can't follow while its next one waits for this.
      await nothingIfLate((isPageWaiting ? childrenGone : popsExecuted).promise, modal.options);
    },

    forgetPops,
    forget() {
      recoverSoon.cancel();
      forgetPops();
    },
    end() {
      popsExecuted.resolve();
      childrenGone.resolve();
    },
  };
}
