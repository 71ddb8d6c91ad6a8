import type { Dictionary, KeysOf } from './dictionary';
import type { Registration } from './I18nManager';

/** A component's texts: what `useI18n` takes. Its type knows the table's keys. */
export interface Strings<Key extends string = string> extends Registration {
  fallback: Dictionary;
  /** Exists only for the type checker. */
  readonly key?: Key;
}

/**
 * Declares a component's texts. `id` is the component's name, an underscore and six characters that
 * make it unique, for example "Cards_1f3a9c". The other languages lie beside it in
 * `translations.json`, by table and key, and the app loads them when the phone speaks them.
 */
export function defineStrings<const T extends object>(id: string, english: T): Strings<KeysOf<T>> {
  return { id, fallback: english as unknown as Dictionary };
}
