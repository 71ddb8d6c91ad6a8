/*
 * Checks what the colour sheet reports and when. Each case changes the selection, finds that
 * nothing was reported yet, then closes the sheet and expects exactly one call.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { FocusedSheetProvider } from '../sheet';
import { KitTestRoot } from '../testRoot';
import { ColorPicker } from './ColorPicker';

/**
 * The field adds the "#" itself, so typing d0d0ff is reported as #d0d0ff.
 */
const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Hex color'), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test.each([
  ['a valid colour as it was typed', () => type('d0d0ff'), '#d0d0ff'],
  ['the initial colour if the typed one is invalid', () => type('d0d'), '#0062FE'],
  ['no colour after "Clear"', () => press('Clear'), null],
])('the sheet returns %s', (_, choose, reported) => {
  const onChange = jest.fn();
  render(
    <KitTestRoot>
      <FocusedSheetProvider>
        <ColorPicker initialColor="#0062FE" visible onChange={onChange} />
      </FocusedSheetProvider>
    </KitTestRoot>,
  );
  choose();
  expect(onChange).not.toHaveBeenCalled();
  press('Close');
  expect(onChange.mock.calls).toEqual([[reported]]);
});
