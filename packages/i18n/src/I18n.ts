import type { ReactElement, ReactNode } from 'react';
import { type Dictionary, findText, type KeysOf } from './dictionary';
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
}
