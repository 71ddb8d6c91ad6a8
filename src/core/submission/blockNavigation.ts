import { createEvent } from '@ledgora/platform';

/** How long a request that moves no money may block navigation, or delay the next step. */
export const TIMEOUT_MS = 10_000;

const blocks = new Set<object>();
const changed = createEvent<void>();

/**
 * Keeps links, notifications and switches from closing the current screen, while a request changes
 * something at the bank or its result hasn't been read yet. Returns the function that ends the block.
 */
export function blockNavigation(): () => void {
  const token = {};
  blocks.add(token);
  if (blocks.size === 1) changed.emit();
  return () => {
    if (blocks.delete(token) && blocks.size === 0) changed.emit();
  };
}

/**
 * Blocks navigation until `work` has ended, even if its screen is closed before: the user still has to see
 * the result. Work that moves no money needs a limit.
 */
export async function blockNavigationWhile<T>(
  work: () => Promise<T>,
  limitMs?: number,
): Promise<T> {
  const unblock = blockNavigation();
  const timer = limitMs && setTimeout(unblock, limitMs);
  try {
    return await work();
  } finally {
    clearTimeout(timer);
    unblock();
  }
}

/** Ends all blocks. */
export function unblockNavigation() {
  if (blocks.size === 0) return;
  blocks.clear();
  changed.emit();
}

export const isNavigationBlocked = (): boolean => blocks.size > 0;

/** Calls back whenever `isNavigationBlocked` changes; returns the function that unsubscribes. */
export const onNavigationBlockChange = changed.subscribe;

export const whenNavigationUnblocked = () =>
  new Promise<void>((resolve) => {
    if (!isNavigationBlocked()) return resolve();
    const unsubscribe = onNavigationBlockChange(() => {
      unsubscribe();
      resolve();
    });
  });
