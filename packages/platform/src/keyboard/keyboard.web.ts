import type { Keyboard } from './keyboard';
import { keyboardHeight } from './simulatedKeyboard';

export const keyboard: Keyboard = {
  // The page asks a browser's own keyboard to make the page smaller instead of covering it.
  height: keyboardHeight,
  open() {},
  dismiss() {
    const focused = globalThis.document?.activeElement as HTMLElement | null | undefined;
    // A button that was pressed by Enter keeps the focus.
    if (focused?.matches('input, textarea, [contenteditable]')) {
      focused.blur();
      // The sheet still needs the keys, and the focus has to return to it when a window over it
      // closes.
      focused.closest<HTMLElement>('[role="dialog"]')?.focus({ preventScroll: true });
    }
    keyboardHeight.set(0);
  },
};
