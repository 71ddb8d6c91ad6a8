interface RunningLogout {
  isThorough: boolean;
  finished: Promise<void>;
}
let running: RunningLogout | undefined;

/** Runs a logout. If one that removes at least as much is in progress, it returns that one instead. */
export function shareLogout(isThorough: boolean, run: () => Promise<void>): Promise<void> {
  if (running && (running.isThorough || !isThorough)) return running.finished;
  const finished = whenLogoutEnded().then(run);
  const logout = { isThorough, finished };
  running = logout;
  const end = () => {
    if (running === logout) running = undefined;
  };
  finished.then(end, end);
  return finished;
}

/** Await it before a login: a logout in progress would end the new session, too. */
export const whenLogoutEnded = (): Promise<void> =>
  running?.finished.catch(() => {}) ?? Promise.resolve();
