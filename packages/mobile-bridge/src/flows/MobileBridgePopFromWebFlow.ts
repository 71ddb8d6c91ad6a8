import { PromiseController } from '../client/PromiseController';
import type { MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import { debounced } from './debounced';
import { type Flow, type FlowClient, moveWebView, nothingIfLate, track } from './flow';

/** The page has gone back to an earlier page of its modal. */
export class MobileBridgePopFromWebFlow implements Flow {
  readonly #donePopping = new PromiseController();
  readonly #debouncedExecutePop = debounced(1, this.#donePopping.resolve);

  constructor(
    private readonly page: number,
    private readonly stack: MobileBridgeScreenStack,
    private readonly client: FlowClient,
  ) {}

  /** Called for each screen that closes. The flow ends when no more calls come. */
  finishedNavigation() {
    this.#debouncedExecutePop.request();
  }

  async run() {
    const { client, stack } = this;
    const place = stack.getAll().findIndex((screen) => screen.page === this.page);
    const count =
      place < 0 ? stack.count((screen) => screen.isPagedModalChild) : stack.size() - 1 - place;
    const leaving = stack.peek();
    // The app has already closed the screens.
    if (!leaving || count === 0) return;
    client.state.webViewState.value = 'popping';
    stack.popMultiple(count);
    const top = stack.peek();
    await leaving.takeSnapshot();
    const { pathname } = leaving;
    void moveWebView(client, leaving, top, { pathname, errorOrigin: 'pop-from-web' });
    leaving.mobileBridge.pop(count);
    track(client, MobileBridgeStandardEvent.PAGE_POPPED_FROM_WEB, pathname);
    await nothingIfLate(this.#donePopping.promise, leaving.options);
    top?.removeSnapshotAfter(400);
  }
}
