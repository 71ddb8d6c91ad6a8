import type { I18n } from '@ledgora/i18n';

type DateValue = Date | string | number;

/** Returns a text that isn't a date as it is, since an exception would take the page down. */
export const formatDay = (
  i18n: I18n,
  value: DateValue,
  options: Intl.DateTimeFormatOptions,
  date = new Date(value),
) => (Number.isNaN(date.getTime()) ? String(value) : i18n.formatDate(date, options));

/** "May 2", whatever the phone's time zone is. */
export const formatShortDate = (i18n: I18n, value: DateValue) =>
  formatDay(i18n, value, { month: 'short', day: 'numeric', timeZone: 'UTC' });
