const running = new Set<object>();
const listeners = new Set<() => void>();

const tellListeners = () => {
  for (const listener of [...listeners]) listener();
};

/** Marks the start of something that changes the bank's books; gives the function that ends it. */
export function beginSending(): () => void {
  const token = {};
  running.add(token);
  if (running.size === 1) tellListeners();
  return () => {
    if (running.delete(token) && running.size === 0) tellListeners();
  };
}

/** Nobody waits for the answers of whoever has signed out. */
export function abandonSending() {
  if (running.size === 0) return;
  running.clear();
  tellListeners();
}

/** Whether a screen waits for the bank's answer. Until it is there, nothing may take the screen away. */
export const isSubmitting = (): boolean => running.size > 0;

/** Calls back whenever `isSubmitting` changes; gives the function that ends it. */
export function onSubmittingChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
