import { onceSeenFor } from '@ledgora/platform';
import { useLayoutEffect } from 'react';
import { holdUp } from './holdUp';

/** Whoever has had a line in front of them for so long has read it. Nobody reads it and leaves the app sooner. */
const READING_MS = 1000;

/** The payments that have been told, and that nobody has read yet. */
const unread = new Set<() => void>();

/**
 * Waits until what has just been told was read: it has been in front of people for a moment, or they have
 * closed it. A phone that is put away shows it to nobody, and may end the app.
 */
export const resultIsRead = () =>
  new Promise<void>((resolve) => {
    function finish() {
      stopWatching();
      unread.delete(finish);
      resolve();
    }
    const stopWatching = onceSeenFor(READING_MS, finish);
    unread.add(finish);
  });

/** Keeps what has been told on the screen until people close it. Gives the function to be called then. */
export function holdUpUnread(): () => void {
  const letGo = holdUp();
  return () => {
    letGo();
    for (const finish of [...unread]) finish();
  };
}

/** For a confirmation that people close themselves. */
export function useUnreadResult() {
  // Begins before the form goes: in between nothing may take the screen away.
  useLayoutEffect(holdUpUnread, []);
}
