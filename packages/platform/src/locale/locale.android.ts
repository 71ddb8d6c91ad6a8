import { getCalendars, getLocales } from 'expo-localization';
import { AppState } from 'react-native';
import type { DeviceValue } from '../deviceValue';
import type * as locale from './locale';

/** The user changes these in the system's settings, so they are read again on return to the app. */
function setting<T>(read: () => T): DeviceValue<T> {
  let last = read();
  const get = () => {
    const value = read();
    if (JSON.stringify(value) !== JSON.stringify(last)) last = value;
    return last;
  };
  return {
    get,
    subscribe(listener) {
      let known = get();
      const subscription = AppState.addEventListener('change', () => {
        if (get() === known) return;
        known = get();
        listener(known);
      });
      return () => subscription.remove();
    },
  };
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
