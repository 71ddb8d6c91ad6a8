import { onceSeenFor } from '@ledgora/platform';
import { useLayoutEffect } from 'react';
import { blockNavigation } from './blockNavigation';

/** A result that has been in the foreground this long counts as read. */
const READING_MS = 1000;

/** Ends the wait for each result that hasn't been read yet. */
const unread = new Set<() => void>();

/**
 * Waits until the result that was just shown has been read: it was in the foreground for a moment, or the user
 * has closed it. In the background it isn't seen, and the system may kill the app.
 */
export const whenResultRead = () =>
  new Promise<void>((resolve) => {
    function finish() {
      stopWatching();
      unread.delete(finish);
      resolve();
    }
    const stopWatching = onceSeenFor(READING_MS, finish);
    unread.add(finish);
  });

/** Keeps a result on the screen until the user closes it. Returns the function to call then. */
export function blockNavigationUntilRead(): () => void {
  const unblock = blockNavigation();
  return () => {
    unblock();
    for (const finish of [...unread]) finish();
  };
}

/** For a confirmation that the user closes. */
export function useUnreadResult() {
  // A layout effect, so that the block begins before the form's own block ends.
  useLayoutEffect(blockNavigationUntilRead, []);
}
