import { deviceLocale, deviceTimeZone } from './device';
import { TimeUnit } from './timeUnit';
import { mapDeprecatedTimezones } from './timeZones';

export type Locales = string | readonly string[];
type Options = Intl.DateTimeFormatOptions;

const formats = new Map<string, Intl.DateTimeFormat>();

/** The formatter for these settings, made on first use: that costs milliseconds, each use microseconds. */
export function memoizedGetDateTimeFormat(locales?: Locales, options?: Options) {
  // Locale and time zone of the phone are read each time, since they can change while the app runs.
  const known = locales ?? deviceLocale();
  const zoned = {
    ...options,
    timeZone: options?.timeZone ? mapDeprecatedTimezones(options.timeZone) : deviceTimeZone(),
  };
  const key = dateTimeFormatCacheKey(known, zoned);
  let format = formats.get(key);
  if (!format)
    formats.set(key, (format = new Intl.DateTimeFormat(sorted(known) as string | string[], zoned)));
  return format;
}

const sorted = (locales: Locales) => (typeof locales === 'string' ? locales : [...locales].sort());

export const dateTimeFormatCacheKey = (locales?: Locales, options: Options = {}) =>
  `${locales === undefined ? 'device' : [sorted(locales)].flat().join('-')}-${JSON.stringify(options)}`;

let hourCycles: boolean | undefined;
const supportsHourCycles = () =>
  (hourCycles ??= Boolean(
    new Intl.DateTimeFormat('en', { hour: 'numeric' }).resolvedOptions?.().hourCycle,
  ));

export function formatDate(
  instant: Date | number,
  locales?: Locales,
  options: Options = {},
): string {
  if (options.hour12 === false && supportsHourCycles()) {
    const { hour12, ...others } = options;
    // Without it some phones write midnight as 24:00.
    options = { ...others, hourCycle: 'h23' };
  }
  // Some phones don't know this zone.
  if (options.timeZone === 'Etc/GMT+12')
    return memoizedGetDateTimeFormat(locales, { ...options, timeZone: 'UTC' }).format(
      Number(instant) - 12 * TimeUnit.Hour,
    );
  return memoizedGetDateTimeFormat(locales, options).format(instant);
}

export const getIanaTimeZone = (locales?: Locales, options?: Options): string =>
  memoizedGetDateTimeFormat(locales, options).resolvedOptions().timeZone;
