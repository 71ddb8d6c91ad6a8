import { getLocales } from 'expo-localization';
import { AppState } from 'react-native';
import { numberFormat } from './locale.android';

jest.mock('expo-localization', () => ({
  getLocales: jest.fn(() => [{ decimalSeparator: '.', digitGroupingSeparator: ',' }]),
  getCalendars: () => [{ timeZone: 'America/New_York' }],
}));
jest.mock('react-native', () => ({ AppState: { addEventListener: jest.fn() } }));

test('the phone is asked for its separators only when the user returns to the app', () => {
  const ask = jest.mocked(getLocales);
  const onChange = jest.fn();
  numberFormat.subscribe(onChange);
  ask.mockClear();
  for (const _digit of '1250') expect(numberFormat.get().decimalSeparator).toBe('.');
  expect(ask).not.toHaveBeenCalled();

  ask.mockReturnValue([{ decimalSeparator: ',', digitGroupingSeparator: '.' }] as never);
  for (const [, returnToApp] of jest.mocked(AppState.addEventListener).mock.calls)
    returnToApp('active');
  expect(numberFormat.get().decimalSeparator).toBe(',');
  expect(onChange).toHaveBeenCalledTimes(1);
});
