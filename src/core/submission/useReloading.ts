import { useRef } from 'react';

/** The next step doesn't wait longer than this for what it would like to know. */
const PATIENCE_MS = 10_000;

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
  const news = useRef(Promise.resolve(true));
  const reload = () => {
    news.current = hasLoaded(load);
    return news.current;
  };
  return {
    /** After every attempt that isn't "done": a refusal, too, may hide one that was. */
    reload,
    /** Before the next attempt: waits for the news, or asks for them once more. False when none came. */
    isUpToDate: async (): Promise<boolean> => (await news.current) || reload(),
  };
}
