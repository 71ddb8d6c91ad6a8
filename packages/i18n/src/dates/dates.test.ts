import { deviceSimulator } from '@ledgora/platform';
import {
  format,
  formatDate,
  getDateDiff,
  getDateTimeParts,
  getIanaTimeZone,
  getTimeZoneOffset,
  isLessThanOneDayAgo,
  isLessThanOneWeekAway,
  isLessThanOneYearAgo,
  isSameDay,
  isToday,
  isTomorrow,
  isYesterday,
  memoizedGetDateTimeFormat,
  parseDateString,
  TimeUnit,
  unapplyTimeZoneOffset,
} from '.';

const newYork = 'America/New_York';
const instant = new Date('2024-03-05T13:07:09Z');

afterEach(() => {
  deviceSimulator.reset();
  jest.useRealTimers();
});

test.each([
  ['YYYY YY MMMM MMM MM M DD D', '2024 24 March Mar 03 3 05 5'],
  ['HH H hh h mm m ss s A a dddd ddd', '08 8 08 8 07 7 09 9 AM am Tuesday Tue'],
  ['YYY dd at h', '24Y dd amt 8'],
])('the pattern %s', (pattern, text) => {
  expect(format(instant, pattern, newYork, 'en-US')).toBe(text);
});

test('midnight is 00, not 24', () => {
  const midnight = new Date('2024-03-05T00:07:00Z');
  expect(format(midnight, 'HH:mm H', 'UTC', 'en-US')).toBe('00:07 0');
  expect(getDateTimeParts(midnight, 'UTC').hour()).toBe(0);
  const options = { hour: '2-digit', minute: '2-digit', hour12: false, timeZone: 'UTC' } as const;
  expect(formatDate(midnight, 'en-US', options)).toBe('00:07');
});

test('a date follows the phone into another time zone and language', () => {
  const options = { weekday: 'long', hour: 'numeric' } as const;
  const shown = () => [
    formatDate(instant, undefined, options),
    format(instant, 'HH'),
    getDateTimeParts(instant).day(),
    getIanaTimeZone(),
  ];
  deviceSimulator.locales.set(['en-US']);
  deviceSimulator.timeZone.set(newYork);
  expect(shown()).toEqual(['Tuesday 8 AM', '08', 5, newYork]);
  deviceSimulator.locales.set(['de-DE']);
  deviceSimulator.timeZone.set('Pacific/Auckland');
  expect(shown()).toEqual(['Mittwoch, 02 Uhr', '02', 6, 'Pacific/Auckland']);
});

test('a formatter is built once for the same settings, in any order of languages', () => {
  const options = { month: 'short', timeZone: 'UTC' } as const;
  const known = memoizedGetDateTimeFormat(['pt-BR', 'en'], options);
  expect(memoizedGetDateTimeFormat(['en', 'pt-BR'], { ...options })).toBe(known);
  expect(known.resolvedOptions().locale).toBe('en');
});

test('zones that some phones lack', () => {
  const options = { hour: 'numeric', minute: 'numeric', hour12: false } as const;
  const shown = (timeZone: string) => formatDate(instant, 'en', { ...options, timeZone });
  expect(shown('Etc/GMT+12')).toBe('01:07');
  expect(shown('US/Pacific-New')).toBe('05:07');
});

test('the calendar and the clock of a zone', () => {
  const { year, month, day, weekday, hour, minute, second } = getDateTimeParts(
    new Date('2024-03-04T02:07:09Z'),
    newYork,
  );
  expect([year(), month(), day(), weekday(), hour(), minute(), second()]).toEqual([
    2024, 3, 3, 6, 21, 7, 9,
  ]);
  expect(() => getDateTimeParts(new Date('soon'), newYork).year()).toThrow(
    'Unable to parse date: Invalid Date for timezone: America/New_York',
  );
});

