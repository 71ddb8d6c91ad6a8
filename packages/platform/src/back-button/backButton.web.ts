import type { BackButton } from './backButton';
import { isHandled, backButton as simulated } from './simulatedBackButton';

export const backButton: BackButton = { onPress: simulated.onPress };

/** The part of the browser's Navigation API that tells the page's position in the history. */
interface History extends EventTarget {
  currentEntry: { index: number };
}
interface Change extends globalThis.Event {
  navigationType: 'push' | 'replace' | 'reload' | 'traverse' | null;
  from: { index: number };
}

/**
 * Treats the browser's back button like the phone's. The browser has already gone back when it
 * tells the page. If a handler handles the press, the page goes forward again, and the navigator is
 * told of neither.
 */
function followBrowser(history: History) {
  let steps = 0;
  let isReturning = false;
  history.addEventListener('currententrychange', (event) => {
    const { navigationType, from } = event as Change;
    steps = navigationType === 'traverse' ? history.currentEntry.index - from.index : 0;
  });
  window.addEventListener(
    'popstate',
    (event) => {
      const isBack = steps === -1 && !isReturning;
      if (!isReturning && !(isBack && isHandled())) return;
      event.stopImmediatePropagation();
      isReturning = isBack;
      if (isBack) globalThis.history.forward();
    },
    { capture: true },
  );
}

const history = (globalThis as { navigation?: History }).navigation;
if (history?.currentEntry) followBrowser(history);
