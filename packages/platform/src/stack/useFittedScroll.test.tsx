import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, StyleSheet } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { reduceMotion } from '../accessibility/simulatedAccessibility';
import { keyboardHeight } from '../keyboard/simulatedKeyboard';
import { platformVersion } from '../phone/simulatedPhone';
import { resetSettings } from '../simulator/setting';
import { windowSize } from '../window/simulatedWindow';
import { useFittedScroll } from './useFittedScroll';

afterEach(resetSettings);

const Address = ({ marginBelow }: { marginBelow: number }) => (
  <ScrollView testID="address" {...useFittedScroll(marginBelow)} />
);
const show = (bottom: number, marginBelow: number) =>
  render(
    <SafeAreaInsetsContext value={{ top: 24, bottom, left: 0, right: 0 }}>
      <Address marginBelow={marginBelow} />
    </SafeAreaInsetsContext>,
  );
const layOut = (height: number) =>
  fireEvent(screen.getByTestId('address'), 'layout', { nativeEvent: { layout: { height } } });
const style = () => StyleSheet.flatten(screen.getByTestId('address').props.style);

test('the content of a fitted sheet fits between the status bar and the keyboard', async () => {
  windowSize.set({ width: 360, height: 640 });
  await show(16, 20);
  expect(style()).toMatchObject({ maxHeight: 640 - 24 - 20 });
  await layOut(640 - 24 - 20);
  await act(async () => keyboardHeight.set(300));
  expect(style()).toEqual({ maxHeight: 640 - 24 - 20 - 300 });
});

test.each([
  ['before Android 11', () => platformVersion.set(29)],
  ['without motion', () => reduceMotion.set(true)],
])('%s a sheet keeps its height, and its content ends above the keyboard', async (_, prepare) => {
  prepare();
  windowSize.set({ width: 360, height: 640 });
  await show(48, 48);
  await layOut(376);
  await act(async () => keyboardHeight.set(280));
  expect(style()).toMatchObject({ maxHeight: 640 - 48 - 280, marginBottom: 64 });
  await layOut(640 - 48 - 280);
  expect(style()).toMatchObject({ maxHeight: 640 - 48 - 280, marginBottom: 64 });

  // A sheet that fits above the keyboard may still grow, for example by an error below a field.
  await act(async () => keyboardHeight.set(0));
  await layOut(200);
  await act(async () => keyboardHeight.set(280));
  expect(style()).toMatchObject({ maxHeight: 640 - 24 - 48 - 280 });
  expect(style()).not.toHaveProperty('marginBottom');
});
