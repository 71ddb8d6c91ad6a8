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

/** What a dictionary is written in: an English text has English plural forms on a Czech phone, too. */
export const languageOf = new WeakMap<Dictionary, string>();

/** The text or plural forms at a dotted path. */
export function findText(dictionary: Dictionary, path: string): string | PluralForms | undefined {
  let found: string | Dictionary | undefined = dictionary;
  for (const name of path.split('.')) {
    // Keys may end in a code that a server sent: "constructor" is no text.
    if (typeof found !== 'object' || !Object.hasOwn(found, name)) return undefined;
    found = found[name];
  }
  if (typeof found === 'string') return found;
  return typeof found?.other === 'string' ? (found as PluralForms) : undefined;
}