test.each([
  ['2024-03-05T08:07:09Z', '2024-03-05T08:07:09.000Z'],
  ['2024-03-05T08:07:09.5Z', '2024-03-05T08:07:09.500Z'],
  ['2024-03-05T08:07:09.05Z', '2024-03-05T08:07:09.050Z'],
  ['2024-03-10T10:00:00+05:00', '2024-03-10T05:00:00.000Z'],
  ['2024-03-05T08:07:09-04:30', '2024-03-05T12:37:09.000Z'],
  ['2024-02-30T00:00:00Z', '2024-03-01T00:00:00.000Z'],
  ['2024-13-01T24:00:00Z', '2025-01-02T00:00:00.000Z'],
  ['0050-01-01T00:00:00Z', '0050-01-01T00:00:00.000Z'],
  // Without a zone: the zone's clocks show it, also beside a change to summer time and back.
  ['2024-03-05', '2024-03-05T05:00:00.000Z'],
  ['2024-03-10T01:59:59', '2024-03-10T06:59:59.000Z'],
  ['2024-03-10T03:00:00', '2024-03-10T07:00:00.000Z'],
  ['2024-11-03T03:00:00', '2024-11-03T08:00:00.000Z'],
  // Clocks go from 02:00 to 03:00.
  ['2024-03-10T02:30:00', '2024-03-10T07:30:00.000Z'],
])('%s is %s', (text, iso) => {
  expect(parseDateString(text, newYork)?.toISOString()).toBe(iso);
});

test.each([
  '2024-03-05T08:07Z',
  '2024-03-05 08:07:09',
  '2024-03-05Z',
  '2024-03-05T08:07:09+0530',
  '2024-03-05T08:07:09.1234Z',
  '2024-03-05t08:07:09z',
  ' 2024-03-05',
  '2024-03-05\n',
])('%j is no date', (text) => {
  expect(parseDateString(text)).toBeNull();
});

test('clocks of two zones', () => {
  expect(getTimeZoneOffset(instant, newYork, 'Asia/Kolkata')).toBe(-630);
  expect(unapplyTimeZoneOffset(instant, newYork, 'UTC').toISOString()).toBe(
    '2024-03-05T08:07:09.000Z',
  );
});

test('elapsed time counts up to, but not including, a whole unit', () => {
  const ago = (time: number) => new Date(+instant - time);
  expect([0, TimeUnit.Day - 1, TimeUnit.Day, -1].map((t) => isLessThanOneDayAgo(ago(t), instant))) //
    .toEqual([true, true, false, false]);
  expect([0, 1, TimeUnit.Week].map((t) => isLessThanOneWeekAway(ago(-t), instant))) //
    .toEqual([false, true, false]);
  expect([1.5, -0.5].map((days) => getDateDiff(TimeUnit.Day, ago(days * TimeUnit.Day), instant))) //
    .toEqual([1, -1]);
  // A leap year is longer than a year.
  expect(isLessThanOneYearAgo(new Date('2024-01-01'), new Date('2024-12-31T12:00Z'))).toBe(false);
});

test('days are those of the zone', () => {
  const [a, b] = [new Date('2024-03-05T03:00Z'), new Date('2024-03-04T23:00Z')];
  expect([isSameDay(a, b, newYork), isSameDay(a, b, 'UTC')]).toEqual([true, false]);

  // Noon in New York on 11 March, the day after the one that had 23 hours.
  jest.useFakeTimers({ now: new Date('2024-03-11T16:00Z') });
  const noons = [9, 10, 11, 12].map((day) => new Date(Date.UTC(2024, 2, day, 16)));
  expect(noons.map((noon) => isYesterday(noon, newYork))).toEqual([false, true, false, false]);
  expect(noons.map((noon) => isToday(noon, newYork))).toEqual([false, false, true, false]);
  expect(noons.map((noon) => isTomorrow(noon, newYork))).toEqual([false, false, false, true]);
});
