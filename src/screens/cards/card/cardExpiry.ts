import type { I18n } from '@ledgora/i18n';

const SECOND_MS = 1000;
const DAY_MS = 86_400_000;

type Part = number | null | undefined;
type DateFormatter = Pick<I18n, 'formatDate'>;

const isKnown = (part: Part) => part != null && Number.isFinite(Number(part));

/**
 * Returns the start of a card's last month, or of the month after it; undefined if the expiry date
 * is invalid.
 */
const startOf = (which: 'last month' | 'month after', expMonth: Part, expYear: Part) =>
  isKnown(expMonth) && isKnown(expYear)
    ? Date.UTC(Number(expYear), Number(expMonth) - (which === 'last month' ? 1 : 0))
    : undefined;

/** Formats the last month in which a card works, such as "May 2027". */
export function formatExpiryDate(expMonth: Part, expYear: Part, i18n: DateFormatter): string {
  const month = startOf('last month', expMonth, expYear);
  if (month === undefined) return '';
  return i18n.formatDate(month, { month: 'long', year: 'numeric', timeZone: 'UTC' });
}

/** Zero or negative once the card has expired. */
export function daysUntilCardExpires(expMonth: Part, expYear: Part): number | undefined {
  const monthAfter = startOf('month after', expMonth, expYear);
  if (monthAfter === undefined) return undefined;
  return Math.ceil((monthAfter - SECOND_MS - Date.now()) / DAY_MS);
}
