import { timeZone as simulatedTimeZone } from '../clock/simulatedClock';
import { browserEvent, browserValue } from '../simulator/browserValue';
import type * as locale from './locale';
import { numberFormat as simulatedFormat, locales as simulatedLocales } from './simulatedLocale';

const english = ['en-US'];

/** Linux without a language calls it "C", which `Intl` refuses. */
function browserLanguages(): readonly string[] {
  const languages = globalThis.navigator?.languages?.filter((tag) => tag !== 'C');
  return languages?.length ? languages : english;
}

export const locales: typeof locale.locales = browserValue(
  () => simulatedLocales.get() ?? browserLanguages(),
  simulatedLocales.subscribe,
  browserEvent(globalThis.window, 'languagechange'),
);

export const numberFormat: typeof locale.numberFormat = browserValue(
  () => simulatedFormat.get() ?? separatorsOf(locales.get()),
  simulatedFormat.subscribe,
  locales.subscribe,
);

/** Read only once, since browsers are slow to tell it and the app asks at every render. */
let browserTimeZone: string | undefined;

export const timeZone: typeof locale.timeZone = browserValue(() => {
  const simulated = simulatedTimeZone.get();
  if (simulated) return simulated;
  browserTimeZone ??= new Intl.DateTimeFormat().resolvedOptions().timeZone;
  return browserTimeZone;
}, simulatedTimeZone.subscribe);

function separatorsOf(tags: readonly string[]): locale.NumberFormat {
  const parts = new Intl.NumberFormat([...tags]).formatToParts(1234567.8);
  const find = (type: string) => parts.find((part) => part.type === type)?.value;
  return { decimalSeparator: find('decimal'), groupingSeparator: find('group') };
}
