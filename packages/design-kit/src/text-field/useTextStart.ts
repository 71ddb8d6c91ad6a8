import type { TextInputInstance } from '@ledgora/platform';
import { type RefObject, useRef, useState } from 'react';
import type { TextInputProps } from 'react-native';

const START = { start: 0, end: 0 };

/**
 * Shows the beginning of a long text. Android scrolls each field to its cursor, which stands behind the text, so it is
 * placed before the text until the field is first used.
 */
export function useTextStart(
  input: RefObject<TextInputInstance | null>,
  {
    value = '',
    editable = true,
    keyboardType,
    selection,
    onFocus,
    onPress,
    onSelectionChange,
  }: TextInputProps,
) {
  // Numbers are short, and a digit that is typed at once mustn't get before them.
  const isNumber = !!keyboardType?.endsWith('-pad');
  const [isUsed, setUsed] = useState(process.env.EXPO_OS === 'web' || isNumber || !!selection);
  const isPlaced = useRef(false);
  function placeAtEnd() {
    if (!isUsed && !isPlaced.current && value)
      input.current?.setSelection(value.length, value.length);
    isPlaced.current = true;
  }

  return {
    /** Call it before the app focuses the field: the keyboard may be open, and the next letter belongs behind the text. */
    prepareFocus: placeAtEnd,
    inputProps: {
      selection: isUsed || !value ? selection : START,
      onSelectionChange(event) {
        isPlaced.current = true;
        setUsed(true);
        onSelectionChange?.(event);
      },
      onPress(event) {
        // Android has placed the cursor. If that is before the first letter, it reports no change.
        isPlaced.current ||= editable;
        onPress?.(event);
      },
      onFocus(event) {
        setUsed(true);
        // Without a press if the user has a keyboard with a Tab key.
        setTimeout(placeAtEnd, 0);
        onFocus?.(event);
      },
    } satisfies TextInputProps,
  };
}
