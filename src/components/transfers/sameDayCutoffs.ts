import { getDateTimeParts } from '@ledgora/i18n';

const timeZone = 'America/New_York';
const achCutoffHour = 13;
const wireCutoffHour = 17;

/** Days on which American banks move no money; to be continued before 2029. */
const bankHolidays = new Set(
  Object.entries({
    2026: '01-01 01-19 02-16 05-25 06-19 07-04 09-07 10-12 11-11 11-26 12-25',
    2027: '01-01 01-18 02-15 05-31 06-19 07-04 07-05 09-06 10-11 11-11 11-25 12-25',
    2028: '01-01 01-17 02-21 05-29 06-19 07-04 09-04 10-09 11-11 11-23 12-25',
  }).flatMap(([year, days]) => days.split(' ').map((day) => `${year}-${day}`)),
);

const toDateKey = (year: number, month: number, day: number) =>
  [year, month, day].map((part) => String(part).padStart(2, '0')).join('-');

function isBusinessDay(year: number, month: number, day: number) {
  const weekday = new Date(Date.UTC(year, month - 1, day)).getUTCDay();
  return weekday !== 0 && weekday !== 6 && !bankHolidays.has(toDateKey(year, month, day));
}

function isBeforeCutoff(hour: number, now: Date) {
  const inNewYork = getDateTimeParts(now, timeZone);
  return (
    inNewYork.hour() < hour && isBusinessDay(inNewYork.year(), inNewYork.month(), inNewYork.day())
  );
}

/** Whether an ACH payment that is sent now still arrives today. */
export const isBeforeAchSameDayCutoff = (now = new Date()) => isBeforeCutoff(achCutoffHour, now);
/** Whether a wire transfer that is sent now still arrives today. */
export const isBeforeWireSameDayCutoff = (now = new Date()) => isBeforeCutoff(wireCutoffHour, now);
