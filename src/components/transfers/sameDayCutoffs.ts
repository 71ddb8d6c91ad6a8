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

/** The day in the form "2026-04-20", by default in the phone's time zone. */
function toDateKey(now: Date, zone?: string) {
  const { year, month, day } = getDateTimeParts(now, zone);
  return [year(), month(), day()].map((part) => String(part).padStart(2, '0')).join('-');
}

function isBusinessDay(day: string) {
  const weekday = new Date(`${day}T00:00:00Z`).getUTCDay();
  return weekday !== 0 && weekday !== 6 && !bankHolidays.has(day);
}

function isBeforeCutoff(hour: number, now: Date) {
  const today = toDateKey(now, timeZone);
  // West of New York it may still be the evening before. For the user, the money then arrives tomorrow.
  const hasBegunHere = toDateKey(now) >= today;
  return hasBegunHere && getDateTimeParts(now, timeZone).hour() < hour && isBusinessDay(today);
}

/** Whether an ACH payment that is sent now still arrives today. */
export const isBeforeAchSameDayCutoff = (now = new Date()) => isBeforeCutoff(achCutoffHour, now);
/** Whether a wire transfer that is sent now still arrives today. */
export const isBeforeWireSameDayCutoff = (now = new Date()) => isBeforeCutoff(wireCutoffHour, now);
