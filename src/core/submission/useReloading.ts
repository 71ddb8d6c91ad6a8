import { answerWithin } from '@ledgora/platform';
import { useRef } from 'react';
import { TIMEOUT_MS } from './blockNavigation';

/** Whether `load` has succeeded before the timeout. */
async function hasLoaded(load: () => Promise<unknown>): Promise<boolean> {
  const loaded = load().then(
    () => true,
    () => false,
  );
  return (await answerWithin(TIMEOUT_MS, loaded)) ?? false;
}

/** Reloads what an attempt may have used up, such as a balance or a limit. `load` rejects when it fails. */
export function useReloading(load: () => Promise<unknown>) {
  const latest = useRef<true | Promise<boolean>>(true);
  function reload(): Promise<boolean> {
    const loading = hasLoaded(load);
    latest.current = loading;
    void loading.then((isInTime) => {
      if (isInTime && latest.current === loading) latest.current = true;
    });
    return loading;
  }
  return {
    /** Call it after every attempt that isn't "done": even a refused one may follow one that succeeded. */
    reload,
    /** Await it before the next attempt: it retries a failed reload once. False when that fails, too. */
    isUpToDate: (): true | Promise<boolean> =>
      latest.current === true || latest.current.then((isInTime) => isInTime || reload()),
  };
}
