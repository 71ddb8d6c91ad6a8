import { useEffect, useEffectEvent } from 'react';
import { monotonicClock } from '../clock/monotonicClock';

/** Listeners need to know by then that their own request has failed. */
const SHORTEST_DELAY_MS = 250;
const LONGEST_DELAY_MS = 60_000;
/**
 * Long enough for a request to fail, and for the next one to another server: metrics are sent every
 * ten seconds.
 */
const TRIAL_MS = 15_000;

const listeners = new Set<() => void>();
let isLost = false;
let timer: ReturnType<typeof setTimeout> | undefined;
let delay = SHORTEST_DELAY_MS;
let notifiedAt = Number.NEGATIVE_INFINITY;

/**
 * Called after each request. The first successful one after a failure calls the listeners, which
 * retry. It may have reached another server than the one that is down, so if requests soon fail
 * again, the delay doubles: a failing server isn't flooded with retries.
 */
export function noteReachability(isReachable: boolean): void {
  if (!isReachable) clearTimeout(timer);
  else if (isLost) timer = setTimeout(notify, delay);
  isLost = !isReachable;
}

/** The phone reports that its connection was lost or restored. */
export function noteConnection(isConnected: boolean): void {
  delay = SHORTEST_DELAY_MS;
  notifiedAt = Number.NEGATIVE_INFINITY;
  noteReachability(isConnected);
}

function notify() {
  const now = monotonicClock.now();
  const isLostAgain = now - notifiedAt < 2 * delay + TRIAL_MS;
  delay = isLostAgain ? Math.min(2 * delay, LONGEST_DELAY_MS) : SHORTEST_DELAY_MS;
  notifiedAt = now;
  for (const listener of [...listeners]) listener();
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
