import type { useNormalizeNumber } from '@ledgora/design-kit';
import { type I18n, unapplyTimeZoneOffset } from '@ledgora/i18n';

type FormatPercentage = ReturnType<typeof useNormalizeNumber>['formatPercentage'];

/** Monthly rates have the same precision on every screen. */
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

/** Returns undefined if the rate isn't known. */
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
/** Counts calendar days, also over a change to or from daylight saving time. */
function getLocalCalendarDayIndex(instant: Date): number {
  if (Number.isNaN(+instant)) return Number.NaN;
  // On a phone `getDate()` keeps using the time zone in which the app started.
  return Math.floor(+unapplyTimeZoneOffset(instant, undefined, 'UTC') / DAY_MS);
}

/** Returns how many midnights lie between two moments, in the phone's time zone. */
export const getCalendarDayDifference = (first: Date, second: Date): number =>
  getLocalCalendarDayIndex(second) - getLocalCalendarDayIndex(first);
