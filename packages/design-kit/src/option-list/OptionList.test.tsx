import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { KitTestRoot } from '../testRoot';
import { OptionList } from './OptionList';

const payments = {
  value: 'payments',
  label: 'Payments',
  options: [
    { value: 'ach', label: 'ACH' },
    { value: 'wire', label: 'Wire' },
  ],
};

test.each([true, false])(
  'the row of a group opens it, and what stands in it can be chosen (several: %j)',
  (allowMultiple) => {
    const onChange = jest.fn();
    function Filter() {
      const [selected, setSelected] = useState<string[]>([]);
      onChange.mockImplementation(setSelected);
      return <OptionList {...{ selected, onChange, allowMultiple }} options={[payments]} />;
    }
    render(<Filter />, { wrapper: KitTestRoot });
    fireEvent.press(screen.getByText('Payments'));
    expect(onChange).not.toHaveBeenCalled();
    fireEvent.press(screen.getByText('Wire'));
    expect(onChange.mock.calls).toEqual([[['wire']]]);

    const wholeGroup = screen.queryByRole('checkbox', { name: 'Select all in Payments' });
    expect(!!wholeGroup).toBe(allowMultiple);
    if (wholeGroup) fireEvent.press(wholeGroup);
    expect(onChange.mock.lastCall).toEqual([allowMultiple ? ['ach', 'wire'] : ['wire']]);
  },
);
