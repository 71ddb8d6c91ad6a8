import { formatCurrency, getCurrencySymbol } from './currency';
import { formatPercentage } from './percentage';

/** Languages put spaces of several kinds between figures. */
const plain = (text: string) => text.replace(/\s/g, ' ');

test.each([
  ['en-US', '1234.5', 'USD', undefined, '$1,234.50'],
  ['en-US', '99999.00', 'USD', 0, '$99,999'],
  ['en-US', '-0.5', 'USD', undefined, '-$0.50'],
  ['en-US', '-0.004', 'USD', undefined, '$0.00'],
  // As a binary fraction it lies just below the half.
  ['en-US', '1.005', 'USD', 2, '$1.01'],
  ['en-US', '999.995', 'USD', 2, '$1,000.00'],
  ['en-US', '90071992547409.93', 'USD', 2, '$90,071,992,547,409.93'],
  ['en-US', '-9007199254740993.01', 'USD', 2, '-$9,007,199,254,740,993.01'],
  ['en-IN', '99999999999999999999.99', 'USD', 2, '$9,99,99,99,99,99,99,99,99,999.99'],
  ['en-US', '5.684341886080802e-14', 'USD', 2, '$0.00'],
  ['en-US', '1.5e3', 'JPY', undefined, '¥1,500'],
  ['en-US', '1', 'KWD', undefined, 'KWD 1.000'],
  ['en-US', '7', 'HKD', undefined, 'HK$7.00'],
  ['en-US', '7', 'SRD', undefined, 'SRD 7.00'],
  ['en-US', '7', 'USDC', undefined, 'USDC 7.00'],
  ['en-US', 'unknown', 'USD', undefined, 'unknown'],
  ['de-DE', '-1234.5', 'USD', undefined, '-1.234,50 $'],
  ['en-IN', '1234567.05', 'USD', undefined, '$12,34,567.05'],
  ['ar-EG', '10.05', 'EGP', undefined, '‏١٠٫٠٥ E£'],
])('in %s %s %s with precision %s is %s', (locale, value, currency, precision, text) => {
  expect(plain(formatCurrency(locale, { value, currency, precision, form: 'short' }))).toBe(text);
});

test('dollars are "$" also on a phone that knows no narrow symbols', () => {
  const { NumberFormat } = Intl;
  const spy = jest.spyOn(Intl, 'NumberFormat').mockImplementation(
    ((locale, options) =>
      new NumberFormat(locale, {
        ...options,
        currencyDisplay:
          options?.currencyDisplay === 'narrowSymbol' ? 'symbol' : options?.currencyDisplay,
      })) as typeof Intl.NumberFormat,
  );
  const amount = { value: '7.25', currency: 'USD', form: 'short' } as const;
  expect(plain(formatCurrency('fr-CA', amount))).toBe('7,25 $');
  expect(plain(formatCurrency('pl-PL', amount))).toBe('7,25 $');
  expect(plain(formatCurrency('es-MX', amount))).toBe('$7.25');
  spy.mockRestore();
});

test.each([
  ['0.43', '$0.43'],
  ['-0.43', '-$0.43'],
  ['0', '$0.00'],
  ['1234567.5', '$1,234,567.50'],
  ['9007199254740993.01', '$9,007,199,254,740,993.01'],
])('%s is %s also on a phone that formats zero and separators wrongly', (value, text) => {
  const { formatToParts } = Intl.NumberFormat.prototype;
  const format = jest
    .spyOn(Intl.NumberFormat.prototype as { format: unknown }, 'format', 'get')
    .mockReturnValue((amount: number) => String(amount));
  const parts = jest
    .spyOn(Intl.NumberFormat.prototype, 'formatToParts')
    .mockImplementation(function (this: Intl.NumberFormat, amount) {
      if (Number(amount) === 0) return [{ type: 'literal', value: '0' }];
      return formatToParts
        .call(this, amount)
        .map((part) => (part.type === 'group' ? { ...part, type: 'integer' } : part));
    });
  // No other test has asked for this locale, whose answers are kept.
  expect(formatCurrency('en-PR', { value, currency: 'USD', form: 'short' })).toBe(text);
  expect(getCurrencySymbol('en-PR', 'USD')).toEqual({ symbol: '$', prefixed: true });
  format.mockRestore();
  parts.mockRestore();
});

test('a list of amounts asks the phone once for each length', () => {
  const ask = jest.spyOn(Intl.NumberFormat.prototype, 'formatToParts');
  const write = (value: string) => formatCurrency('en-GB', { value, currency: 'GBP' });
  expect(['1204.5', '9876', '300'].map(write)).toEqual(['£1,204.50', '£9,876.00', '£300.00']);
  expect(ask).toHaveBeenCalledTimes(2);
  ask.mockRestore();
});

test('where the symbol of a currency stands', () => {
  expect(getCurrencySymbol('en-US', 'usd')).toEqual({ symbol: '$', prefixed: true });
  expect(getCurrencySymbol('de-DE', 'usd')).toEqual({ symbol: '$', prefixed: false });
});

test.each([
  ['en-US', 0.15, undefined, '15%'],
  ['en-US', 0.012399, { minimumFractionDigits: 2, maximumFractionDigits: 2 }, '1.23%'],
  ['en-US', 0.04, { minimumFractionDigits: 2, maximumFractionDigits: 2 }, '4.00%'],
  // 0.043499999999999997: a rate of 4.35% must not be shown as 4.34%.
  ['en-US', 4.35 / 100, { minimumFractionDigits: 2, maximumFractionDigits: 2 }, '4.35%'],
  ['en-US', 0.01125, { minimumFractionDigits: 2, maximumFractionDigits: 3 }, '1.125%'],
  ['en-US', -0.0101, { maximumFractionDigits: 0 }, '-2%'],
  ['de-DE', 0.155, { maximumFractionDigits: 1 }, '15,5 %'],
])('in %s the share %s is %s, rounded down', (locale, share, options, text) => {
  expect(plain(formatPercentage(locale, share, { ...options, roundingMode: 'floor' }))).toBe(text);
});
