interface RunningLogout {
  isThorough: boolean;
  finished: Promise<void>;
}
let running: RunningLogout | undefined;

/**
 * Runs a logout, unless one that forgets at least as much is under way: then both callers wait for
 * that one.
 */
export function shareLogout(isThorough: boolean, run: () => Promise<void>): Promise<void> {
  if (running && (running.isThorough || !isThorough)) return running.finished;
  const finished = logoutsToFinish().then(run);
  const logout = { isThorough, finished };
  running = logout;
  const end = () => {
    if (running === logout) running = undefined;
  };
  finished.then(end, end);
  return finished;
}

/** Signing in starts after this, or the end of the old session would take the new one with it. */
export const logoutsToFinish = (): Promise<void> =>
  running?.finished.catch(() => {}) ?? Promise.resolve();
