/** The cells of a code and which of them has the focus. */
export interface PinState {
  digits: readonly string[];
  focused?: number;
}

const setDigit = (digits: readonly string[], index: number, digit: string) =>
  digits.map((known, i) => (i === index ? digit : known));

/** Takes the last digit of the text, and moves the focus to the next cell. */
export function typeAt({ digits, focused }: PinState, index: number, text: string): PinState {
  const digit = text.replace(/\D/g, '').at(-1) ?? '';
  const next = index < digits.length - 1 ? index + 1 : undefined;
  return { digits: setDigit(digits, index, digit), focused: digit ? next : focused };
}

/** In an empty cell, deletes the digit before it. */
export function deleteAt({ digits, focused }: PinState, index: number): PinState {
  if (digits[index]) return { digits: setDigit(digits, index, ''), focused };
  if (index === 0) return { digits, focused };
  return { digits: setDigit(digits, index - 1, ''), focused: index - 1 };
}

/** Types a key of the keypad. Changes nothing if no cell has the focus. */
export function typeKey(state: PinState, character: string): PinState {
  const index = state.focused ?? state.digits.indexOf('');
  return index === -1 ? state : typeAt({ ...state, focused: index }, index, character);
}

export function deleteKey(state: PinState): PinState {
  const index = state.focused ?? state.digits.findLastIndex(Boolean);
  return index === -1 ? state : deleteAt({ ...state, focused: index }, index);
}
