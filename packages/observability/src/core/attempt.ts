/** Begins something that nobody waits for. It may fail at once, or later. */
export function attempt(work: () => Promise<void>, failed: (error: unknown) => void) {
  (async () => work())().catch(failed);
}
