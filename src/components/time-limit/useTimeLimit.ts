import { useEffect, useEffectEvent } from 'react';

/** Calls `onOver` once `isWaiting` has been true for so many milliseconds. */
export function useTimeLimit(isWaiting: boolean, ms: number, onOver: () => void): void {
  const end = useEffectEvent(onOver);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => end(), ms);
    return () => clearTimeout(timer);
  }, [isWaiting, ms]);
}
