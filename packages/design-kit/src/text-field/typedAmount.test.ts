/*
 * Checks typedAmount against one table of texts, each read under the number format of a language.
 */
import { typedAmount } from './typedAmount';

const english = { decimalSeparator: '.', groupingSeparator: ',' };
const german = { decimalSeparator: ',', groupingSeparator: '.' };
/**
 * Groups by a no-break space, which typedAmount turns into a plain one before it compares.
 */
const swedish = { decimalSeparator: ',', groupingSeparator: '\u00a0' };

test.each([
  ['', 2, english, ''],
  ['12', 2, english, '12'],
  ['12,', 2, english, '12.'],
  [',5', 2, english, '.5'],
  ['12.34', 2, english, '12.34'],
  ['12.345', 2, english, null],
  ['1.2.3', 2, english, null],
  ['-1', 2, english, null],
  ['1200.', 0, english, null],
  ['1,234,567.89', 2, english, '1234567.89'],
  ['1,234', 0, english, '1234'],
  ['1,2345', 2, english, null],
  ['1.200,5', 2, german, '1200.5'],
  ['1.200', 2, german, '1200'],
  ['12.50', 2, german, '12.50'],
  ['1 200,5', 2, swedish, '1200.5'],
])('"%s" with %i places, as %j writes it, is %j', (text, places, format, amount) => {
  // Null in the table means a rejected text, unlike '', which is a valid empty amount.
  expect(typedAmount(text, places, format)?.amount ?? null).toBe(amount);
});
