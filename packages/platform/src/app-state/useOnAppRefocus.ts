import { useEffect, useEffectEvent } from 'react';
import { appState } from './appState';
import { isOwnWindowNear, isOwnWindowOpen } from './ownWindows';

/** After that, everything on the screens is old. */
const LONG_ABSENCE_MS = 10 * 60 * 1000;

/**
 * Runs when the user returns to the app from another app, from the notification shade or from a
 * page in the phone's browser. It doesn't run when something closes that the app itself had put
 * over its screens: otherwise a refused fingerprint prompt would open again and again. The browser
 * for signing in may have been left overnight, though.
 */
export function useOnAppRefocus(callback: () => void): void {
  const onReturn = useEffectEvent(callback);
  useEffect(() => {
    let absence: 'away' | 'covered' | undefined;
    // The monotonic clock stands still while the phone sleeps.
    let leftAt = 0;
    const ends = [
      appState.subscribe((name) => {
        if (name === 'background') {
          absence = isOwnWindowOpen('activity') ? 'covered' : 'away';
          leftAt = Date.now();
        }
        // An open dialog gets the focus instead of the screens, so `onFocus` won't report this
        // return.
        if (name === 'active' && absence === 'away' && isOwnWindowOpen('window')) {
          absence = undefined;
          onReturn();
        }
      }),
      appState.onFocus(() => {
        if (appState.get() !== 'active') return;
        const isReturn = absence
          ? absence === 'away' || Date.now() - leftAt > LONG_ABSENCE_MS
          : !isOwnWindowNear();
        absence = undefined;
        if (isReturn) onReturn();
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, []);
}
