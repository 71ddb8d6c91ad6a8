import { browserEvent, browserValue } from '../simulator/browserValue';
import type * as accessibility from './accessibility';
import * as simulated from './simulatedAccessibility';

let liveRegion: HTMLElement | undefined;

export const announce: typeof accessibility.announce = (text, { queue = false } = {}) => {
  simulated.announcements.set([...simulated.announcements.get(), text]);
  if (!globalThis.document) return;
  if (!liveRegion) {
    liveRegion = document.createElement('div');
    liveRegion.role = 'status';
    // Otherwise earlier lines would be said again with each new one.
    liveRegion.ariaAtomic = 'false';
    liveRegion.style.cssText =
      'position: fixed; width: 1px; height: 1px; overflow: hidden; opacity: 0';
    document.body.append(liveRegion);
  }
  const line = document.createElement('p');
  line.textContent = text;
  if (queue) liveRegion.append(line);
  else liveRegion.replaceChildren(line);
  setTimeout(() => line.remove(), 10_000);
};

export const sayScreen: typeof accessibility.sayScreen = (name) =>
  simulated.screenNames.set([...simulated.screenNames.get(), name]);

export const focusForScreenReader: typeof accessibility.focusForScreenReader = (view) => {
  const element = view as unknown as HTMLElement;
  // Without a `tabindex`, scripts can't focus a text.
  if (!element.hasAttribute('tabindex')) element.tabIndex = -1;
  element.focus();
};

export const fontScale: typeof accessibility.fontScale = simulated.fontScale;
export const fontScaleLeftToApp = fontScale;

const stillness = globalThis.matchMedia?.('(prefers-reduced-motion: reduce)');
export const reduceMotion: typeof accessibility.reduceMotion = browserValue(
  () => simulated.reduceMotion.get() ?? stillness?.matches ?? false,
  simulated.reduceMotion.subscribe,
  browserEvent(stillness, 'change'),
);
export const screenReader: typeof accessibility.screenReader = {
  get: () => false,
  subscribe: () => () => {},
};

export const AccessibilityInfoNativeModule: accessibility.AccessibilityInfo = {
  getIsBoldTextEnabled: async () => simulated.boldText.get(),
  addListener: (_event, listener) => ({
    remove: simulated.boldText.subscribe((boldTextEnabled) => listener({ boldTextEnabled })),
  }),
};
