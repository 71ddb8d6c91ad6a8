import type { I18n } from '@ledgora/i18n';

type DateValue = Date | string | number;

/** What isn't a date stays as the servers sent it: a wrong text must not take the page with it. */
export const formatDay = (
  i18n: I18n,
  value: DateValue,
  options: Intl.DateTimeFormatOptions,
  date = new Date(value),
) => (Number.isNaN(date.getTime()) ? String(value) : i18n.formatDate(date, options));

/** "May 2", the same day for everybody. */
export const formatShortDate = (i18n: I18n, value: DateValue) =>
  formatDay(i18n, value, { month: 'short', day: 'numeric', timeZone: 'UTC' });
