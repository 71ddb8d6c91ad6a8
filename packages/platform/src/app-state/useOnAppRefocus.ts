import { useEffect, useRef } from 'react';
import { appState } from './appState';

/** Runs when the person comes back to the app's window. */
export function useOnAppRefocus(callback: () => void): void {
  const latest = useRef(callback);
  latest.current = callback;
  useEffect(
    () =>
      appState.onFocus(() => {
        if (appState.get() === 'active') latest.current();
      }),
    [],
  );
}
