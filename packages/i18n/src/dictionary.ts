import type { PluralCategory } from './plurals';

/** The forms of a text that counts something; each language has those that its plural rules know. */
export type PluralForms = Partial<Record<PluralCategory, string>> & { other: string };

/** One table's texts in one language: groups within groups, addressed as "Cards.list.empty". */
export interface Dictionary {
  [name: string]: string | Dictionary;
}

/** The dotted keys of a table, with those of its plural texts. */
export type KeysOf<T> = {
  [K in keyof T & string]: T[K] extends string
    ? K
    : (T[K] extends { other: string } ? K : never) | `${K}.${KeysOf<T[K]>}`;
}[keyof T & string];

/**
 * The language of each dictionary. On a Czech phone, a text that is shown in English needs English
 * plural forms.
 */
export const languageOf = new WeakMap<Dictionary, string>();

/** The text or plural forms at a dotted path. */
export function findText(dictionary: Dictionary, path: string): string | PluralForms | undefined {
  let found: string | Dictionary | undefined = dictionary;
  for (const name of path.split('.')) {
    // Keys can end in a code that a server sent. For "constructor" this must find no text.
    if (typeof found !== 'object' || !Object.hasOwn(found, name)) return undefined;
    found = found[name];
  }
  if (typeof found === 'string') return found;
  return typeof found?.other === 'string' ? (found as PluralForms) : undefined;
}
