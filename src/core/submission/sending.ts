import { useLayoutEffect } from 'react';

const running = new Set<object>();
const listeners = new Set<() => void>();

const tellListeners = () => {
  for (const listener of [...listeners]) listener();
};

export interface Sending {
  /** Once the person has read how it went. */
  end(): void;
  /** Not when they have signed out: whatever is sent from then on belongs to somebody else. */
  isAwaited(): boolean;
}

/** Marks the start of something that changes the bank's books. */
export function beginSending(): Sending {
  const token = {};
  running.add(token);
  if (running.size === 1) tellListeners();
  return {
    end() {
      if (running.delete(token) && running.size === 0) tellListeners();
    },
    isAwaited: () => running.has(token),
  };
}

/** Nobody waits for the answers of whoever has signed out. */
export function abandonSending() {
  if (running.size === 0) return;
  running.clear();
  tellListeners();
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

/** For a confirmation that takes the place of its form: it stays until it is closed. */
export function useUnreadResult() {
  // Before the form's own mark ends with the form.
  useLayoutEffect(() => beginSending().end, []);
}
