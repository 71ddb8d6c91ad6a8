import { memoizedNumberFormatter } from '../formatters';
import { decimalText, parseDecimal, type RoundingMode, roundDecimal } from './decimal';

export type PercentageOptions = Omit<Intl.NumberFormatOptions, 'roundingMode'> & {
  roundingMode?: RoundingMode;
};

/** A share as a percentage: 0.15 is 15%. */
export function formatPercentage(
  locale: string,
  value: number,
  { roundingMode, ...options }: PercentageOptions = {},
): string {
  const places = options.maximumFractionDigits ?? options.minimumFractionDigits ?? 0;
  // 4.35 / 100 is 0.043499999999999997, which would be rounded down to 4.34%.
  const decimal = parseDecimal(value.toPrecision(15));
  // Rounded here, since not every phone knows rounding modes.
  const share = decimal
    ? Number(decimalText(roundDecimal(decimal, places + 2, roundingMode)))
    : value;
  return memoizedNumberFormatter(locale, { ...options, style: 'percent' }).format(share);
}
