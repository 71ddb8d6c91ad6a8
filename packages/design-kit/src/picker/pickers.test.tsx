import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { KitTestRoot } from '../testRoot';
import { ContextMenuPickerCell } from './ContextMenuPickerCell';
import { DatePicker } from './DatePicker';
import { DropdownPicker } from './DropdownPicker';
import { TextFieldPicker } from './TextFieldPicker';

afterEach(() => act(() => deviceSimulator.reset()));

const itemsUpTo = (last: number) =>
  Array.from({ length: last }, (_, i) => ({ value: `${i + 1}`, label: `Item ${i + 1}` }));

describe('a date and a time', () => {
  const start = new Date(2026, 2, 4, 12, 30);
  const day = new Date(2026, 2, 9, 12, 30);
  const dialog = () => deviceSimulator.dateDialogs.shown.get();
  const answer = (date?: Date) =>
    act(async () => {
      if (date) deviceSimulator.dateDialogs.choose(date);
      else deviceSimulator.dateDialogs.cancel();
    });
  const open = (onChange: (date?: Date) => void) => {
    render(<DatePicker title="Due" mode="date-time" value={start} onChange={onChange} />, {
      wrapper: KitTestRoot,
    });
    fireEvent.press(screen.getByRole('button'));
  };

  test('are asked for one after the other', async () => {
    const onChange = jest.fn();
    open(onChange);
    expect(dialog()).toMatchObject({
      mode: 'date',
      value: start,
      positiveButton: { label: 'Next' },
    });
    await answer(day);
    expect(dialog()).toMatchObject({ mode: 'time', value: day, positiveButton: { label: 'Done' } });
    const evening = new Date(2026, 2, 9, 20);
    await answer(evening);
    expect(onChange.mock.calls).toEqual([[evening]]);
  });

  test('stay as they are when the second dialog is cancelled', async () => {
    const onChange = jest.fn();
    open(onChange);
    await answer(day);
    await answer();
    expect(dialog()).toBeNull();
    expect(onChange).not.toHaveBeenCalled();
  });
});

describe('a dropdown', () => {
  const draw = (props: Partial<ComponentProps<typeof DropdownPicker>>) => {
    const onChange = jest.fn();
    render(<DropdownPicker label="Kind" onChange={onChange} {...props} />, {
      wrapper: KitTestRoot,
    });
    return onChange;
  };
  const press = (text: string) => fireEvent.press(screen.getByText(text, hidden));
  const hidden = { includeHiddenElements: true };

  test.each([undefined, []])(
    'opens a menu for up to twelve items, with sections %j',
    (sections) => {
      const onChange = draw({ items: itemsUpTo(12), sections });
      press('Item 1');
      press('Item 12');
      expect(onChange.mock.calls).toEqual([[{ value: '12', label: 'Item 12' }]]);
    },
  );

  test.each([
    ['more items', { items: itemsUpTo(13) }],
    ['sections', { sections: [{ title: 'One', items: itemsUpTo(2) }] }],
  ])('opens no menu for %s', (_, props) => {
    draw(props);
    press('Item 1');
    expect(screen.queryByText('Item 2', hidden)).not.toBeOnTheScreen();
  });

  test('can be cleared, unless it is disabled', () => {
    const props = { items: itemsUpTo(2), selected: '2', showClearButton: true };
    const onChange = draw(props);
    fireEvent.press(screen.getByRole('button', { name: 'Clear' }));
    expect(onChange.mock.calls).toEqual([[{ value: '', label: '' }]]);
    screen.unmount();
    const onChangeOfDisabled = draw({ ...props, disabled: true });
    fireEvent.press(screen.getByRole('button', { name: 'Clear' }));
    press('Item 2');
    expect(screen.queryByText('Item 1', hidden)).not.toBeOnTheScreen();
    expect(onChangeOfDisabled).not.toHaveBeenCalled();
  });
});

test('a cell returns the chosen item of a submenu, and ignores items outside its sections', () => {
  const last = { value: 'last', label: 'On the last day' };
  const monthly = { value: 'monthly', label: 'Every month', submenu: [last] };
  const onSelect = jest.fn();
  render(
    <ContextMenuPickerCell
      label="Repeat"
      items={[{ value: 'once', label: 'Once' }]}
      sections={[{ title: 'Often', items: [monthly] }]}
      onSelect={onSelect}
    />,
    { wrapper: KitTestRoot },
  );
  for (const text of ['Repeat', 'Every month', 'On the last day', 'Repeat', 'Once'])
    fireEvent.press(screen.getByText(text, { includeHiddenElements: true }));
  expect(onSelect.mock.calls).toEqual([[last]]);
});

describe('a text with a unit', () => {
  const units = itemsUpTo(3);
  const draw = (selected?: string) => {
    const onChangeText = jest.fn();
    const onChangeSelection = jest.fn();
    render(
      <TextFieldPicker
        label="Tip"
        items={units}
        selected={selected}
        pickerAccessibilityLabel="Unit"
        {...{ onChangeText, onChangeSelection }}
      />,
      { wrapper: KitTestRoot },
    );
    return { onChangeText, onChangeSelection };
  };

  test("is written with the phone's separator", () => {
    deviceSimulator.numberFormat.set({ decimalSeparator: ',' });
    const { onChangeText } = draw();
    fireEvent.changeText(screen.getByLabelText('Tip'), '1.000.5');
    expect(onChangeText).toHaveBeenCalledWith('1,000,5');
  });

  test.each([
    ['1', 'increment', units[1]],
    ['3', 'increment', units[0]],
    ['1', 'decrement', units[2]],
    [undefined, 'increment', units[0]],
    ['another', 'decrement', units[0]],
  ])(
    'from unit %s a screen reader\'s "%s" leads to the right one',
    (selected, actionName, next) => {
      const { onChangeSelection } = draw(selected);
      fireEvent(screen.getByLabelText('Unit'), 'accessibilityAction', {
        nativeEvent: { actionName },
      });
      expect(onChangeSelection.mock.calls).toEqual([[next]]);
    },
  );
});
