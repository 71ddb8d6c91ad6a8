import type { EventEmitter } from 'node:events';
import { KeyboardEvents } from 'react-native-keyboard-controller';
import type { TextInputInstance } from '../textInputInstance';
import { keyboard } from './keyboard.android';

const mockAsk = jest.fn();
jest.mock('react-native', () => ({
  codegenNativeCommands: () => ({ focus: (field: unknown) => mockAsk(field) }),
}));
jest.mock('react-native-keyboard-controller', () => ({
  KeyboardEvents: new (jest.requireActual('node:events'))(),
}));
const phone = KeyboardEvents as unknown as EventEmitter;

test('Android is asked until the keyboard opens, and not again once the user has closed it', () => {
  jest.useFakeTimers();
  const field = { isFocused: () => true } as TextInputInstance;
  // The keyboard of the page before is still closing.
  phone.emit('keyboardWillShow', { height: 300 });
  keyboard.open(field);
  phone.emit('keyboardWillHide');
  jest.advanceTimersByTime(250);
  expect(mockAsk.mock.calls).toEqual([[field], [field], [field]]);

  // A busy phone reports the opening and the user's Back together.
  phone.emit('keyboardWillShow', { height: 300 });
  phone.emit('keyboardWillHide');
  jest.advanceTimersByTime(10_000);
  expect(mockAsk).toHaveBeenCalledTimes(3);

  // A press on the field brings it back. A floating keyboard has no height.
  keyboard.open(field);
  expect(mockAsk).toHaveBeenCalledTimes(4);
  phone.emit('keyboardWillShow', { height: 0 });
  jest.advanceTimersByTime(10_000);
  expect(mockAsk).toHaveBeenCalledTimes(4);

  // With a hardware keyboard none opens, and the tries end.
  keyboard.open(field);
  jest.runAllTimers();
  jest.useRealTimers();
});
