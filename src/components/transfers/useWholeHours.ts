import { useOnAppRefocus } from '@ledgora/platform';
import { useEffect, useState } from 'react';

const HOUR_MS = 60 * 60 * 1000;
const presentHour = () => Math.floor(Date.now() / HOUR_MS);

/** Draws anew when an hour ends: that is when a bank's day may end, wherever the phone is. */
export function useWholeHours(): void {
  const [hour, setHour] = useState(presentHour);
  useEffect(() => {
    const timer = setTimeout(() => setHour(presentHour()), (hour + 1) * HOUR_MS - Date.now());
    return () => clearTimeout(timer);
  }, [hour]);
  // A phone that sleeps holds its timers up.
  useOnAppRefocus(() => setHour(presentHour()));
}
