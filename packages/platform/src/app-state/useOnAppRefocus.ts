import { useEffect, useEffectEvent } from 'react';
import { appState } from './appState';
import { isOwnWindowNear, isOwnWindowOpen } from './ownWindows';

/**
 * Runs when the person comes back to the app: from another app, from the notification shade, from a
 * page in the phone's browser. The end of what the app itself had put over its screens is no return,
 * however it ended: a refused proof of identity would be asked for again and again.
 */
export function useOnAppRefocus(callback: () => void): void {
  const onReturn = useEffectEvent(callback);
  useEffect(() => {
    let absence: 'away' | 'covered' | undefined;
    const ends = [
      appState.subscribe((name) => {
        if (name === 'background') absence = isOwnWindowOpen('activity') ? 'covered' : 'away';
        // A dialog that stood meanwhile gets the focus in place of the screens.
        if (name === 'active' && absence === 'away' && isOwnWindowOpen('window')) {
          absence = undefined;
          onReturn();
        }
      }),
      appState.onFocus(() => {
        if (appState.get() !== 'active') return;
        const isReturn = absence ? absence === 'away' : !isOwnWindowNear();
        absence = undefined;
        if (isReturn) onReturn();
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, []);
}
