import type { useCurrency } from '@ledgora/design-kit';
import { CurrencyCode } from '#core/schema';

// An amount is stored as the typed text, with the phone's decimal separator.

export const DEFAULT_CURRENT_AMOUNT = '0';
export const FALLBACK_AMOUNT_INPUT_CEILING = 9_999_999.99;
const MAX_FRACTION_DIGITS = 2;

/** Adds the pressed key, a digit or the separator, to the amount. */
export function appendAmountInput(amount: string, key: string, separator: string): string {
  const [, fraction] = amount.split(separator);
  if (key === separator) return fraction === undefined ? amount + key : amount;
  if (fraction !== undefined) return fraction.length < MAX_FRACTION_DIGITS ? amount + key : amount;
  return amount === DEFAULT_CURRENT_AMOUNT ? key : amount + key;
}

export const deleteAmountInput = (amount: string): string =>
  amount.slice(0, -1) || DEFAULT_CURRENT_AMOUNT;

export const parseAmountInput = (amount: string, separator: string): number =>
  Number(amount.replace(separator, '.'));

export const hasPositiveAmount = (amount: string, separator: string): boolean =>
  parseAmountInput(amount, separator) > 0;

export type FormatCurrency = ReturnType<typeof useCurrency>['formatCurrency'];

/** While it is typed, the amount shows just what was typed; in review it is written out. */
export function formatAmountForDisplay(
  formatCurrency: FormatCurrency,
  amount: string,
  separator: string,
  isReview = false,
): string {
  const value = amount.replace(separator, '.');
  const format = (precision: number) =>
    formatCurrency({
      value: value.replace(/\.$/, ''),
      currency: CurrencyCode.Usd,
      form: 'short',
      precision,
    });
  const digits = value.split('.')[1]?.length;
  if (isReview) return format(digits ? MAX_FRACTION_DIGITS : 0);
  // The separator has just been typed, so it is shown without a digit after it.
  return digits === 0 ? format(1).replace(/\p{Nd}(?=\P{Nd}*$)/u, '') : format(digits ?? 0);
}

/**
 * The largest amount that can be typed. It lies above the largest that can be moved, so that users
 * can enter too much and read why that fails.
 */
export function getAmountInputCeiling(maximum: number | string | null | undefined): number {
  const most = Number(maximum ?? Number.NaN);
  if (!Number.isFinite(most) || most <= 0) return FALLBACK_AMOUNT_INPUT_CEILING;
  const cents = Math.max(1, Math.ceil(most * 100));
  return 10 ** String(cents).length - 0.01;
}

/** Reads an amount from text that was typed or pasted; empty if it has no digit. */
export function normalizeAmountDraft(
  text: string,
  separator: string,
  groupingSeparator?: string,
): string {
  const isGrouped = groupingSeparator && groupingSeparator !== separator;
  const typed = withOwnSeparator(text, separator);
  const [first = '', ...rest] = (isGrouped ? typed.replaceAll(groupingSeparator, '') : typed).split(
    separator,
  );
  const whole = first.replace(/\D/g, '');
  const normalized = whole.replace(/^0+(?=\d)/, '');
  if (rest.length === 0) return normalized;
  const fraction = rest.join('').replace(/\D/g, '').slice(0, MAX_FRACTION_DIGITS);
  return `${normalized || '0'}${separator}${fraction}`;
}

/**
 * Many keyboards only have a point, and users type amounts as in their own country: "12.50" and
 * "1.234,50" must become neither 1250 nor 1.23. Groups of thousands have three digits, so fewer
 * digits at the end are cents.
 */
function withOwnSeparator(text: string, separator: string): string {
  const [, whole = '', mark, cents] = /^(.*)([.,])(\d{0,2})\D*$/.exec(text) ?? [];
  if (!mark || mark === separator || whole.includes(mark)) return text;
  const [, ...groups] = whole.split(separator);
  if (groups.some((group) => !/^\d{3}$/.test(group))) return text;
  return `${whole.replaceAll(separator, '')}${separator}${cents}`;
}
