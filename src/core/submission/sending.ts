import { onceSeenFor } from '@ledgora/platform';
import { useLayoutEffect } from 'react';

/** What moves no money holds up links and switches no longer than this. */
export const PATIENCE_MS = 10_000;

/** Whoever has had a line in front of them for so long has read it. Nobody reads it and leaves the app sooner. */
const READING_MS = 1000;

const running = new Set<object>();
const listeners = new Set<() => void>();
let signOuts = 0;

const tellListeners = () => {
  for (const listener of [...listeners]) listener();
};

/**
 * From here on nothing takes the page away: something changes the bank's books, or nobody has read yet
 * how it went. Gives the function that ends it.
 */
export function holdUp(): () => void {
  const token = {};
  running.add(token);
  if (running.size === 1) tellListeners();
  return () => {
    if (running.delete(token) && running.size === 0) tellListeners();
  };
}

/**
 * Holds up the app for as long as `work` takes, also when its page has been closed: whoever began it hears
 * how it ends. What moves no money has a limit.
 */
export async function holdUpFor<T>(work: () => Promise<T>, limitMs?: number): Promise<T> {
  const end = holdUp();
  const timer = limitMs && setTimeout(end, limitMs);
  try {
    return await work();
  } finally {
    clearTimeout(timer);
    end();
  }
}

/**
 * The person has gone, or has lost sight of the screens: nobody waits for the answers, and nobody has read
 * what was told a moment ago.
 */
export function abandonSending() {
  signOuts += 1;
  if (running.size === 0) return;
  running.clear();
  tellListeners();
}

/** Asks later whether the same person is still signed in. What is sent then belongs to somebody else. */
export function watchSignOut(): () => boolean {
  const before = signOuts;
  return () => signOuts === before;
}

/**
 * Whether a screen waits for the bank's answer, or shows what became of a payment. Until somebody has
 * closed it, nothing may take the screen away.
 */
export const isSubmitting = (): boolean => running.size > 0;

/** Calls back whenever `isSubmitting` changes; gives the function that ends it. */
export function onSubmittingChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Waits until nothing is sent any more, and everything about it has been read. */
export const nothingIsSent = () =>
  new Promise<void>((resolve) => {
    if (!isSubmitting()) return resolve();
    const end = onSubmittingChange(() => {
      end();
      resolve();
    });
  });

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
