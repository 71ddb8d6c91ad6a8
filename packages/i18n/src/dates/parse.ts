import { applyTimeZoneOffset, utcTime } from './offsets';
import { TimeUnit } from './timeUnit';

const date = String.raw`(?<year>\d{4})-(?<month>\d\d)-(?<day>\d\d)`;
const time = String.raw`(?<hour>\d\d):(?<minute>\d\d):(?<second>\d\d)(?:\.(?<millisecond>\d{1,3}))?`;
const zone = String.raw`(?<timeZoneOffset>Z|(?<sign>[+-])(?<timeZoneHour>\d\d):(?<timeZoneMinute>\d\d))`;
const dateText = new RegExp(`^${date}(?:T${time}${zone}?)?$`);

type DatePart =
  | 'year'
  | 'month'
  | 'day'
  | 'hour'
  | 'minute'
  | 'second'
  | 'millisecond'
  | 'timeZoneOffset'
  | 'sign'
  | 'timeZoneHour'
  | 'timeZoneMinute';

/** The pieces of "2024-03-05" or "2024-03-05T08:07:09.5+01:00"; null for any other form. */
export function parseDateStringParts(text: string): Partial<Record<DatePart, string>> | null {
  const groups = dateText.exec(text)?.groups;
  return groups ? { ...groups } : null;
}

/**
 * The instant that a text names; null for any other text. The zone, the phone's if absent, is that of
 * a text that names none. "2024-02-30" is 1 March.
 */
export function parseDateString(text: string, timeZone?: string): Date | null {
  const parts = parseDateStringParts(text);
  if (!parts) return null;
  const number = (part: DatePart) => Number(parts[part] ?? 0);

  const reading = new Date(
    utcTime(
      number('year'),
      number('month'),
      number('day'),
      number('hour'),
      number('minute'),
      number('second'),
      Number((parts.millisecond ?? '').padEnd(3, '0')),
    ),
  );
  if (parts.timeZoneOffset === 'Z') return reading;
  if (!parts.timeZoneOffset) return applyTimeZoneOffset(reading, timeZone, 'UTC');

  const ahead = number('timeZoneHour') * TimeUnit.Hour + number('timeZoneMinute') * TimeUnit.Minute;
  return new Date(+reading - (parts.sign === '-' ? -ahead : ahead));
}
