import { isSettled, notePress } from '@ledgora/platform';
import { useRef, useState } from 'react';

const isPromise = (value: unknown): value is Promise<unknown> =>
  typeof (value as Promise<unknown> | undefined)?.then === 'function';

/**
 * Keeps second presses away from `onPress`: none is let through while something has just appeared, nor
 * until the promise that the last one returned has settled. A handler that waits for another screen or
 * a dialog returns nothing, or its button would load behind them.
 */
export function useSinglePress<Values extends unknown[]>(
  onPress: (...values: Values) => unknown,
  restsLonger = false,
) {
  const isBusy = useRef(false);
  const [isWaiting, setWaiting] = useState(false);

  function press(...values: Values) {
    const event = values[0] as object | undefined;
    if (isBusy.current || !isSettled(event, restsLonger)) return undefined;
    notePress(event);
    const result = onPress(...values);
    if (!isPromise(result)) return result;
    isBusy.current = true;
    setWaiting(true);
    // A failure is thrown on, for the log.
    return result.finally(() => {
      isBusy.current = false;
      setWaiting(false);
    });
  }
  return { press, isWaiting };
}
