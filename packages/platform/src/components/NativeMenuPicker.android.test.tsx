import type { MenuComponentProps } from '@react-native-menu/menu';
import { act, render } from '@testing-library/react-native';
import { acceptsPress } from '../debounce/debouncePresses';
import { settlingTime } from '../debounce/settlingTime.web';
import { NativeMenuPicker } from './NativeMenuPicker.android';

let native: MenuComponentProps;
jest.mock('@react-native-menu/menu', () => ({
  MenuView: (props: MenuComponentProps) => {
    native = props;
    return null;
  },
}));

test('the second tap on an item presses nothing below the menu', async () => {
  settlingTime.set(400);
  jest.useFakeTimers();
  const onActionPress = jest.fn();
  await render(
    <NativeMenuPicker items={[{ value: 'week', label: 'Week' }]} onActionPress={onActionPress}>
      {null}
    </NativeMenuPicker>,
  );
  await act(async () => native.onOpenMenu?.());
  jest.advanceTimersByTime(400);
  expect(acceptsPress()).toBe(true);

  await act(async () => {
    native.onPressAction?.({ nativeEvent: { event: 'week' } });
    native.onCloseMenu?.();
  });
  expect(onActionPress).toHaveBeenCalledWith({ nativeEvent: { value: 'week' } });
  expect(acceptsPress()).toBe(false);
  jest.advanceTimersByTime(400);
  expect(acceptsPress()).toBe(true);
});
