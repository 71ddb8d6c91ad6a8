import { fireEvent, render, screen } from '@testing-library/react-native';
import { KitTestRoot } from '../testRoot';
import { RadioButton } from './RadioButton';

test.each([false, true])(
  'a press selects, even if the option is already selected (%j)',
  (checked) => {
    const onChange = jest.fn();
    render(<RadioButton label="Weekly" checked={checked} onChange={onChange} />, {
      wrapper: KitTestRoot,
    });
    fireEvent.press(screen.getByRole('radio'));
    expect(onChange.mock.calls).toEqual([[true]]);
  },
);
