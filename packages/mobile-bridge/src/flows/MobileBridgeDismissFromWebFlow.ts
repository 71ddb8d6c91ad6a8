import { safePromise } from '../rpc/safePromise';
import { isModalScreen, type MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import { FlowFromWeb } from './FlowFromWeb';
import { type FlowClient, moveWebView, track } from './flow';

/** The page has closed a modal. */
export class MobileBridgeDismissFromWebFlow extends FlowFromWeb {
  constructor(
    private readonly pathname: string,
    private readonly stack: MobileBridgeScreenStack,
    private readonly client: FlowClient,
    private readonly modalId?: string,
  ) {
    super();
  }

  override async run() {
    const { client, pathname, stack, modalId } = this;
    const count = stack.count(
      ({ isPagedModal, modal }) => isPagedModal && (!modalId || !modal?.id || modal.id === modalId),
    );
    const leaving = stack.peek();
    if (count === 0 || !leaving) return;
    await leaving.takeSnapshot();
    stack.popMultiple(count);
    const top = stack.peek();
    // The page below may have reported its location already, so nothing else would clear its modal.
    if (top && !isModalScreen(top)) top.modal = undefined;
    leaving.setOpacity(0);
    await moveWebView(client, leaving, top, { pathname, errorOrigin: 'dismiss-from-web-flow' });
    const { mobileBridge, modal } = leaving;
    if (leaving.isPagedModalChild) {
      mobileBridge.popToTop();
      await this.screensGone(leaving.options);
      mobileBridge.goBack();
      // If the user has closed the modal meanwhile, this would close the page below.
    } else if (!leaving.isGone) mobileBridge.dismissModal();
    top?.flushNavBar();
    track(client, MobileBridgeStandardEvent.DIMISS_FROM_WEB, pathname);
    void safePromise(async () => modal?.onDisappear?.());
  }
}
