import { browserEvent, browserValue } from '../simulator/browserValue';
import type { AppState } from './appState';
import { focus, memoryWarning, appState as simulated } from './simulatedAppState';

const page = globalThis.document;

/**
 * A frame in the page has taken the focus. The page gets it back at the next press outside the
 * frame.
 */
let isWithinPage = false;
globalThis.window?.addEventListener?.('blur', () => {
  isWithinPage = page.hasFocus();
});
page?.addEventListener('visibilitychange', () => {
  isWithinPage = false;
});

export const appState: AppState = {
  ...browserValue(
    () => simulated.get() ?? (page?.visibilityState === 'hidden' ? 'background' : 'active'),
    simulated.subscribe,
    browserEvent(page, 'visibilitychange'),
  ),
  onFocus(listener) {
    const ends = [
      browserEvent(globalThis.window, 'focus')(() => isWithinPage || listener()),
      simulated.subscribe((name) => name === 'active' && listener()),
      focus.subscribe(listener),
    ];
    return () => ends.forEach((end) => void end());
  },
  onMemoryWarning: memoryWarning.subscribe,
};
