import { deviceSimulator } from '@ledgora/platform';

const inApp = 'ledgora';

/**
 * The browser's back button is the phone's. The app stands on one entry of the history, added at
 * the first press because browsers skip what a page adds by itself; whoever leaves that entry comes
 * back to it as long as there is something to go back from.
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
      // The back button listens, too, for pages whose history is a navigator's. A press counts once.
      event.stopImmediatePropagation();
      if (history.state === inApp) return;
      if (deviceSimulator.backButton.press()) history.forward();
      else history.back();
    },
    { capture: true },
  );
}
