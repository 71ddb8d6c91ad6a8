import { getPossibleLocales, I18nContext, I18nManager } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import {
  locales,
  timeZone,
  useDeviceValue,
  useOnAppRefocus,
  useOnNetworkBack,
} from '@ledgora/platform';
import { type PropsWithChildren, useEffect, useMemo, useState } from 'react';
import { type LanguageTables, languages } from '../strings/languages.generated';

type Part = 'first' | 'more';

interface Language {
  locale: string;
  /** The texts of the first screens; none if they could not be loaded. */
  tables?: LanguageTables;
}

/** Everything inside it speaks the phone's first language, and follows when that changes. */
export function I18nContextProvider({ children }: PropsWithChildren) {
  const [deviceLanguage] = useDeviceValue(locales);
  const language = useLanguage(localeOf(deviceLanguage));
  const manager = useI18nManager(language);
  useMissingTables(manager, language);

  useEffect(
    // The same texts, but their dates read differently now.
    () => timeZone.subscribe(() => manager.update({ ...manager.details })),
    [manager],
  );
  return language && <I18nContext value={manager}>{children}</I18nContext>;
}

export function useI18nManager({
  locale = 'en',
  currency = 'usd',
  tables,
}: Partial<Language> & { currency?: string } = {}): I18nManager {
  return useMemo(
    () => new I18nManager({ locale, currency, onError, fallbackLocale: 'en' }, tables),
    [locale, currency, tables],
  );
}

function onError(error: Error) {
  Observability.logger.error({ tags: ['useI18nManager', 'onError'], message: 'i18n error', error });
}

/** The tables are named by region, the phone names the script: "zh-Hant-HK". */
function localeOf(tag = 'en'): string {
  if (tag.startsWith('zh-Hans')) return 'zh-CN';
  if (tag.startsWith('zh-Hant')) return 'zh-TW';
  return tag;
}

/** Brings the texts that the manager lacks. Those that don't come are asked for again until they have. */
function useMissingTables(manager: I18nManager, language?: Language) {
  const missing = useMemo(
    () => new Set<Part>(language && (language.tables ? ['more'] : ['first', 'more'])),
    [language],
  );
  useEffect(() => addTables(manager, missing), [manager, missing]);
  useOnNetworkBack(() => addTables(manager, missing));
  useOnAppRefocus(() => addTables(manager, missing));
}

function addTables(manager: I18nManager, missing: Set<Part>) {
  for (const part of missing) {
    // Not asked for a second time while it is on its way.
    missing.delete(part);
    void loadTables(manager.details.locale, part).then((tables) =>
      tables ? manager.add(tables) : missing.add(part),
    );
  }
}

/**
 * The language together with its texts. Until a new one's have been loaded the old one stays; there
 * is none only while the first one is on its way.
 */
function useLanguage(locale: string): Language | undefined {
  const [language, setLanguage] = useState<Language | undefined>(() =>
    codesOf(locale).length ? undefined : { locale, tables: {} },
  );
  const isLoaded = language?.locale === locale;

  useEffect(() => {
    if (isLoaded) return;
    let isWanted = true;
    loadTables(locale, 'first').then((tables) => isWanted && setLanguage({ locale, tables }));
    return () => {
      isWanted = false;
    };
  }, [isLoaded, locale]);
  return language;
}

const codesOf = (locale: string) => getPossibleLocales(locale).filter((code) => code in languages);

async function loadTables(locale: string, part: Part): Promise<LanguageTables | undefined> {
  try {
    return Object.assign(
      {},
      ...(await Promise.all(codesOf(locale).map((code) => languages[code]?.[part]()))),
    );
  } catch (error) {
    // English is better than no app.
    onError(error as Error);
    return undefined;
  }
}
