import { useEffect, useEffectEvent } from 'react';
import { monotonicClock } from '../clock/monotonicClock';

/** Whoever is told must know by then that their own request has failed. */
const SHORTEST_DELAY_MS = 250;
const LONGEST_DELAY_MS = 60_000;
/** Long enough for a request to fail. */
const TRIAL_MS = 5000;

const listeners = new Set<() => void>();
let isLost = false;
let news: ReturnType<typeof setTimeout> | undefined;
let delay = SHORTEST_DELAY_MS;
let toldAt = Number.NEGATIVE_INFINITY;

/**
 * Every request tells whether it reached anybody: the first that does after a failure brings news.
 * It may have reached another server than the one that is down. So what is lost again soon after
 * such news has ever longer to come back, and nobody asks a server in trouble several times a second.
 */
export function noteReachability(isReachable: boolean): void {
  if (!isReachable) clearTimeout(news);
  else if (isLost) news = setTimeout(tell, delay);
  isLost = !isReachable;
}

/** The device itself knows when it has a connection again. */
export function noteConnection(isConnected: boolean): void {
  delay = SHORTEST_DELAY_MS;
  toldAt = Number.NEGATIVE_INFINITY;
  noteReachability(isConnected);
}

function tell() {
  const now = monotonicClock.now();
  const isLostAgain = now - toldAt < 2 * delay + TRIAL_MS;
  delay = isLostAgain ? Math.min(2 * delay, LONGEST_DELAY_MS) : SHORTEST_DELAY_MS;
  toldAt = now;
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
