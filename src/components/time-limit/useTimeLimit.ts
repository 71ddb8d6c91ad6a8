import { useEffect, useEffectEvent } from 'react';

/** Runs once somebody has waited for so many milliseconds without a pause. */
export function useTimeLimit(isWaiting: boolean, ms: number, onOver: () => void): void {
  const end = useEffectEvent(onOver);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => end(), ms);
    return () => clearTimeout(timer);
  }, [isWaiting, ms]);
}
