import { deviceTimeZone } from './device';
import { formatDate } from './formatDate';

const weekdays = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];
const cacheSize = 500;

/** Removes the invisible left-to-right mark that some phones put before a date. */
export const sanitiseDateString = (text: string) => text.replace('\u200e', '');

/** Reads one field of an instant in a zone, once per second and zone. */
function cached<Field>(read: (instant: Date, timeZone?: string) => Field) {
  const known = new Map<string, Field>();
  return (instant: Date, timeZone?: string): Field => {
    const key = `${Math.floor(+instant / 1000)}-${timeZone ?? deviceTimeZone()}`;
    let field = known.get(key);
    if (field === undefined) {
      field = read(instant, timeZone);
      if (known.size === cacheSize) known.clear();
      known.set(key, field);
    }
    return field;
  };
}

const dateField = (name: 'year' | 'month' | 'day') =>
  cached((instant, timeZone) => {
    const text = formatDate(instant, 'en', { timeZone, [name]: 'numeric' });
    const value = Number.parseInt(sanitiseDateString(text), 10);
    if (Number.isNaN(value)) throw new Error(`Unable to parse ${name}: '${text}'`);
    return value;
  });

/** Some phones add text before a single number. There the number is read from the whole time. */
const getTimePartsFallback = cached((instant, timeZone) => {
  const text = formatDate(instant, 'en', {
    timeZone,
    hour12: false,
    hour: '2-digit',
    minute: '2-digit',
    second: '2-digit',
  });
  const [hour = NaN, minute = NaN, second = NaN] = text
    .split(':')
    .map((piece) => Number(/\d\d/.exec(piece)?.[0]));
  if (Number.isNaN(hour + minute + second))
    throw new Error(`Unable to parse timeString: '${text}'`);
  return { hour, minute, second };
});

const timeField = (name: 'hour' | 'minute' | 'second') =>
  cached((instant, timeZone) => {
    const text = formatDate(instant, 'en', { timeZone, hour12: false, [name]: 'numeric' });
    const value = Number.parseInt(text, 10);
    return Number.isNaN(value) ? getTimePartsFallback(instant, timeZone)[name] : value;
  });

const getYear = dateField('year');

export const DateTimeParts = {
  getYear(instant: Date, timeZone?: string): number {
    if (Number.isNaN(+instant))
      throw new Error(`Unable to parse date: ${instant} for timezone: ${timeZone}`);
    return getYear(instant, timeZone);
  },
  getMonth: dateField('month'),
  getDay: dateField('day'),
  getWeekday: cached((instant, timeZone) => {
    const text = formatDate(instant, 'en', { timeZone, weekday: 'long' });
    const weekday = weekdays.indexOf(sanitiseDateString(text));
    if (weekday < 0) throw new Error(`Unexpected weekday: ${text}`);
    return weekday;
  }),
  getHour: timeField('hour'),
  getMinute: timeField('minute'),
  getSecond: timeField('second'),
  getTimePartsFallback,
};

/** The calendar and the clock of a zone at an instant. Each field is worked out when it's asked for. */
export const getDateTimeParts = (instant: Date, timeZone?: string) => ({
  year: () => DateTimeParts.getYear(instant, timeZone),
  /** A number from 1 to 12. */
  month: () => DateTimeParts.getMonth(instant, timeZone),
  day: () => DateTimeParts.getDay(instant, timeZone),
  /** From Monday, 0, to Sunday, 6. */
  weekday: () => DateTimeParts.getWeekday(instant, timeZone),
  hour: () => DateTimeParts.getHour(instant, timeZone),
  minute: () => DateTimeParts.getMinute(instant, timeZone),
  second: () => DateTimeParts.getSecond(instant, timeZone),
});
