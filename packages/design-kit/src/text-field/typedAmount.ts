/**
 * The decimal text, with a point, of what somebody has typed so far; null when it is no amount. Both a
 * point and a comma count as the separator, because keyboards rarely offer the right one alone.
 */
export function typedAmount(text: string, decimalPlaces: number): string | null {
  const [, whole = '', separator = '', fraction = ''] = /^(\d*)([.,]?)(\d*)$/.exec(text) ?? [];
  if (whole + separator + fraction !== text) return null;
  if (fraction.length > decimalPlaces || (separator && decimalPlaces === 0)) return null;
  return `${whole}${separator && '.'}${fraction}`;
}
