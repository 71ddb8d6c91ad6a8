import { deviceSimulator } from '@ledgora/platform';

const inApp = 'ledgora';

/**
 * Makes the browser's back button the phone's. The app adds one entry to the history, at the first
 * press, since browsers skip entries that a page adds by itself. Going back from that entry presses
 * the phone's back button, and returns to the entry while the app has a page to go back to.
 */
export function followBrowserHistory() {
  const enter = () => {
    if (history.state !== inApp) history.pushState(inApp, '');
  };
  for (const press of ['pointerdown', 'keydown'])
    window.addEventListener(press, enter, { capture: true });
  window.addEventListener(
    'popstate',
    (event) => {
      // The simulated back button also listens to `popstate`, for pages that keep a history of
      // their own. One press must count once.
      event.stopImmediatePropagation();
      if (history.state === inApp) return;
      if (deviceSimulator.backButton.press()) history.forward();
      else history.back();
    },
    { capture: true },
  );
}
