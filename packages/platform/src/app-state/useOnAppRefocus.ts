import { useEffect, useRef } from 'react';
import { appState } from './appState';

/** The focus comes back a moment after the other window has closed, or a moment before. */
const CLOSING_MS = 1000;
const open = { browser: 0, window: 0 };
let lastClosed = Number.NEGATIVE_INFINITY;

/**
 * Says that the app itself has put something over its screens: its sign-in browser, or a dialog or
 * menu, which has a window of its own on a phone. Gives what to call once that has closed.
 */
export function openOwnWindow(kind: keyof typeof open = 'window'): () => void {
  open[kind] += 1;
  return () => {
    open[kind] -= 1;
    lastClosed = performance.now();
  };
}

const isOwnWindowNear = () =>
  open.browser + open.window > 0 || performance.now() - lastClosed < CLOSING_MS;

/**
 * Runs when the person comes back to the app's window. The end of a dialog is no return, unless they
 * were away while it stood.
 */
export function useOnAppRefocus(callback: () => void): void {
  const latest = useRef(callback);
  latest.current = callback;
  useEffect(() => {
    let wasAway = false;
    const ends = [
      appState.subscribe((name) => {
        // Behind the sign-in browser the app is in the background as well.
        if (name === 'background' && open.browser === 0) wasAway = true;
      }),
      appState.onFocus(() => {
        if (appState.get() !== 'active' || (!wasAway && isOwnWindowNear())) return;
        wasAway = false;
        latest.current();
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, []);
}
