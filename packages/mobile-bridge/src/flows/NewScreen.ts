import { PromiseController } from '../client/PromiseController';
import type { MobileBridgeScreenStack, StackScreen } from '../screens/MobileBridgeScreenStack';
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

  /** The callbacks that the app's screen gets. */
  readonly #listeners: Listeners = {
    onLayout: (place: Place) => {
      this.#transportableViewOnLayout.resolve(place);
      if (this.#isGivenUp && !this.#isGone) place.mobileBridge.goBack();
      this.#isGivenUp = false;
    },
    // Doesn't delay the screen: its snapshot stays while it closes.
    beforeRemove: async () => {
      this.#isGone = true;
      if (this.#screen) this.#screen.isGone = true;
      this.#transportableViewOnLayout.resolve(undefined);
      this.#removal.resolve();
      this.onRemove();
    },
  };

  /**
   * Opens the screen and returns where the web view can go: undefined if the screen was closed before, or its
   * layout took too long. Opens none if the user has left the former screen meanwhile.
   */
  async openFrom(
    { isGone, options }: StackScreen,
    stack: MobileBridgeScreenStack,
    open: (listeners: Listeners) => void,
  ): Promise<Place | undefined> {
    if (isGone) return undefined;
    open(this.#listeners);
    const place = await nothingIfLate(this.#transportableViewOnLayout.promise, options);
    this.#isGivenUp = !place;
    if (!stack.isEmpty()) return place;
    // The first screen has closed meanwhile, and its web view is released.
    if (!this.#isGone) place?.mobileBridge.goBack();
    return undefined;
  }

  /** Resolves when the screen is removed. */
  get isLeft(): Promise<void> {
    return this.#removal.promise;
  }

  /** Connects the stack's record of the screen, so that it learns when the app closes it. */
  become(screen: StackScreen) {
    screen.isGone = this.#isGone;
    this.#screen = screen;
  }
}
