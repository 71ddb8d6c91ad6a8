import type { NumberFormat } from '@ledgora/platform';

export interface TypedAmount {
  /** The amount as decimal text, with a point. */
  amount: string;
  /**
   * The decimal sign is the one that groups digits, as in "1,23": a third digit makes it "1,234".
   */
  isGrouped: boolean;
}

const normalizeSpaces = (text: string) => text.replace(/\s/g, ' ');

/**
 * Reads what the user has typed or pasted so far; null if it isn't an amount. Both a point and a
 * comma count as the decimal sign, because keyboards rarely offer the right one. `wasGrouped` means
 * that the decimal sign in the text was typed to group digits.
 */
export function typedAmount(
  text: string,
  decimalPlaces: number,
  { decimalSeparator = '.', groupingSeparator = '' }: NumberFormat,
  wasGrouped = false,
): TypedAmount | null {
  const grouping = normalizeSpaces(groupingSeparator);
  const typed = withoutGroups(normalizeSpaces(text), grouping);
  const [, whole = '', sign = '', fraction = ''] = /^(\d*)(\D?)(\d*)$/.exec(typed) ?? [];
  if (whole + sign + fraction !== typed) return null;
  if (!['', '.', ',', decimalSeparator].includes(sign)) return null;

  const isGrouped = !!sign && (sign === grouping || (sign === decimalSeparator && wasGrouped));
  if (sign && decimalPlaces === 0) return null;
  if (fraction.length <= decimalPlaces)
    return { amount: `${whole}${sign && '.'}${fraction}`, isGrouped };
  return isGrouped && fraction.length === 3 ? { amount: whole + fraction, isGrouped: false } : null;
}

/** Turns "1,234,567.8" into "1234567.8". Digits that aren't in groups of three stay as they are. */
function withoutGroups(text: string, grouping: string) {
  const [first = '', ...groups] = grouping ? text.split(grouping) : [text];
  const isWhole = (group: string, index: number) =>
    (index === groups.length - 1 ? /^\d{3}(\D|$)/ : /^\d{2,3}$/).test(group);
  return /^\d{1,3}$/.test(first) && groups.every(isWhole) ? first + groups.join('') : text;
}
