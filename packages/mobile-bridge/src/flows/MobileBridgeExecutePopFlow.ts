import { PromiseController } from '../client/PromiseController';
import {
  isModalScreen,
  type MobileBridgeScreenStack,
  type StackScreen,
} from '../screens/MobileBridgeScreenStack';
import { type Flow, nothingIfLate } from './flow';

/** Makes the page go back as far as the app's screens have. */
export class MobileBridgeExecutePopFlow implements Flow {
  readonly #donePopping = new PromiseController();

  constructor(
    private readonly stack: MobileBridgeScreenStack,
    private readonly goBack: (steps: number) => void,
    private readonly totalPops: number,
    /** The screen that was on top before. */
    private readonly oldScreen?: StackScreen,
  ) {}

  finishedNavigation() {
    this.#donePopping.resolve();
  }

  async run() {
    const top = this.stack.peek();
    // The pages of a modal have no history entries.
    if (isModalScreen(top)?.modalNavigation)
      void isModalScreen(this.oldScreen)
        ?.onDisappear(this.totalPops)
        .catch(() => {});
    else this.goBack(this.totalPops);
    await nothingIfLate(this.#donePopping.promise, top?.options);
    // If the page is late, it is awaited behind the snapshot, which then stays longer.
    top?.removeSnapshotAfter(400);
  }
}
