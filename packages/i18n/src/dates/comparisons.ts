import { getDateTimeParts } from './dateTimeParts';
import { TimeUnit } from './timeUnit';

// These compare by elapsed time: a day is 24 hours, wherever and whenever.

/** Whole units from an instant until now; an instant half a unit ahead gives -1. */
export const getDateDiff = (unit: TimeUnit, instant: Date, now = new Date()): number =>
  Math.floor((+now - +instant) / unit);

export const isFutureDate = (instant: Date, now = new Date()): boolean => instant > now;
export const isPastDate = (instant: Date, now = new Date()): boolean => instant < now;

const isLessThanOne =
  (unit: TimeUnit) =>
  (instant: Date, now = new Date()): boolean =>
    instant <= now && +now - +instant < unit;

export const isLessThanOneMinuteAgo = isLessThanOne(TimeUnit.Minute);
export const isLessThanOneHourAgo = isLessThanOne(TimeUnit.Hour);
export const isLessThanOneDayAgo = isLessThanOne(TimeUnit.Day);
export const isLessThanOneWeekAgo = isLessThanOne(TimeUnit.Week);
export const isLessThanOneYearAgo = isLessThanOne(TimeUnit.Year);

const isWithinOne =
  (unit: TimeUnit) =>
  (instant: Date, now = new Date()): boolean =>
    instant > now && +instant - +now < unit;

export const isLessThanOneWeekAway = isWithinOne(TimeUnit.Week);
export const isLessThanOneYearAway = isWithinOne(TimeUnit.Year);

// These compare by the calendar of a zone, which is the phone's if absent.

export const isSameYear = (a: Date, b: Date, timeZone?: string): boolean =>
  getDateTimeParts(a, timeZone).year() === getDateTimeParts(b, timeZone).year();

export const isSameMonth = (a: Date, b: Date, timeZone?: string): boolean =>
  isSameYear(a, b, timeZone) &&
  getDateTimeParts(a, timeZone).month() === getDateTimeParts(b, timeZone).month();

export const isSameDay = (a: Date, b: Date, timeZone?: string): boolean =>
  isSameMonth(a, b, timeZone) &&
  getDateTimeParts(a, timeZone).day() === getDateTimeParts(b, timeZone).day();

const isSameDayAs =
  (ahead: number) =>
  (instant: Date, timeZone?: string): boolean =>
    isSameDay(instant, new Date(Date.now() + ahead), timeZone);

export const isToday = isSameDayAs(0);
export const isYesterday = isSameDayAs(-TimeUnit.Day);
export const isTomorrow = isSameDayAs(TimeUnit.Day);
