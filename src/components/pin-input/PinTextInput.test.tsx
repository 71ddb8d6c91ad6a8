import { KitTestRoot } from '@ledgora/design-kit/testing';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { PinTextInput, type PinTextInputHandle } from './PinTextInput';

// The usual stand-in passes all props on, while React Native lets some of them override others.
jest.mock('react-native/Libraries/Components/TextInput/TextInput', () =>
  jest.requireActual('react-native/Libraries/Components/TextInput/TextInput'),
);

test('a PIN doesn’t open the system’s keyboard over the keypad that types it', () => {
  render(<PinTextInput title="Choose a PIN" />, { wrapper: KitTestRoot });
  for (const cell of screen.getAllByLabelText(/Digit \d of 4$/))
    expect(cell).toHaveProp('showSoftInputOnFocus', false);
});

test('a busy phone that reports the focus late loses no digit', () => {
  const keypad = createRef<PinTextInputHandle>();
  const onChange = jest.fn();
  render(<PinTextInput ref={keypad} title="Choose a PIN" onChange={onChange} />, {
    wrapper: KitTestRoot,
  });
  const cells = screen.getAllByLabelText(/Digit \d of 4$/);
  const type = (digits: string) =>
    act(() => {
      for (const digit of digits) keypad.current?.handleInput(digit);
    });
  type('12');
  for (const cell of cells.slice(0, 2)) fireEvent(cell, 'focus', { nativeEvent: {} });
  type('34');
  expect(onChange).toHaveBeenLastCalledWith('1234');

  // The user corrects a digit.
  for (const cell of cells.slice(2)) fireEvent(cell, 'focus', { nativeEvent: {} });
  fireEvent(cells[1] ?? screen.root, 'focus', { nativeEvent: {} });
  type('0');
  expect(onChange).toHaveBeenLastCalledWith('1034');
});
