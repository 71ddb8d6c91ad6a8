import { useOnAppRefocus } from '@ledgora/platform';
import { useEffect, useState } from 'react';

const HOUR_MS = 60 * 60 * 1000;
/** Timers may fire a moment early, and the next one would only fire an hour later. */
const MARGIN_MS = 50;
const presentHour = () => Math.floor(Date.now() / HOUR_MS);

/** Renders again at each full hour, when a cut-off time of the bank may pass, wherever the phone is. */
export function useWholeHours(): void {
  const [hour, setHour] = useState(presentHour);
  useEffect(() => {
    const rest = (hour + 1) * HOUR_MS - Date.now();
    const timer = setTimeout(() => setHour(presentHour()), rest + MARGIN_MS);
    return () => clearTimeout(timer);
  }, [hour]);
  // Timers stop while the phone sleeps.
  useOnAppRefocus(() => setHour(presentHour()));
}
