import { getCalendars, getLocales } from 'expo-localization';
import { AppState } from 'react-native';
import type { DeviceValue } from '../deviceValue';
import { createEvent } from '../event';
import type * as locale from './locale';

/**
 * The phone takes up to milliseconds to answer, too long for each digit that is typed. Users change these in the system's
 * settings, so they are read again on return to the app.
 */
function setting<T>(read: () => T): DeviceValue<T> {
  let value = read();
  const changed = createEvent<T>();
  AppState.addEventListener('change', () => {
    const next = read();
    if (JSON.stringify(next) === JSON.stringify(value)) return;
    value = next;
    changed.emit(value);
  });
  return { get: () => value, subscribe: changed.subscribe };
}

export const locales: typeof locale.locales = setting(() =>
  getLocales().map(({ languageTag }) => languageTag),
);

export const numberFormat: typeof locale.numberFormat = setting(() => {
  const [{ decimalSeparator, digitGroupingSeparator }] = getLocales();
  return {
    decimalSeparator: decimalSeparator ?? undefined,
    groupingSeparator: digitGroupingSeparator ?? undefined,
  };
});

export const timeZone: typeof locale.timeZone = setting(() => getCalendars()[0].timeZone ?? 'UTC');
