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
  { value = '', keyboardType, selection, onFocus, onPress, onSelectionChange }: TextInputProps,
) {
  // Numbers are short, and a digit that is typed at once mustn't get before them.
  const isNumber = !!keyboardType?.endsWith('-pad');
  const [isUsed, setUsed] = useState(process.env.EXPO_OS === 'web' || isNumber || !!selection);
  const isPressed = useRef(false);
  const isPlaced = useRef(false);
  function placeAtEnd() {
    if (!isUsed && !isPlaced.current && value)
      input.current?.setSelection(value.length, value.length);
    isPlaced.current = true;
  }

  return {
    /** Call it before the field takes the focus: the keyboard may be open, and the next letter belongs behind the text. */
    prepareFocus() {
      // Android places the cursor where the text is pressed.
      if (!isPressed.current) placeAtEnd();
      isPressed.current = false;
    },
    inputProps: {
      selection: isUsed || !value ? selection : START,
      onSelectionChange(event) {
        isPlaced.current = true;
        setUsed(true);
        onSelectionChange?.(event);
      },
      onPress(event) {
        isPressed.current = true;
        onPress?.(event);
      },
      onFocus(event) {
        setUsed(true);
        // A press beside the text places no cursor. Android doesn't report that it still stands at the start.
        setTimeout(placeAtEnd, 0);
        onFocus?.(event);
      },
    } satisfies TextInputProps,
  };
}
