import { codegenNativeCommands, Keyboard as NativeKeyboard } from 'react-native';
import { KeyboardEvents } from 'react-native-keyboard-controller';
import { createEvent } from '../event';
import type { TextInputInstance } from '../textInputInstance';
import type { Keyboard } from './keyboard';

// React Native's own events leave out the navigation bar, although the app also draws behind that.
let height = 0;
const changed = createEvent<number>();
function change(next: number) {
  if (next === height) return;
  height = next;
  changed.emit(height);
}
KeyboardEvents.addListener('keyboardWillShow', (keyboard) => {
  clearTimeout(nextTry);
  change(keyboard.height);
});
KeyboardEvents.addListener('keyboardDidShow', (keyboard) => change(keyboard.height));
KeyboardEvents.addListener('keyboardWillHide', () => change(0));
KeyboardEvents.addListener('keyboardDidHide', () => change(0));

const native = codegenNativeCommands<{ focus(field: TextInputInstance): void }>({
  supportedCommands: ['focus'],
});
const RETRY_MS = 100;
let nextTry: ReturnType<typeof setTimeout> | undefined;

/**
 * Android forgets the request if the field isn't drawn or enabled yet, or if another window is still in front. React
 * Native sends none if the field has kept the focus since the user closed the keyboard. With a hardware keyboard none
 * opens, so the tries are few. Once a keyboard has shown, also a floating one without a height, only the user decides.
 */
function open(field: TextInputInstance, triesLeft = 10) {
  clearTimeout(nextTry);
  if (!field.isFocused()) return;
  native.focus(field);
  // Looked at only now: before, a former field's keyboard may still have been closing.
  nextTry = setTimeout(() => {
    if (height === 0 && triesLeft > 1) open(field, triesLeft - 1);
  }, RETRY_MS);
}

export const keyboard: Keyboard = {
  height: { get: () => height, subscribe: changed.subscribe },
  open: (field) => open(field),
  dismiss: () => NativeKeyboard.dismiss(),
};
