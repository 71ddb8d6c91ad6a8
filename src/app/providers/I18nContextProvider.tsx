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

/** Provides the texts in the phone's first language, and follows when that changes. */
export function I18nContextProvider({ children }: PropsWithChildren) {
  const [deviceLanguage] = useDeviceValue(locales);
  const language = useLanguage(localeOf(deviceLanguage));
  const manager = useI18nManager(language);
  useMissingTables(manager, language);

  useEffect(
    // The texts stay the same, but dates are formatted differently.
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

/** The tables are named by region, but the phone names the script: "zh-Hant-HK". */
function localeOf(tag = 'en'): string {
  if (tag.startsWith('zh-Hans')) return 'zh-CN';
  if (tag.startsWith('zh-Hant')) return 'zh-TW';
  return tag;
}

/**
 * Loads the texts that the manager lacks, and retries those that failed when the network or the
 * user is back.
 */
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
    // Removed while it loads, so that it isn't requested twice.
    missing.delete(part);
    void loadTables(manager.details.locale, part).then((tables) =>
      tables ? manager.add(tables) : missing.add(part),
    );
  }
}

/**
 * The language together with its texts. The old language stays until the texts of a new one have
 * loaded; there is none only while the first one loads.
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
    // If the texts can't be loaded, the app opens in English.
    onError(error as Error);
    return undefined;
  }
}
