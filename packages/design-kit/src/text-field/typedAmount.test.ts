import { typedAmount } from './typedAmount';

test.each([
  ['', 2, ''],
  ['12', 2, '12'],
  ['12,', 2, '12.'],
  [',5', 2, '.5'],
  ['12.34', 2, '12.34'],
  ['12.345', 2, null],
  ['1.2.3', 2, null],
  ['-1', 2, null],
  ['1200.', 0, null],
])('"%s" with %i places is %j', (text, places, amount) => {
  expect(typedAmount(text, places)).toBe(amount);
});
