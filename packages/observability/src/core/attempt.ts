/** Starts a task without waiting for it, and catches its errors, whether it throws or rejects. */
export function attempt(work: () => Promise<void>, failed: (error: unknown) => void) {
  (async () => work())().catch(failed);
}
