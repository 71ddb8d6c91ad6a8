import { type DeviceValue, locales, timeZone } from '@ledgora/platform';

/** Asking the phone takes longer than writing a date: the answer is kept until the phone says that it changed. */
function remembered<T>({ get, subscribe }: DeviceValue<T>): () => T {
  let known: { value: T } | undefined;
  return () => {
    if (!known) {
      subscribe((value) => {
        known = { value };
      });
      known = { value: get() };
    }
    return known.value;
  };
}

export const deviceTimeZone = remembered(timeZone);
const deviceLocales = remembered(locales);
export const deviceLocale = () => deviceLocales()[0] ?? 'en';
