import { parseDateString } from '@ledgora/i18n';

/**
 * Midnight in the phone's time zone for a date without a time, such as "2026-04-20". Any other text
 * returns an invalid date, which is neither before nor after any other date.
 */
export const parseLocalDate = (text: string): Date =>
  // On a phone `new Date(year, month, day)` keeps using the time zone in which the app started.
  parseDateString(text) ?? new Date(Number.NaN);

/** Whether a day has wholly gone by: something expected on it should be there by now. */
export function isPastExpectedArrival(text?: string | null): boolean {
  if (!text) return false;
  const dayAfter = parseLocalDate(text);
  // Not 24 hours later: a day on which the clocks change is longer or shorter.
  dayAfter.setDate(dayAfter.getDate() + 1);
  return new Date() >= dayAfter;
}

/** Whether a day has begun on the phone. */
export const isDateTodayOrPast = (text: string): boolean => parseLocalDate(text) <= new Date();
