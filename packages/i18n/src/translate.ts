import { createElement, Fragment, isValidElement, type ReactElement, type ReactNode } from 'react';
import { type Dictionary, findText, languageOf } from './dictionary';
import { memoizedNumberFormatter } from './formatters';
import { DEFAULT_FORMAT } from './locale-data/placeholders';
import { pluralCategory } from './plurals';

export type TextValue = string | number;

/** What fills a text's gaps. `count` also chooses the plural form. */
export type Replacements = Record<string, TextValue | ReactElement>;

export class TranslationError extends Error {
  override name = 'TranslationError';
}

/**
 * The text of a key from the first dictionary that has it, with its gaps filled: a text, or, when a
 * gap holds an element, the pieces for a text element to show. A key without a text is shown itself.
 */
export function translate(
  dictionaries: readonly Dictionary[],
  locale: string,
  key: string,
  replacements: Replacements = {},
  onError?: (error: Error) => void,
): ReactNode {
  const { count, scope } = replacements;
  const path = scope === undefined ? key : `${scope}.${key}`;

  for (const dictionary of dictionaries) {
    const found = findText(dictionary, path);
    if (found === undefined) continue;
    const form =
      typeof count === 'number'
        ? pluralCategory(languageOf.get(dictionary) ?? locale, count)
        : 'other';
    const text = typeof found === 'string' ? found : (found[form] ?? found.other);
    return fill(text, (name) => {
      const value = replacements[name];
      if (typeof value === 'number') return formatInText(value, locale, name === 'count');
      if (value === undefined || value === null)
        onError?.(new TranslationError(`"${path}" has no value for {${name}}`));
      return value ?? `{${name}}`;
    });
  }
  onError?.(new TranslationError(`No text for "${path}"`));
  return path;
}

function fill(text: string, fillingOf: (name: string) => string | ReactElement): ReactNode {
  // Splitting at a pattern with one group gives text, name, text, name, …, text.
  const pieces = text
    .split(DEFAULT_FORMAT)
    .map((piece, index) => (index % 2 ? fillingOf(piece) : piece));
  return pieces.some(isValidElement) ? createElement(Fragment, null, ...pieces) : pieces.join('');
}

/** Only counts get separators for thousands: another number may be a year. */
const formatInText = (value: number, locale: string, useGrouping: boolean) =>
  memoizedNumberFormatter(locale, { useGrouping, maximumFractionDigits: 20 }).format(value);
