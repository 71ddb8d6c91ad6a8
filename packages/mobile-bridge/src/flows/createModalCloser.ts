import { PromiseController } from '../client/PromiseController';
import { safePromise } from '../rpc/safePromise';
import { isModalScreen, type MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import type { ScreenManager } from '../screens/ScreenManager';
import type { FlowRunner } from './createFlowRunner';
import type { WayBack } from './createWayBack';
import { debounced } from './debounced';
import type { FlowManagerClient } from './FlowManagerExtension';
import { nothingIfLate } from './flow';
import { MobileBridgeDismissFromNativeFlow } from './MobileBridgeDismissFromNativeFlow';
import { MobileBridgeDismissFromWebFlow } from './MobileBridgeDismissFromWebFlow';

/** Closes modals: for the user, for their page, or because another page opens. */
export function createModalCloser(
  client: FlowManagerClient,
  screenManager: ScreenManager,
  flows: FlowRunner,
  wayBack: WayBack,
) {
  let modalDismissed = new PromiseController();
  const topModal = () => isModalScreen(screenManager.mobileBridgeStack?.peek());

  const removeSnapshot = debounced(100, () => {
    screenManager.mobileBridgeStack?.peek()?.setOpacity(1);
    screenManager.removeSnapshot();
  });

  /** Shows the page under the modals at once. */
  async function moveViewUnderModals() {
    const top = topModal();
    const screens = screenManager.mobileBridgeStack?.getAll();
    const page = screens?.findLast((screen) => !isModalScreen(screen));
    if (!top || !page) return;
    await safePromise(() => top.transportTo(page));
    page.removeSnapshot();
  }

  return {
    /** The app has closed the modal on top. */
    async leave(stack: MobileBridgeScreenStack, pathname: string) {
      wayBack.forgetPops();
      const flow = new MobileBridgeDismissFromNativeFlow(pathname, stack, client);
      // It runs from now on, so that a second call finds it. It fails if the page has gone, and its modal with it.
      await flows.run(flow).catch(() => {});
      removeSnapshot.request();
      wayBack.end();
      modalDismissed.resolve();
    },
    /** The page has closed its modal. */
    async leaveForPage(stack: MobileBridgeScreenStack, pathname: string, modalId?: string) {
      const flow = new MobileBridgeDismissFromWebFlow(pathname, stack, client, modalId);
      await flows.run(flow).catch(() => {});
      removeSnapshot.request();
    },

    async closeAll(movesViewFirst: boolean) {
      if (movesViewFirst) await moveViewUnderModals();
      let top = topModal();
      while (top) {
        if (top.isPagedModalChild) await wayBack.leavePagesOf(top, movesViewFirst);
        const root = topModal();
        if (!root) break;
        modalDismissed = new PromiseController();
        root.mobileBridge.dismissModal();
        await nothingIfLate(modalDismissed.promise, root.options);
        top = topModal();
        // The modal has refused to close.
        if (top === root) break;
      }
    },

    /** Keeps the snapshot of the top screen, because another screen opens above it. */
    keepSnapshot() {
      removeSnapshot.cancel();
      screenManager.snapshotRemoval.cancel();
      screenManager.mobileBridgeStack?.peek()?.setOpacity(1);
    },
    forget: removeSnapshot.cancel,
    end: () => modalDismissed.resolve(),
  };
}
