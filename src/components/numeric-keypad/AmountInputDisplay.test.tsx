import { amountFont } from './AmountInputDisplay';

test('an amount shrinks with its digits, and until it fits a narrow phone', () => {
  expect(amountFont('$12.50', 380).fontSize).toBe(64);
  expect(amountFont('$1,234.50', 380).fontSize).toBe(60);
  expect(amountFont('$9,999,999.99', 380).fontSize).toBe(48);
  expect(amountFont('9 999 999,99 $', 328).fontSize).toBeLessThan(48);
});
