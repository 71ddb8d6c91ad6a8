let putBack = () => {};
afterEach(() => putBack());

/**
 * Holds all timers of these lengths until the test calls `letGo`, however slow the machine is. With
 * Jest's fake timers, the testing library would count turns as time.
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
    /** Runs all held timers. Later ones of the same lengths run normally. */
    letGo() {
      globalThis.setTimeout = plan;
      for (const [timer, run] of held) if (held.delete(timer)) run();
      putBack();
    },
  };
}
