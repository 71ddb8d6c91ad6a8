let putBack = () => {};
afterEach(() => putBack());

/**
 * From here on timers of these lengths end when the test says so, however long the machine takes for the rest.
 * A mock of Jest's would make the testing library take all timers for fake ones, and count turns as time.
 */
export function holdTimers(...lengths: number[]) {
  const { setTimeout: plan, clearTimeout: cancel } = globalThis;
  const held = new Map<unknown, () => void>();
  globalThis.setTimeout = ((
    run: (...given: unknown[]) => void,
    ms?: number,
    ...given: unknown[]
  ) => {
    if (!lengths.includes(ms ?? 0)) return plan(run, ms, ...given);
    const timer = {};
    held.set(timer, () => run(...given));
    return timer;
  }) as typeof setTimeout;
  globalThis.clearTimeout = ((timer?: NodeJS.Timeout) => {
    if (!held.delete(timer)) cancel(timer);
  }) as typeof clearTimeout;
  putBack = () => Object.assign(globalThis, { setTimeout: plan, clearTimeout: cancel });

  return {
    areWaiting: () => held.size > 0,
    /** Ends all that wait. Those that begin later last as long as they say. */
    letGo() {
      globalThis.setTimeout = plan;
      for (const [timer, run] of held) if (held.delete(timer)) run();
      putBack();
    },
  };
}
