import { backButton, deviceSimulator } from '@ledgora/platform';
import { navigationRef } from '#core/navigation';

const inApp = 'ledgora';

/**
 * The browser's back button is the phone's. The app stands on one entry of the history, added at
 * the first touch because browsers skip what a page adds by itself; whoever leaves that entry comes
 * back to it as long as there is a screen to go back to.
 */
export function followBrowserHistory() {
  // Loads what asks the button's handlers first: a window's listeners are called as they came, and
  // that one keeps the event to itself where a handler has dealt with it.
  void backButton.onPress;
  const enter = () => {
    if (history.state !== inApp) history.pushState(inApp, '');
  };
  window.addEventListener('pointerdown', enter, { capture: true });
  window.addEventListener('popstate', () => {
    if (history.state === inApp) return;
    if (!navigationRef.isReady() || !navigationRef.canGoBack()) return history.back();
    deviceSimulator.backButton.press();
    history.forward();
  });
}
