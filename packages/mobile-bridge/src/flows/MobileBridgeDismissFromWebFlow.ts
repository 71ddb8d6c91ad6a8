import { PromiseController } from '../client/PromiseController';
import { safePromise } from '../rpc/safePromise';
import type { MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import { debounced } from './debounced';
import { type Flow, type FlowClient, inTime, moveWebView, track } from './flow';

/** The page has closed a modal. */
export class MobileBridgeDismissFromWebFlow implements Flow {
  readonly #donePopping = new PromiseController();
  readonly #debouncedExecutePop = debounced(1, this.#donePopping.resolve);

  constructor(
    private readonly pathname: string,
    private readonly stack: MobileBridgeScreenStack,
    private readonly client: FlowClient,
    private readonly modalId?: string,
  ) {}

  finishedNavigation() {
    this.#debouncedExecutePop.request();
  }

  async run() {
    const { client, pathname, stack, modalId } = this;
    const count = stack.count(
      ({ isPagedModal, modal }) => isPagedModal && (!modalId || !modal?.id || modal.id === modalId),
    );
    const leaving = stack.peek();
    if (count === 0 || !leaving) return;
    await leaving.takeSnapshot();
    stack.popMultiple(count);
    const top = stack.peek();
    leaving.setOpacity(0);
    await moveWebView(client, leaving, top, { pathname, errorOrigin: 'dismiss-from-web-flow' });
    const { mobileBridge, modal } = leaving;
    if (leaving.isPagedModalChild) {
      mobileBridge.popToTop();
      await inTime(this.#donePopping.promise, leaving.options);
      mobileBridge.goBack();
    } else mobileBridge.dismissModal();
    top?.flushNavBar();
    track(client, MobileBridgeStandardEvent.DIMISS_FROM_WEB, pathname);
    void safePromise(async () => modal?.onDisappear?.());
  }
}
