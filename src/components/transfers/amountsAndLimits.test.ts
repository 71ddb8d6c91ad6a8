import { CurrencyCode, Period, TransferType } from '#core/schema';
import {
  appendAmountInput,
  deleteAmountInput,
  type FormatCurrency,
  formatAmountForDisplay,
  getAmountInputCeiling,
  getExceededTransferLimit,
  getExhaustedCountTransferLimit,
  getMostRestrictiveTransferLimitAmount,
  hasPositiveAmount,
  normalizeAmountDraft,
  parseAmountInput,
  type TransferLimit,
} from '.';

const type = (keys: string, separator: string) =>
  [...keys].reduce(
    (amount, key) =>
      key === '<' ? deleteAmountInput(amount) : appendAmountInput(amount, key, separator),
    '0',
  );

test.each([
  ['', '0', 0],
  ['0', '0', 0],
  ['05', '5', 5],
  [',', '0,', 0],
  ['12,345,', '12,34', 12.34],
  ['12,34<', '12,3', 12.3],
  ['1<<', '0', 0],
  [',00', '0,00', 0],
])('the keys "%s" make %s', (keys, text, number) => {
  expect(type(keys, ',')).toBe(text);
  expect(parseAmountInput(text, ',')).toBe(number);
  expect(hasPositiveAmount(text, ',')).toBe(number > 0);
});

test.each([
  ['en', '12', '$12', '$12'],
  ['en', '12.', '$12.', '$12'],
  ['en', '12.5', '$12.5', '$12.50'],
  ['en', '1234.56', '$1,234.56', '$1,234.56'],
  ['de', '12,', '12,\u00a0$', '12\u00a0$'],
  // Typed before the phone's language was changed.
  ['de', '12.5', '12,5\u00a0$', '12,50\u00a0$'],
])('in %s, %s is shown as %s, and in review as %s', (locale, amount, typed, reviewed) => {
  const format = ({ value, currency, precision }: Parameters<FormatCurrency>[0]) =>
    new Intl.NumberFormat(locale, {
      style: 'currency',
      currency,
      minimumFractionDigits: precision,
      maximumFractionDigits: precision,
    }).format(Number(value));
  const separator = locale === 'de' ? ',' : '.';
  expect(formatAmountForDisplay(format, amount, separator)).toBe(typed);
  expect(formatAmountForDisplay(format, amount, separator, true)).toBe(reviewed);
});

test.each([
  [500, 99_999.99],
  ['500.00', 99_999.99],
  [1234.56, 999_999.99],
  [0.5, 99.99],
  [0.001, 9.99],
  [0, 9_999_999.99],
  [undefined, 9_999_999.99],
])('with at most %s to move, %s can be typed', (maximum, ceiling) =>
  expect(getAmountInputCeiling(maximum)).toBeCloseTo(ceiling, 2),
);

test.each([
  ['1,234.567', '1234.56'],
  ['$ 007', '7'],
  ['.5', '0.5'],
  ['5.', '5.'],
  ['1.2.3', '1.23'],
  ['ten', ''],
])('"%s" pasted is %s', (text, amount) =>
  expect(normalizeAmountDraft(text, '.', ',')).toBe(amount),
);

test.each([
  // A German phone, and one that groups thousands by a space.
  ['12.50', ',', '.', '12,50'],
  ['1.234', ',', '.', '1234'],
  ['1.234.5', ',', '.', '12345'],
  ['12.5 $', ',', '\u202f', '12,5'],
  ['1 234.50', ',', '\u202f', '1234,50'],
  ['1,234.50', ',', '.', '1234,50'],
  ['12,5', '.', ',', '12.5'],
  ['1.234,50', '.', ',', '1234.50'],
  ['1.5,', '.', ',', '1.5'],
])('"%s" counts the same where the separator is "%s"', (text, separator, grouping, amount) =>
  expect(normalizeAmountDraft(text, separator, grouping)).toBe(amount),
);

const dollars = (amount: number) => ({ amount: amount.toFixed(2), currencyCode: CurrencyCode.Usd });
const limit = (period: Period, total: number, left: number, more: object = {}): TransferLimit => ({
  transferType: TransferType.Outgoing,
  period,
  amount: dollars(total),
  remainingAmount: dollars(left),
  count: null,
  remainingCount: null,
  ...more,
});

test('of several limits the one with least left counts, to the cent', () => {
  const limits = [
    limit(Period.Day, 1000, 500),
    limit(Period.Month, 2000, 300),
    limit(Period.Week, 10, 1, { transferType: TransferType.Incoming }),
    limit(Period.Week, 0, 0, { amount: null, remainingAmount: null }),
    // The app has no text for this period, so the bank's own message is shown.
    limit('QUARTER' as Period, 5000, 100),
  ];
  const exceeded = (amount: number) =>
    getExceededTransferLimit(limits, TransferType.Outgoing, amount)?.period;
  expect([300, 300.01, 600].map(exceeded)).toEqual([undefined, Period.Month, Period.Month]);
  expect(getMostRestrictiveTransferLimitAmount(limits, TransferType.Outgoing)).toBe(1000);
  expect(getMostRestrictiveTransferLimitAmount(limits, TransferType.CheckDeposit)).toBe(undefined);
});

test('a number of transfers is used up at none left', () => {
  const usedUp = (remainingCount: number | null) =>
    !!getExhaustedCountTransferLimit(
      [limit(Period.Day, 10, 10, { count: 5, remainingCount })],
      TransferType.Outgoing,
    );
  expect([1, 0, null].map(usedUp)).toEqual([false, true, false]);
});
