import { useRef } from 'react';
import { PATIENCE_MS } from './holdUp';

/** Whether `load` has brought the news in time. */
async function hasLoaded(load: () => Promise<unknown>): Promise<boolean> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<boolean>((resolve) => {
    timer = setTimeout(resolve, PATIENCE_MS, false);
  });
  const loaded = load().then(
    () => true,
    () => false,
  );
  const isInTime = await Promise.race([loaded, late]);
  clearTimeout(timer);
  return isInTime;
}

/**
 * Loads again what an attempt may have used up, such as a balance or a limit. `load` throws when it
 * didn't get it.
 */
export function useReloading(load: () => Promise<unknown>) {
  const news = useRef<true | Promise<boolean>>(true);
  function reload(): Promise<boolean> {
    const loading = hasLoaded(load);
    news.current = loading;
    void loading.then((isInTime) => {
      if (isInTime && news.current === loading) news.current = true;
    });
    return loading;
  }
  return {
    /** After every attempt that isn't "done": a refusal, too, may hide one that was. */
    reload,
    /** Before the next attempt: waits for the news, or asks for them once more. False when none came. */
    isUpToDate: (): true | Promise<boolean> =>
      news.current === true || news.current.then((isInTime) => isInTime || reload()),
  };
}
