import { useEffect } from 'react';
import { monotonicClock } from '../clock/monotonicClock';

/** The focus may return up to a second before or after the other window has closed. */
const CLOSING_MS = 1000;
const open = { activity: 0, window: 0 };
let lastClosed = Number.NEGATIVE_INFINITY;

/**
 * Call it when the app itself puts something over its screens: a dialog, a menu or a prompt of the
 * system, which are separate windows on a phone, or an activity of another app, such as the browser
 * for signing in, which puts this app into the background. Returns a function to call once that has
 * closed.
 */
export function openOwnWindow(kind: keyof typeof open = 'window'): () => void {
  open[kind] += 1;
  let isOpen = true;
  return () => {
    if (!isOpen) return;
    isOpen = false;
    open[kind] -= 1;
    lastClosed = monotonicClock.now();
  };
}

export const isOwnWindowOpen = (kind: keyof typeof open) => open[kind] > 0;
export const isOwnWindowNear = () =>
  open.activity + open.window > 0 || monotonicClock.now() - lastClosed < CLOSING_MS;

/** For a component that opens a window of the phone. */
export function useOwnWindow(isOpen: boolean): void {
  useEffect(() => (isOpen ? openOwnWindow() : undefined), [isOpen]);
}

/**
 * Counts as an open window until the system has answered `ask`, or until `givenUp` is aborted
 * because no answer is expected any more.
 */
export async function inOwnWindow<T>(
  ask: () => Promise<T>,
  kind?: keyof typeof open,
  givenUp?: AbortSignal,
): Promise<T> {
  const closed = openOwnWindow(kind);
  givenUp?.addEventListener('abort', closed);
  try {
    return await ask();
  } finally {
    closed();
  }
}
