import type { useNormalizeNumber } from '@ledgora/design-kit';
import { type I18n, unapplyTimeZoneOffset } from '@ledgora/i18n';

type FormatPercentage = ReturnType<typeof useNormalizeNumber>['formatPercentage'];

/** What credit costs by the month reads the same wherever it stands, and isn't rounded away. */
export const monthlyRateDigits = { minimumFractionDigits: 2, maximumFractionDigits: 3 };

export function formatFundaraRatePercentage(
  text: string,
  i18n: I18n,
  formatPercentage: FormatPercentage,
): string {
  const rate = Number.parseFloat(text);
  return Number.isFinite(rate) && rate !== 0
    ? formatPercentage(rate, monthlyRateDigits)
    : i18n.translate('FundaraRatesSheet.fixedFee');
}

/** Nothing when the rate isn't known. */
export function formatFundaraMonthlyRate(
  text: string,
  i18n: I18n,
  formatPercentage: FormatPercentage,
): string | undefined {
  const rate = Number.parseFloat(text);
  if (!Number.isFinite(rate)) return undefined;
  if (rate === 0) return i18n.translate('FundaraRatesSheet.fixedFee');
  return i18n.translate('FundaraRatesSheet.ratePerMonth', {
    rate: formatPercentage(rate, monthlyRateDigits),
  });
}

const DAY_MS = 86_400_000;
/** Counts the days of the calendar: one on which the clocks change is as long as any other. */
function getLocalCalendarDayIndex(instant: Date): number {
  if (Number.isNaN(+instant)) return Number.NaN;
  // On a phone `getDate()` keeps using the time zone in which the app started.
  return Math.floor(+unapplyTimeZoneOffset(instant, undefined, 'UTC') / DAY_MS);
}

/** How many midnights lie between two moments, on this phone. */
export const getCalendarDayDifference = (first: Date, second: Date): number =>
  getLocalCalendarDayIndex(second) - getLocalCalendarDayIndex(first);
