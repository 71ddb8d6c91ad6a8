import { useOnAppRefocus } from '@ledgora/platform';
import { useEffect, useState } from 'react';

const HOUR_MS = 60 * 60 * 1000;
/** Timers may ring a moment early, and the next one rings an hour later. */
const MARGIN_MS = 50;
const presentHour = () => Math.floor(Date.now() / HOUR_MS);

/** Draws anew when an hour ends: that is when a bank's day may end, wherever the phone is. */
export function useWholeHours(): void {
  const [hour, setHour] = useState(presentHour);
  useEffect(() => {
    const rest = (hour + 1) * HOUR_MS - Date.now();
    const timer = setTimeout(() => setHour(presentHour()), rest + MARGIN_MS);
    return () => clearTimeout(timer);
  }, [hour]);
  // A phone that sleeps holds its timers up.
  useOnAppRefocus(() => setHour(presentHour()));
}
