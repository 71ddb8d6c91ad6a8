import { fireEvent, render, screen } from '@testing-library/react-native';
import { KitTestRoot } from '../testRoot';
import { ActionsFocusedSheetContent } from './ActionsFocusedSheetContent';

test('the parent decides when a pressed action runs, and a disabled one never does', () => {
  const pay = jest.fn();
  const cancel = jest.fn();
  const later: (() => void)[] = [];
  render(
    <ActionsFocusedSheetContent
      sections={[
        { title: 'Payment', items: [{ title: 'Pay again', onPress: pay }] },
        { items: [{ title: 'Cancel it', disabled: true, type: 'destructive', onPress: cancel }] },
      ]}
      onActionPressed={(act) => later.push(act)}
    />,
    { wrapper: KitTestRoot },
  );
  for (const name of ['Pay again', 'Cancel it'])
    fireEvent.press(screen.getByRole('button', { name }));
  expect(pay).not.toHaveBeenCalled();
  for (const act of later) act();
  expect(pay).toHaveBeenCalledTimes(1);
  expect(cancel).not.toHaveBeenCalled();
});
