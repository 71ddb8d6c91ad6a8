import type { Keyboard } from './keyboard';
import { keyboardHeight } from './simulatedKeyboard';

export const keyboard: Keyboard = {
  // The page asks a browser's own keyboard to make the page smaller instead of covering it.
  height: keyboardHeight,
  dismiss() {
    (globalThis.document?.activeElement as HTMLElement | null | undefined)?.blur();
    keyboardHeight.set(0);
  },
};
