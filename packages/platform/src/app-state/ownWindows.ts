import { useEffect } from 'react';
import { monotonicClock } from '../clock/monotonicClock';

/** The focus comes back a moment after the other window has closed, or a moment before. */
const CLOSING_MS = 1000;
const open = { activity: 0, window: 0 };
let lastClosed = Number.NEGATIVE_INFINITY;

/**
 * Says that the app itself has put something over its screens: a dialog, a menu or a question of the
 * system's, which have windows of their own on a phone, or an activity of another app, such as the
 * browser for signing in, behind which this one is in the background. Gives what to call once that
 * has closed.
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

/** Makes known that a component shows a window of the phone's. */
export function useOwnWindow(isOpen: boolean): void {
  useEffect(() => (isOpen ? openOwnWindow() : undefined), [isOpen]);
}

/**
 * Makes a window known that stands until the system has its answer, or until the signal says that no
 * answer is expected any more.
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
