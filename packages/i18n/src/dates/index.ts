export * from './comparisons';
export { getDateTimeParts, sanitiseDateString } from './dateTimeParts';
export { format } from './format';
export { formatDate, getIanaTimeZone, memoizedGetDateTimeFormat } from './formatDate';
export { applyTimeZoneOffset, getTimeZoneOffset, unapplyTimeZoneOffset } from './offsets';
export { parseDateString, parseDateStringParts } from './parse';
export { TimeUnit } from './timeUnit';
export { mapDeprecatedTimezones } from './timeZones';
