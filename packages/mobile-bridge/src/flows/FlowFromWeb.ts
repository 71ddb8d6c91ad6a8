import { PromiseController } from '../client/PromiseController';
import type { ScreenOptions } from '../types/host';
import { debounced } from './debounced';
import { type Flow, nothingIfLate } from './flow';

/** The page has gone back by itself, and the app closes its screens for it. */
export abstract class FlowFromWeb implements Flow {
  readonly #donePopping = new PromiseController();
  readonly #debouncedExecutePop = debounced(1, this.#donePopping.resolve);

  abstract run(): Promise<void>;

  /** Called for each screen that closes. The flow ends when no more calls come. */
  finishedNavigation() {
    this.#debouncedExecutePop.request();
  }

  protected screensGone(options: ScreenOptions) {
    return nothingIfLate(this.#donePopping.promise, options);
  }
}
