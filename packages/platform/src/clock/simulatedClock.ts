import { createSetting } from '../simulator/setting';
import { moveDates } from './movedDates';

/** An IANA name such as "Asia/Tokyo"; null for the browser's own. */
export const timeZone = createSetting<string | null>('timeZone', null);
/** The current time as ISO text, from which the clock runs on; null for the real time. */
export const clock = createSetting<string | null>('clock', null);

let restore: (() => void) | undefined;
let ahead = 0;

function apply() {
  restore?.();
  const zone = timeZone.get() ?? undefined;
  restore = zone || ahead ? moveDates({ zone, ahead }) : undefined;
}

function setClock(moment: string | null) {
  restore?.();
  restore = undefined;
  ahead = moment === null ? 0 : Date.parse(moment) - Date.now();
  apply();
}

if (clock.get() || timeZone.get()) setClock(clock.get());
clock.subscribe(setClock);
timeZone.subscribe(apply);
