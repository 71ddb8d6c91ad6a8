import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, StyleSheet } from 'react-native';
import { getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { keyboardHeight } from '../keyboard/simulatedKeyboard';
import { platformVersion } from '../phone/simulatedPhone';
import { resetSettings } from '../simulator/setting';
import { windowSize } from '../window/simulatedWindow';
import { SheetScroller } from './SheetScroller.android';

afterEach(resetSettings);

const gesture = () => getByGestureTestId('sheet-scroller');
/** The library updates the gesture a moment after the render. */
async function isContentHeld() {
  await act(() => new Promise((resolve) => setImmediate(resolve)));
  return gesture().config.enabled;
}
const scrollTo = (y: number) =>
  fireEvent.scroll(screen.getByTestId('accounts'), { nativeEvent: { contentOffset: { x: 0, y } } });

test('while the content is scrolled down, dragging scrolls it, until the finger is lifted', async () => {
  const onScroll = jest.fn();
  await render(
    <SheetScroller>
      <ScrollView testID="accounts" onScroll={onScroll} />
    </SheetScroller>,
  );
  expect(await isContentHeld()).toBe(false);
  await scrollTo(40);
  expect(await isContentHeld()).toBe(true);
  await scrollTo(0);
  expect(await isContentHeld()).toBe(false);
  expect(onScroll).toHaveBeenCalledTimes(2);

  await scrollTo(40);
  await act(async () => gesture().handlers.onStart?.({} as never));
  await scrollTo(0);
  expect(await isContentHeld()).toBe(true);
  await act(async () => gesture().handlers.onFinalize?.({} as never, true));
  expect(await isContentHeld()).toBe(false);
});

test('the content of a fitted sheet fits between the status bar and the keyboard', async () => {
  windowSize.set({ width: 360, height: 640 });
  await render(
    <SafeAreaInsetsContext value={{ top: 24, bottom: 16, left: 0, right: 0 }}>
      <SheetScroller marginBelow={20}>
        <ScrollView testID="address" style={{ padding: 8 }} />
      </SheetScroller>
    </SafeAreaInsetsContext>,
  );
  const style = () => StyleSheet.flatten(screen.getByTestId('address').props.style);
  expect(style()).toMatchObject({ padding: 8, maxHeight: 640 - 24 - 20 });
  await act(async () => keyboardHeight.set(300));
  expect(style()).toMatchObject({ maxHeight: 640 - 24 - 20 - 300 });
});

test('before Android 11 a sheet keeps its height, and its content ends above the keyboard', async () => {
  platformVersion.set(29);
  windowSize.set({ width: 360, height: 640 });
  await render(
    <SafeAreaInsetsContext value={{ top: 24, bottom: 48, left: 0, right: 0 }}>
      <SheetScroller marginBelow={48}>
        <ScrollView testID="address" />
      </SheetScroller>
    </SafeAreaInsetsContext>,
  );
  const layOut = (height: number) =>
    fireEvent(screen.getByTestId('address'), 'layout', { nativeEvent: { layout: { height } } });
  const style = () => StyleSheet.flatten(screen.getByTestId('address').props.style);
  await layOut(376);
  await act(async () => keyboardHeight.set(280));
  expect(style()).toEqual({ maxHeight: 640 - 48 - 280, marginBottom: 64 });
  await layOut(640 - 48 - 280);
  expect(style()).toEqual({ maxHeight: 640 - 48 - 280, marginBottom: 64 });

  // A sheet that fits above the keyboard may still grow, for example by an error below a field.
  await act(async () => keyboardHeight.set(0));
  await layOut(200);
  await act(async () => keyboardHeight.set(280));
  expect(style()).toEqual({ maxHeight: 640 - 24 - 48 - 280 });
});
