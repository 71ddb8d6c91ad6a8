import { fireEvent, render, screen } from '@testing-library/react-native';
import { FocusedSheetProvider } from '../sheet';
import { KitTestRoot } from '../testRoot';
import { ColorPicker } from './ColorPicker';

test.each([
  ['a colour, as it was typed', 'd0d0ff', '#d0d0ff'],
  ['the first one for anything else', 'd0d', '#0062FE'],
])('the sheet gives %s', (_, typed, reported) => {
  const onChange = jest.fn();
  render(
    <KitTestRoot>
      <FocusedSheetProvider>
        <ColorPicker initialColor="#0062FE" visible onChange={onChange} />
      </FocusedSheetProvider>
    </KitTestRoot>,
  );
  fireEvent.changeText(screen.getByLabelText('Hex color'), typed);
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(onChange.mock.calls).toEqual([[reported]]);
});
