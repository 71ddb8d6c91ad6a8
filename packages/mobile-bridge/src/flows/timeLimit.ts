import { onceSeenFor } from '@ledgora/platform';

/**
 * Calls `onOver` this long after the last request. Each return to the app begins the time anew: a phone delivers all
 * overdue timers at that moment, and the user would see a failure before the page has had its chance.
 */
export function timeLimit(milliseconds: number, onOver: () => void) {
  let cancel = () => {};
  return {
    request() {
      cancel();
      cancel = onceSeenFor(milliseconds, onOver);
    },
    cancel: () => cancel(),
  };
}
