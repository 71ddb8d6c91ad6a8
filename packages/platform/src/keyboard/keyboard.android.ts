import { Keyboard as NativeKeyboard } from 'react-native';
import { KeyboardEvents } from 'react-native-keyboard-controller';
import { createEvent } from '../event';
import type { Keyboard } from './keyboard';

// React Native's own events leave out the navigation bar, although the app also draws behind that.
let height = 0;
const changed = createEvent<number>();
function change(next: number) {
  if (next === height) return;
  height = next;
  changed.emit(height);
}
KeyboardEvents.addListener('keyboardWillShow', (keyboard) => change(keyboard.height));
KeyboardEvents.addListener('keyboardDidShow', (keyboard) => change(keyboard.height));
KeyboardEvents.addListener('keyboardWillHide', () => change(0));
KeyboardEvents.addListener('keyboardDidHide', () => change(0));

export const keyboard: Keyboard = {
  height: { get: () => height, subscribe: changed.subscribe },
  dismiss: () => NativeKeyboard.dismiss(),
};
