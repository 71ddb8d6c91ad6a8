import { useEffect, useEffectEvent } from 'react';

const listeners = new Set<() => void>();
let isLost = false;

/** Every request tells whether it reached anybody: the first that does after a failure brings news. */
export function noteReachability(isReachable: boolean): void {
  const isBack = isReachable && isLost;
  isLost = !isReachable;
  if (isBack) for (const listener of [...listeners]) listener();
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
