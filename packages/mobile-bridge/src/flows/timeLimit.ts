import { onceSeenFor } from '@ledgora/platform';

/** The last part of each time limit, which only passes while the app is in front. */
const SEEN_MS = 5000;

/**
 * Calls `onOver` this long after the last request, but later if the user has just returned to the app: a phone delivers
 * all overdue timers at that moment, and the user would see a failure before the page has had its chance.
 */
export function timeLimit(milliseconds: number, onOver: () => void) {
  let cancel = () => {};
  return {
    request() {
      cancel();
      const timer = setTimeout(() => {
        cancel = onceSeenFor(SEEN_MS, onOver);
      }, milliseconds - SEEN_MS);
      cancel = () => clearTimeout(timer);
    },
    cancel: () => cancel(),
  };
}
