import type { MoneyInput } from './api.generated';

/** Inside the bank money is whole cents; only its answers are decimal text. */
export const dollars = (cents: number) => ({
  amount: (cents / 100).toFixed(2),
  currencyCode: 'USD' as const,
});

/** What the bank charges for sending money, in cents. */
export const transferFees = { US_ACH: 0, US_DOMESTIC_WIRE: 10_00, INTERNATIONAL_WIRE: 30_00 };

/** What a customer typed, or nothing when that is no sum that can be moved. */
export function toCents({ amount, currencyCode }: MoneyInput): number | undefined {
  const [, whole, part = ''] = /^(\d{1,11})(?:\.(\d{1,2}))?$/.exec(amount) ?? [];
  const cents = Number(whole) * 100 + Number(part.padEnd(2, '0'));
  return currencyCode === 'USD' && cents > 0 ? cents : undefined;
}
