import { useRef } from 'react';
import { TIMEOUT_MS } from './blockNavigation';

/** Whether `load` has succeeded before the timeout. */
async function hasLoaded(load: () => Promise<unknown>): Promise<boolean> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<boolean>((resolve) => {
    timer = setTimeout(resolve, TIMEOUT_MS, false);
  });
  const loaded = load().then(
    () => true,
    () => false,
  );
  const isInTime = await Promise.race([loaded, timeout]);
  clearTimeout(timer);
  return isInTime;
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
