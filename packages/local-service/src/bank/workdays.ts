import { dayOf } from './calendar';

/** The nth Monday or Thursday of a month; the last one for -1. */
function weekdayOf(year: number, month: number, weekday: number, nth: number) {
  const date = new Date(Date.UTC(year, nth < 0 ? month : month - 1, 1));
  const forward = (weekday - date.getUTCDay() + 7) % 7;
  date.setUTCDate(1 + forward + (nth < 0 ? -7 : (nth - 1) * 7));
  return date;
}

/** A day that moves to Monday when it falls on a Sunday. */
function fixed(year: number, month: number, day: number) {
  const date = new Date(Date.UTC(year, month - 1, day));
  if (date.getUTCDay() === 0) date.setUTCDate(day + 1);
  return date;
}

const holidaysOf = (year: number) => [
  { name: 'New Year’s Day', date: fixed(year, 1, 1) },
  { name: 'Martin Luther King Jr. Day', date: weekdayOf(year, 1, 1, 3) },
  { name: 'Presidents’ Day', date: weekdayOf(year, 2, 1, 3) },
  { name: 'Memorial Day', date: weekdayOf(year, 5, 1, -1) },
  { name: 'Juneteenth', date: fixed(year, 6, 19) },
  { name: 'Independence Day', date: fixed(year, 7, 4) },
  { name: 'Labor Day', date: weekdayOf(year, 9, 1, 1) },
  { name: 'Columbus Day', date: weekdayOf(year, 10, 1, 2) },
  { name: 'Veterans Day', date: fixed(year, 11, 11) },
  { name: 'Thanksgiving', date: weekdayOf(year, 11, 4, 4) },
  { name: 'Christmas Day', date: fixed(year, 12, 25) },
];

const closedDays = new Map<number, string[]>();

export function isWorkday(day: Date): boolean {
  const year = day.getUTCFullYear();
  const closed = closedDays.get(year) ?? holidaysOf(year).map(({ date }) => dayOf(date));
  closedDays.set(year, closed);
  return day.getUTCDay() % 6 !== 0 && !closed.includes(dayOf(day));
}

/** The day that lies so many workdays ahead. */
export function workdaysFrom(date: Date, count: number): Date {
  const day = new Date(date);
  for (let left = count; left > 0; ) {
    day.setUTCDate(day.getUTCDate() + 1);
    if (isWorkday(day)) left--;
  }
  return day;
}

/** When money is booked that takes so many workdays, and one less until the cut-off of a workday. */
export function settlingOf(date: Date, workdays: number, cutOffHour: number): Date {
  if (!cutOffHour) return workdaysFrom(date, workdays);
  const inNewYork = date.toLocaleString('sv', { timeZone: 'America/New_York' });
  const endOfDay = new Date(`${inNewYork.slice(0, 10)}T23:59:59Z`);
  const isInTime = Number(inNewYork.slice(11, 13)) < cutOffHour && isWorkday(endOfDay);
  return workdaysFrom(endOfDay, isInTime ? workdays - 1 : workdays);
}

/** The next day on which American banks are closed, today included. */
export function nextHoliday(now = new Date()) {
  const year = now.getUTCFullYear();
  const holidays = [...holidaysOf(year), ...holidaysOf(year + 1)];
  // New Year's Day of the year after next is out of reach, so there always is one.
  return holidays.find(({ date }) => dayOf(date) >= dayOf(now)) as (typeof holidays)[number];
}
