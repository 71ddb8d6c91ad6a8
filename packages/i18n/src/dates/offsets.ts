import { getDateTimeParts } from './dateTimeParts';
import { TimeUnit } from './timeUnit';

/** The instant at which a clock set to UTC shows what the zone's clocks show now. */
function wallClock(instant: Date, timeZone?: string): number {
  const { year, month, day, hour, minute, second } = getDateTimeParts(instant, timeZone);
  return utcTime(year(), month(), day(), hour(), minute(), second());
}

/** Unlike `Date.UTC`, it takes the years 0 to 99 as they are. Months count from 1. */
export const utcTime = (
  year: number,
  month: number,
  day: number,
  ...time: [hour: number, minute: number, second: number, millisecond?: number]
) => new Date(new Date(0).setUTCFullYear(year, month - 1, day)).setUTCHours(...time);

/** How many minutes the clocks of a zone are ahead of the target's at an instant. */
export function getTimeZoneOffset(instant: Date, timeZone?: string, target?: string): number {
  return Math.round((wallClock(instant, timeZone) - wallClock(instant, target)) / TimeUnit.Minute);
}

/** Converts a reading of the zone's clocks into the instant at which they show it. */
export function applyTimeZoneOffset(reading: Date, timeZone?: string, target?: string): Date {
  const shifted = (minutes: number) => new Date(+reading - minutes * TimeUnit.Minute);
  const guess = shifted(getTimeZoneOffset(reading, timeZone, target));
  // If the clocks change in between, the offset at the result counts.
  const result = shifted(getTimeZoneOffset(guess, timeZone, target));
  const exists = +unapplyTimeZoneOffset(result, timeZone, target) === +reading;
  // A reading within the hour that summer time skips becomes a later one that exists.
  return exists || result > guess ? result : guess;
}

/** Converts an instant into the reading of the zone's clocks. */
export const unapplyTimeZoneOffset = (instant: Date, timeZone?: string, target?: string): Date =>
  new Date(+instant + getTimeZoneOffset(instant, timeZone, target) * TimeUnit.Minute);
