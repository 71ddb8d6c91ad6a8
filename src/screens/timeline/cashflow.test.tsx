import { CurrencyCode } from '#core/schema';
import { formatChartAmount, requestedDay, serializeBarDataPoints } from './cashflow';

const point = (date: string, amount: string) => ({
  date,
  amount: { amount, currencyCode: CurrencyCode.Usd },
});
const points = [
  point('2024-03-01', '1234.5'),
  point('2024-03-02', '7'),
  point('2024-03-04', '-20'),
];

test.each([
  ['2024-03-04', undefined, '2024-03-04', true],
  ['2024-03-06', undefined, '2024-03-04', true], // The bank has no balance for today yet.
  ['2024-03-03', undefined, '2024-03-03', true],
  ['2024-03-04', '2024-03-01', '2024-03-01', true],
  ['2024-03-04', '2024-02-29', '2024-02-29', false],
  ['2024-03-06', '2024-03-05', '2024-03-05', false],
  ['2024-03-04', '2024-02-29T22:00:00-05:00', '2024-03-01', true],
])('on %s a chart that is asked for %s shows %s: %s', (today, asked, day, isInRange) => {
  expect(requestedDay(points, today, asked)).toEqual({ day, isInRange });
});

test("the bars get plain numbers; the title shows amounts in the bank's format", () => {
  expect(serializeBarDataPoints(points.slice(0, 1))).toBe(
    '[{"date":"2024-03-01","amount":1234.5}]',
  );
  expect(points.map(({ amount }) => formatChartAmount(amount))).toEqual([
    '$1,234.50',
    '$7.00',
    '-$20.00',
  ]);
});
