import { useEffect, useEffectEvent } from 'react';

/** Whoever is told must know by then that their own request has failed. */
const DELAY_MS = 250;

const listeners = new Set<() => void>();
let isLost = false;
let news: ReturnType<typeof setTimeout> | undefined;

/** Every request tells whether it reached anybody: the first that does after a failure brings news. */
export function noteReachability(isReachable: boolean): void {
  if (!isReachable) clearTimeout(news);
  else if (isLost)
    news = setTimeout(() => {
      for (const listener of [...listeners]) listener();
    }, DELAY_MS);
  isLost = !isReachable;
}

/** Runs when servers can be reached again after a request has failed. */
export function useOnNetworkBack(callback: () => void): void {
  const run = useEffectEvent(callback);
  useEffect(() => {
    const listener = () => run();
    listeners.add(listener);
    return () => void listeners.delete(listener);
  }, []);
}
