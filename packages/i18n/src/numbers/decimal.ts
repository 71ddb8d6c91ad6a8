/** A number as people write it: money must not pass through binary fractions. */
export interface Decimal {
  negative: boolean;
  integer: string;
  fraction: string;
}

/** Reads "-1234.50" and also "1e-7", the text that small numbers have in JavaScript. */
export function parseDecimal(text: string): Decimal | undefined {
  const [, sign, integer = '', fraction = '', exponent = '0'] =
    /^\s*([+-]?)(\d*)\.?(\d*)(?:e([+-]?\d{1,3}))?\s*$/i.exec(text) ?? [];
  if (!integer && !fraction) return undefined;

  const point = integer.length + Number(exponent);
  const digits = (integer + fraction).padEnd(point, '0');
  const leading = '0'.repeat(Math.max(-point, 0));
  return {
    negative: sign === '-',
    integer: digits.slice(0, Math.max(point, 0)) || '0',
    fraction: leading + digits.slice(Math.max(point, 0)),
  };
}

/** Half a unit goes away from zero; "floor" always goes to the lower number. */
export type RoundingMode = 'halfExpand' | 'floor';

/** The same number with exactly so many fraction digits. What is rounded to zero has no sign. */
export function roundDecimal(
  { negative, integer, fraction }: Decimal,
  places: number,
  mode: RoundingMode = 'halfExpand',
): Decimal {
  const rest = fraction.slice(places);
  const away = mode === 'floor' ? negative && /[1-9]/.test(rest) : rest >= '5';
  const kept = BigInt(integer + fraction.slice(0, places).padEnd(places, '0')) + (away ? 1n : 0n);
  const digits = String(kept).padStart(places + 1, '0');
  return {
    negative: negative && kept !== 0n,
    integer: digits.slice(0, digits.length - places),
    fraction: digits.slice(digits.length - places),
  };
}

export const decimalText = ({ negative, integer, fraction }: Decimal) =>
  `${negative ? '-' : ''}${integer}.${fraction}`;
