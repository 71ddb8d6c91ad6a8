import type { I18n } from '@ledgora/i18n';

/** A date as the servers sent it when it can't be read: a wrong text must not take the page with it. */
export const formatDay = (
  i18n: I18n,
  text: string,
  options: Intl.DateTimeFormatOptions,
  date = new Date(text),
) => (Number.isNaN(date.getTime()) ? text : i18n.formatDate(date, options));
