import { useEffect, useEffectEvent } from 'react';
import { monotonicClock } from '../clock/monotonicClock';
import { createEvent } from '../event';

/** Listeners need to know by then that their own request has failed. */
const SHORTEST_DELAY_MS = 250;
const LONGEST_DELAY_MS = 60_000;
const PROBE_MS = 10_000;
/** Long enough for a request to fail, and for the probe after it to succeed. */
const TRIAL_MS = PROBE_MS + 5000;

const back = createEvent<void>();
let isLost = false;
let timer: ReturnType<typeof setTimeout> | undefined;
let delay = SHORTEST_DELAY_MS;
let notifiedAt = Number.NEGATIVE_INFINITY;
let probe: (() => void) | undefined;

/**
 * For systems that don't report a restored connection: while it is lost, `send` repeatedly sends a request that
 * shows it. A screen at rest sends none.
 */
export function probeWhileLost(send: () => void): void {
  probe = send;
}

/**
 * Called after each request. The first successful one after a failure calls the listeners, which
 * retry. It may have reached another server than the one that is down, so if requests soon fail
 * again, the delay doubles: a failing server isn't flooded with retries.
 */
export function noteReachability(isReachable: boolean): void {
  if (isReachable && !isLost) return;
  clearTimeout(timer);
  if (isReachable) {
    const isLostAgain = monotonicClock.now() - notifiedAt < delay + TRIAL_MS;
    if (!isLostAgain) delay = SHORTEST_DELAY_MS;
    timer = setTimeout(notify, delay);
  } else if (probe) timer = setTimeout(probe, PROBE_MS);
  isLost = !isReachable;
}

/** The phone reports that its connection was lost or restored. */
export function noteConnection(isConnected: boolean): void {
  delay = SHORTEST_DELAY_MS;
  notifiedAt = Number.NEGATIVE_INFINITY;
  noteReachability(isConnected);
}

function notify() {
  delay = Math.min(2 * delay, LONGEST_DELAY_MS);
  notifiedAt = monotonicClock.now();
  back.emit();
}

/** Runs when servers can be reached again after a request has failed. */
export function useOnNetworkBack(callback: () => void): void {
  const run = useEffectEvent(callback);
  useEffect(() => back.subscribe(() => run()), []);
}
