import { readFileSync } from 'node:fs';
import vm from 'node:vm';
import { createService } from '@ledgora/local-service';
import { expect } from '@playwright/test';
import { createEngine } from './engine';
import { createNativeModules } from './nativeModules';
import { createViews } from './views';

let bundle: vm.Script | undefined;

/** `npm test` builds it. */
function loadBundle() {
  const { fileMetadata } = JSON.parse(readFileSync('dist/android/metadata.json', 'utf8'));
  const source = readFileSync(`dist/android/${fileMetadata.android.bundle}`, 'utf8');
  return new vm.Script(source, { filename: 'index.android.bundle' });
}

/**
 * Runs the Android bundle. The files beside this one play the native side of a phone, as far as the app asks for it.
 * An error in the app ends the test, like any rejected promise that nothing handles.
 */
export class Phone {
  readonly service = createService();
  /** What the phone keeps while the app is closed. */
  readonly stored = { items: new Map<string, string>(), secrets: new Map<string, any>() };
  /** What the user was asked for since the app was started. */
  asked: ('password' | 'fingerprint')[] = [];
  /** Reaches the gesture that the app made last. */
  moveFinger!: (move: object) => void;
  #views!: ReturnType<typeof createViews>;
  #emit!: (event: string) => void;
  /** By how many milliseconds the app's clock is fast. */
  #ahead = 0;
  #now = () => performance.now() + this.#ahead;
  close = () => {};

  constructor(readonly email: string) {}

  /** Starts the app, and closes it first if it runs. */
  start() {
    this.close();
    this.asked = [];
    let isOpen = true;
    this.close = () => {
      isOpen = false;
    };
    const timed =
      (set: typeof setTimeout | typeof setInterval) =>
      (run: (...given: any[]) => void, ms?: number, ...given: unknown[]) =>
        Number(set(() => isOpen && run(...given), ms));
    const soon = timed(setTimeout);

    const app = createEngine();
    const callable = new Map<string, () => any>();
    this.#emit = (event) => callable.get('RCTDeviceEventEmitter')?.().emit(event);
    this.#views = createViews(soon);
    Object.assign(app, {
      atob,
      btoa,
      TextEncoder,
      HermesInternal: { hasPromise: () => true },
      setTimeout: soon,
      setInterval: timed(setInterval),
      clearTimeout,
      clearInterval: clearTimeout,
      requestAnimationFrame: (draw: (time: number) => void) => soon(() => draw(this.#now()), 16),
      cancelAnimationFrame: clearTimeout,
      nativePerformanceNow: this.#now,
      nativeLoggingHook() {},
      nativeFabricUIManager: this.#views.renderer,
      ...createNativeModules(this, app, (run) => soon(run)),
      RN$Bridgeless: true,
      RN$LegacyInterop_UIManager_getConstants: () => ({}),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
      RN$registerCallableModule: (name: string, load: () => any) => callable.set(name, load),
    });
    bundle ??= loadBundle();
    bundle.runInContext(app);
    soon(() => app.RN$AppRegistry.runApplication('Ledgora', { rootTag: 1 }, 1));
  }

  /** Waits until the page in front has this text or label. */
  async see(name: string | RegExp) {
    await expect(() => {
      if (this.#views.find(name)) return;
      throw new Error(`There is no ${name}, but: ${this.#views.names().join(' | ')}`);
    }).toPass({ intervals: [50] });
  }

  /** Each act of the user comes a second later for the app, which ignores presses right after a change. */
  async #wait() {
    this.#ahead += 1000;
    // Animations that began before are over by then, however busy this machine is.
    for (let frame = 0; frame < 3; frame++) await new Promise((drawn) => setTimeout(drawn, 16));
  }

  async press(name: string | RegExp) {
    await this.see(name);
    await this.#wait();
    this.#views.press(name, this.#now());
  }

  /** Pulls down the sheet that was opened last. */
  async pullDown() {
    await this.#wait();
    // In the states of react-native-gesture-handler: the finger comes, begins to pull, moves on and leaves.
    for (const [oldState, state] of [[0, 2], [2, 4], [], [4, 5]])
      this.moveFinger({ oldState, state, translationY: 200, velocityY: 0 });
  }

  async back() {
    await this.#wait();
    this.#emit('hardwareBackPress');
  }
}
