import { safePromise } from '../rpc/safePromise';
import { isModalScreen, type MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import { type Flow, type FlowClient, moveWebView, track } from './flow';

/** The page has closed a modal. */
export class MobileBridgeDismissFromWebFlow implements Flow {
  constructor(
    private readonly pathname: string,
    private readonly stack: MobileBridgeScreenStack,
    private readonly client: FlowClient,
    private readonly modalId?: string,
  ) {}

  async run() {
    const { client, pathname, stack, modalId } = this;
    const count = stack.count(
      ({ isPagedModal, modal }) => isPagedModal && (!modalId || !modal?.id || modal.id === modalId),
    );
    const leaving = stack.peek();
    if (count === 0 || !leaving) return;
    await leaving.takeSnapshot();
    const screens = stack.popMultiple(count);
    const top = stack.peek();
    // The page below may have reported its location already, so nothing else would clear its modal.
    if (top && !isModalScreen(top)) top.modal = undefined;
    leaving.setOpacity(0);
    await moveWebView(client, leaving, top, { pathname, errorOrigin: 'dismiss-from-web-flow' });
    // Without those that the user has closed meanwhile: otherwise the page below would close, too.
    const open = screens.filter(({ isGone }) => !isGone);
    open.at(-1)?.mobileBridge.pop(open.length);
    top?.flushNavBar();
    track(client, MobileBridgeStandardEvent.DIMISS_FROM_WEB, pathname);
    void safePromise(async () => leaving.modal?.onDisappear?.());
  }
}
