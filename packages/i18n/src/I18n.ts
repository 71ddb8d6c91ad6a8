import type { ReactElement, ReactNode } from 'react';
import { formatDate } from './dates/formatDate';
import { type Dictionary, findText, type KeysOf } from './dictionary';
import { type DateStyle, dateStyle } from './locale-data/dateStyle';
import { LanguageDirection, RTL_LANGUAGES } from './locale-data/scripts';
import { DEFAULT_WEEK_START_DAY, WEEK_START_DAYS, type Weekday } from './locale-data/week';
import { abbreviateName, formatName, languageFromLocale } from './names/names';
import { getCurrencySymbol } from './numbers/currency';
import { type Replacements, type TextValue, translate } from './translate';

/** What a manager passes to each of its translators. */
export interface I18nDetails {
  /** A language tag such as "pt-BR". */
  locale: string;
  /** A currency code. */
  currency: string;
  fallbackLocale?: string;
  /** Absent while the device's own zone holds. */
  defaultTimezone?: string;
  onError?: (error: Error) => void;
}

/**
 * Tables that enclosing components share with every screen. Their owner adds itself, so that the
 * type checker knows the keys everywhere:
 * `declare module '@ledgora/i18n' { interface SharedTexts { legal: typeof en } }`
 */
// biome-ignore lint/suspicious/noEmptyInterface: it is there to be extended.
export interface SharedTexts {}
type SharedKey = { [Owner in keyof SharedTexts]: KeysOf<SharedTexts[Owner]> }[keyof SharedTexts];

/** A key that is put together while the app runs: a plain string, or a template with one in it. */
type RunTimeKey<T extends string> = Record<never, never> extends Record<T, 1> ? T : never;

/** The translator over a component's texts. `Key` names those that the component's table has. */
export class I18n<Key extends string = string> {
  readonly locale: string;
  readonly defaultTimezone?: string;

  constructor(
    private readonly dictionaries: readonly Dictionary[],
    private readonly details: I18nDetails & { loading?: boolean },
  ) {
    this.locale = details.locale;
    this.defaultTimezone = details.defaultTimezone;
  }

  /**
   * The text of a key: `translate('Cards.endingIn', { digits })`. `count` chooses the plural form,
   * `scope` stands for the first part of the key. With an element among the values the result is
   * for a text element to show.
   */
  translate(key: string, values: { scope: string; [name: string]: TextValue }): string;
  translate<T extends string>(
    key: Key | SharedKey | RunTimeKey<T>,
    values?: Record<string, TextValue>,
  ): string;
  translate<T extends string>(
    key: Key | SharedKey | RunTimeKey<T>,
    values: Replacements,
  ): ReactNode;
  translate(key: string, values?: Record<string, TextValue | ReactElement>): ReactNode {
    const { locale, loading, onError } = this.details;
    // While a table is on its way its keys aren't missing yet.
    return translate(this.dictionaries, locale, key, values, loading ? undefined : onError);
  }

  translationKeyExists(key: string): boolean {
    return this.dictionaries.some((dictionary) => findText(dictionary, key) !== undefined);
  }

  /** Shows the date in the phone's time zone unless the options name another. */
  formatDate(
    instant: Date | number,
    { style, ...options }: Intl.DateTimeFormatOptions & { style?: DateStyle } = {},
  ): string {
    return formatDate(instant, this.locale, { ...(style && dateStyle[style]), ...options });
  }

  /** How to address a person, or with `full` their whole name. */
  formatName(
    givenName?: string | null,
    familyName?: string | null,
    options?: { full?: boolean },
  ): string | undefined {
    return formatName({ name: { givenName, familyName }, locale: this.locale, options });
  }

  /** A person's initials. */
  abbreviateName(name: { firstName?: string | null; lastName?: string | null }) {
    const { firstName: givenName, lastName: familyName } = name;
    return abbreviateName({ name: { givenName, familyName }, locale: this.locale });
  }

  /** The symbol of the app's currency and whether it stands before the amount. */
  getCurrencySymbol(): { symbol: string; prefixed: boolean } {
    return getCurrencySymbol(this.locale, this.details.currency);
  }

  get languageDirection(): LanguageDirection {
    const isRtl = RTL_LANGUAGES.includes(languageFromLocale(this.locale));
    return isRtl ? LanguageDirection.Rtl : LanguageDirection.Ltr;
  }

  get weekStartDay(): Weekday {
    const region = this.locale.split('-').at(-1) ?? '';
    return WEEK_START_DAYS[region] ?? DEFAULT_WEEK_START_DAY;
  }
}
