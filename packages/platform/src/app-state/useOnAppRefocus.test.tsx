import { alert, deviceSimulator, inOwnWindow, useOnAppRefocus } from '@ledgora/platform';
import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { MenuView } from '@react-native-menu/menu';
import { act, render, renderHook, screen } from '@testing-library/react-native';
import { Alert as NativeAlert, Text } from 'react-native';
import * as Keychain from 'react-native-keychain';
import { alert as androidAlert } from '../alert/alert.android';
import { monotonicClock } from '../clock/monotonicClock';
import { NativeMenuPicker } from '../components/NativeMenuPicker.android';
import { dateDialog } from '../date-dialog/dateDialog.android';
import { secureStore } from '../secure-store/secureStore.android';

jest.mock('@react-native-menu/menu', () => ({ MenuView: () => null }));
jest.mock('@react-native-community/datetimepicker', () => ({
  DateTimePickerAndroid: { open: jest.fn() },
}));
jest.mock('react-native-keychain', () => ({
  ACCESSIBLE: {},
  ACCESS_CONTROL: { BIOMETRY_ANY: 'any' },
  getGenericPassword: jest.fn(),
}));

let now = 0;
let returns = 0;
beforeEach(async () => {
  jest.spyOn(monotonicClock, 'now').mockImplementation(() => now);
  pass(10);
  returns = 0;
  await renderHook(() => useOnAppRefocus(() => void (returns += 1)));
});
afterEach(() => deviceSimulator.reset());

const pass = (seconds: number) => {
  now += seconds * 1000;
};
const leave = () => deviceSimulator.appState.set('background');
const comeBack = () => deviceSimulator.appState.set('active');

test('the user returns from another app or the notification shade', () => {
  leave();
  comeBack();
  expect(returns).toBe(1);
  pass(5);
  deviceSimulator.focus.emit();
  expect(returns).toBe(2);
});

test("closing a dialog isn't a return, unless the user left the app while it was open", () => {
  alert('Leave?', undefined, [{ text: 'Stay' }]);
  pass(5);
  deviceSimulator.alerts.press('Stay');
  expect(returns).toBe(0);

  alert('Leave?', undefined, [{ text: 'Stay' }]);
  leave();
  comeBack();
  expect(returns).toBe(1);
  pass(5);
  deviceSimulator.alerts.press('Stay');
  expect(returns).toBe(1);
});

test("closing the sign-in browser isn't a return, however slow the phone", async () => {
  await inOwnWindow(async () => leave(), 'activity');
  pass(5);
  comeBack();
  expect(returns).toBe(0);
  leave();
  comeBack();
  expect(returns).toBe(1);
});

test('closing a sign-in browser that was left overnight is a return', async () => {
  await inOwnWindow(async () => leave(), 'activity');
  jest.spyOn(Date, 'now').mockReturnValueOnce(Date.now() + 8 * 60 * 60 * 1000);
  comeBack();
  expect(returns).toBe(1);
});

/** Each opens a window of the system, and returns what the system calls when that closes. */
test.each<[string, () => Promise<() => void>]>([
  [
    'an alert',
    async () => {
      const native = jest.spyOn(NativeAlert, 'alert').mockImplementation(() => {});
      androidAlert('Leave?');
      return () => native.mock.lastCall?.[2]?.[0]?.onPress?.();
    },
  ],
  [
    'an alert that another one replaces',
    async () => {
      const native = jest.spyOn(NativeAlert, 'alert').mockImplementation(() => {});
      androidAlert('Leave?');
      return () => native.mock.lastCall?.[3]?.onDismiss?.();
    },
  ],
  [
    'a date dialog',
    async () => {
      void dateDialog.open({} as never);
      const [options] = jest.mocked(DateTimePickerAndroid.open).mock.lastCall ?? [];
      return () => options?.onDismiss?.();
    },
  ],
  [
    'a menu',
    async () => {
      await render(
        <NativeMenuPicker items={[]}>
          <Text>More</Text>
        </NativeMenuPicker>,
      );
      const menu = () => screen.UNSAFE_getByType(MenuView).props;
      await act(() => menu().onOpenMenu());
      return () => menu().onCloseMenu();
    },
  ],
  [
    'the fingerprint prompt',
    async () => {
      let answer = (_: false) => {};
      jest.mocked(Keychain.getGenericPassword).mockReturnValue(
        new Promise((resolve) => {
          answer = resolve;
        }),
      );
      void secureStore.read('accounts', { accessControl: 'anyBiometry' });
      return () => answer(false);
    },
  ],
])("on a phone, closing %s isn't a return either", async (_what, open) => {
  const close = await open();
  pass(5);
  deviceSimulator.focus.emit();
  expect(returns).toBe(0);
  await act(async () => close());
  deviceSimulator.focus.emit();
  expect(returns).toBe(0);
  pass(5);
  deviceSimulator.focus.emit();
  expect(returns).toBe(1);
});
