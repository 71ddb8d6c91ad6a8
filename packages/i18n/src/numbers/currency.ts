import { kept, memoizedNumberFormatter } from '../formatters';
import {
  CurrencyShortFormException,
  currencyDecimalPlaces,
  DEFAULT_DECIMAL_PLACES,
} from '../locale-data/currencies';
import { parseDecimal, roundDecimal } from './decimal';

export interface Money {
  /** A decimal text such as "-1234.5". */
  value: string;
  /** A currency code. */
  currency: string;
  /** "short" shows "$" where the plain form may show "US$". */
  form?: 'short';
  /** How many fraction digits to show; as many as the currency has if absent. */
  precision?: number;
}

/** An amount as people of the locale write it. A value that is no number is shown as it is. */
export function formatCurrency(
  locale: string,
  { value, currency, form, precision }: Money,
): string {
  const decimal = parseDecimal(value);
  if (!decimal) return value;
  const code = currency.toUpperCase();
  const places = precision ?? currencyDecimalPlaces[code] ?? DEFAULT_DECIMAL_PLACES;
  const { negative, integer, fraction } = roundDecimal(decimal, places);

  // Formats a stand-in of the same sign and length, since a number can't hold more than 15 digits safely. It is
  // never zero: for that, some phones return a mere "0" without the currency.
  const size = integer.replace(/\d/g, '0').replace(/^0/, '1');
  const sized = Number((negative ? '-' : '') + size);
  let written = 0;
  return moneyParts(locale, code, form, places, sized)
    .map(({ type, value }) => {
      if (type === 'fraction') return localDigits(locale, fraction);
      // Android 7 reports group separators as "integer", too.
      if (type !== 'integer' || !/\p{Nd}/u.test(value)) return value;
      const group = integer.slice(written, written + [...value].length);
      written += group.length;
      return localDigits(locale, group);
    })
    .join('');
}

/** The symbol of a currency and whether the locale writes it before the amount. */
export function getCurrencySymbol(locale: string, currency: string) {
  const parts = moneyParts(locale, currency.toUpperCase(), 'short', 0, 1);
  const position = parts.findIndex(({ type }) => type === 'currency');
  return {
    symbol: parts[position]?.value ?? currency,
    prefixed: position < parts.findIndex(({ type }) => type === 'integer'),
  };
}

/** Phones that know no narrow symbols would write "$US" or "USD" in many languages. */
const narrowSymbols: Record<string, string> = { USD: '$', ...CurrencyShortFormException };

const moneyParts = kept(
  (
    locale: string,
    code: string,
    form: Money['form'],
    places: number,
    amount: number,
  ): Intl.NumberFormatPart[] => {
    const isKnown = /^[A-Z]{3}$/.test(code);
    const symbol = isKnown ? form === 'short' && narrowSymbols[code] : code;
    const format = memoizedNumberFormatter(locale, {
      style: 'currency',
      // Some codes, such as "USDC", are no code to the phone: "XXX" holds their place.
      currency: isKnown ? code : 'XXX',
      // Beside letters the locale leaves a space.
      currencyDisplay: symbol === code ? 'code' : form === 'short' ? 'narrowSymbol' : 'symbol',
      minimumFractionDigits: places,
      maximumFractionDigits: places,
    });
    const parts = format.formatToParts(amount);
    if (!symbol) return parts;
    return parts.map((part, i) => {
      if (part.type === 'currency') return { ...part, value: symbol };
      // The space in "USD 7" is for the letters: "$7" has none.
      const isForLetters = parts[i - 1]?.type === 'currency' && endsInLetter(parts[i - 1]?.value);
      return isForLetters && !endsInLetter(symbol) ? { ...part, value: part.value.trim() } : part;
    });
  },
);

const endsInLetter = (text = '') => /\p{L}$/u.test(text);

const digitOne = kept(
  (locale: string) => memoizedNumberFormatter(locale, {}).format(1).codePointAt(0) ?? 0,
);

/** Writes each digit as the locale does. It doesn't format the number, which some phones do wrongly for zero. */
function localDigits(locale: string, digits: string): string {
  const one = digitOne(locale);
  return digits.replace(/\d/g, (digit) => String.fromCodePoint(one - 1 + Number(digit)));
}
