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
  { value = '', keyboardType, selection, onFocus, onSelectionChange }: TextInputProps,
): Pick<TextInputProps, 'selection' | 'onFocus' | 'onSelectionChange'> {
  // Numbers are short, and a digit that is typed at once mustn't get before them.
  const isNumber = !!keyboardType?.endsWith('-pad');
  const [isUsed, setUsed] = useState(process.env.EXPO_OS === 'web' || isNumber || !!selection);
  const isPlaced = useRef(false);

  return {
    selection: isUsed || !value ? selection : START,
    onSelectionChange(event) {
      isPlaced.current = true;
      setUsed(true);
      onSelectionChange?.(event);
    },
    onFocus(event) {
      setUsed(true);
      // Android reports where a press has placed the cursor, but not that it still stands at the start.
      if (!isUsed)
        setTimeout(() => {
          if (!isPlaced.current) input.current?.setSelection(value.length, value.length);
        }, 0);
      onFocus?.(event);
    },
  };
}
