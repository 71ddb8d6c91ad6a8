import { amountFont } from './AmountInputDisplay';

test('an amount shrinks with its digits, and until it fits a narrow phone', () => {
  expect(amountFont('$12.50', 380).fontSize).toBe(64);
  expect(amountFont('$1,234.50', 380).fontSize).toBe(60);
  expect(amountFont('$9,999,999.99', 380).fontSize).toBe(48);
  expect(amountFont('9 999 999,99 $', 328).fontSize).toBeLessThan(48);
  expect(amountFont('$9,999,999.99', 328).fontSize).toBe(48);
  // In the app's font it is wider than the screen from 54.9 on.
  expect(amountFont('$20,000.00', 288).fontSize).toBeLessThan(54.9);
});
