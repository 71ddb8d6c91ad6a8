import { locales, timeZone } from '@ledgora/platform';

export const deviceTimeZone = () => timeZone.get();
export const deviceLocale = () => locales.get()[0] ?? 'en';
