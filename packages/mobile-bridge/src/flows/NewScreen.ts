import { PromiseController } from '../client/PromiseController';
import type { StackScreen } from '../screens/MobileBridgeScreenStack';
import type { NewScreen as NewScreenParameters } from '../types/host';
import { nothingIfLate } from './flow';

type Place = Parameters<NewScreenParameters['onLayout']>[0];
type Listeners = Pick<NewScreenParameters, 'onLayout' | 'beforeRemove'>;

/** A screen that the app is asked to open for the web view. */
export class NewScreen {
  #isGone = false;
  #isGivenUp = false;
  #screen?: StackScreen;
  readonly #transportableViewOnLayout = new PromiseController<Place | undefined>();
  readonly #removal = new PromiseController();

  constructor(private readonly onRemove: () => unknown) {}

  /** What the app tells of the screen. */
  readonly #listeners: Listeners = {
    onLayout: (place: Place) => {
      this.#transportableViewOnLayout.resolve(place);
      if (this.#isGivenUp && !this.#isGone) place.mobileBridge.goBack();
      this.#isGivenUp = false;
    },
    // The screen needn't wait: its picture stays while it goes.
    beforeRemove: async () => {
      this.#isGone = true;
      if (this.#screen) this.#screen.isGone = true;
      this.#transportableViewOnLayout.resolve(undefined);
      this.#removal.resolve();
      this.onRemove();
    },
  };

  /**
   * Gives where the web view can go; nothing if the screen went first, or took so long that it isn't
   * wanted. None is opened for people who have left the former one meanwhile.
   */
  async openFrom(
    { isGone, options }: StackScreen,
    open: (listeners: Listeners) => void,
  ): Promise<Place | undefined> {
    if (isGone) return undefined;
    open(this.#listeners);
    const place = await nothingIfLate(this.#transportableViewOnLayout.promise, options);
    this.#isGivenUp = !place;
    return place;
  }

  /** The person has left it. */
  get isLeft(): Promise<void> {
    return this.#removal.promise;
  }

  /** From now on the stack's screen knows when the app closes it. */
  become(screen: StackScreen) {
    screen.isGone = this.#isGone;
    this.#screen = screen;
  }
}
