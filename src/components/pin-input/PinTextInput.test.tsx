import { KitTestRoot } from '@ledgora/design-kit/testing';
import { render, screen } from '@testing-library/react-native';
import { PinTextInput } from './PinTextInput';

// The usual stand-in passes all props on, while React Native lets some of them override others.
jest.mock('react-native/Libraries/Components/TextInput/TextInput', () =>
  jest.requireActual('react-native/Libraries/Components/TextInput/TextInput'),
);

test('a PIN doesn’t open the system’s keyboard over the keypad that types it', () => {
  render(<PinTextInput title="Choose a PIN" />, { wrapper: KitTestRoot });
  for (const cell of screen.getAllByLabelText(/Digit \d of 4$/))
    expect(cell).toHaveProp('showSoftInputOnFocus', false);
});
