import { onceSeenFor } from '@ledgora/platform';
import { useEffect, useEffectEvent } from 'react';

/**
 * Calls `onOver` once `isWaiting` has been true for so many milliseconds. Each return to the app begins them anew: a
 * phone delivers all overdue timers at that moment, and the user would see a failure before the last try has ended.
 */
export function useTimeLimit(isWaiting: boolean, ms: number, onOver: () => void): void {
  const end = useEffectEvent(onOver);
  useEffect(() => (isWaiting ? onceSeenFor(ms, () => end()) : undefined), [isWaiting, ms]);
}
