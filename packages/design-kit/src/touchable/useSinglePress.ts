import { acceptsPress, notePress } from '@ledgora/platform';
import { useRef, useState } from 'react';

const isPromise = (value: unknown): value is Promise<unknown> =>
  typeof (value as Promise<unknown> | undefined)?.then === 'function';

/**
 * Protects `onPress` from double taps: presses are debounced after the content has changed, and ignored until the
 * promise of the last one has settled. A handler that waits for another screen or a dialog returns nothing, or its
 * button would show that it loads behind them.
 */
export function useSinglePress<Values extends unknown[]>(
  onPress: (...values: Values) => unknown,
  debouncesLonger = false,
) {
  const isBusy = useRef(false);
  const [isWaiting, setWaiting] = useState(false);

  function press(...values: Values) {
    const event = values[0] as object | undefined;
    if (isBusy.current || !acceptsPress(event, debouncesLonger)) return undefined;
    notePress(event);
    const result = onPress(...values);
    if (!isPromise(result)) return result;
    isBusy.current = true;
    setWaiting(true);
    // A failure is rethrown, for the log.
    return result.finally(() => {
      isBusy.current = false;
      setWaiting(false);
    });
  }
  return { press, isWaiting };
}
