import { type Dictionary, languageOf } from './dictionary';
import type { I18nDetails } from './I18n';

type Answer = Dictionary | undefined;
export type Loader = (locale: string) => Answer | PromiseLike<Answer>;

/** One table: its id, its texts in other languages and those in English. */
export interface Registration {
  id: string;
  translations?: Loader | Record<string, Dictionary>;
  fallback?: Dictionary;
}

export interface ConnectionState {
  loading: boolean;
  /** The tables, in the order in which they are asked for a text. */
  translations: Dictionary[];
}

type Subscriber = (state: ConnectionState, details: I18nDetails) => void;

/** Where a table in one language is kept: "Cards_1f3a9c__de". */
export const getTranslationId = (id: string, locale: string) => `${id}__${locale}`;

/** The languages to try for a tag, the nearest first: "fr-ca" gives "fr-CA" and "fr". */
export function getPossibleLocales(locale: string): string[] {
  const [language = '', region] = locale.split('-');
  return region === undefined ? [language] : [`${language}-${region.toUpperCase()}`, language];
}

/**
 * Keeps the tables of all components in every language that was requested, and updates the
 * components when a table arrives late.
 */
export class I18nManager {
  details: I18nDetails;
  readonly translationGetters = new Map<string, Loader>();
  readonly fallbacks = new Map<string, Dictionary | undefined>();
  /** A table that was asked for and doesn't exist is kept as `undefined`, and not asked for again. */
  readonly translations = new Map<string, Answer>();
  readonly asyncTranslationIds = new Set<string>();
  readonly subscriptions = new Map<Subscriber, readonly string[]>();
  readonly translationPromises = new Map<string, Promise<void>>();
  idsToUpdate = new Set<string>();
  enqueuedUpdate: unknown;

  constructor(details: I18nDetails, preloaded: Record<string, Answer> = {}) {
    this.details = details;
    for (const [key, dictionary] of Object.entries(preloaded)) {
      this.store(key, dictionary);
      this.asyncTranslationIds.add(key);
    }
  }

  get loading(): boolean {
    return this.translationPromises.size > 0;
  }

  /** Waits for the tables that are on their way now. */
  async resolve(): Promise<void> {
    await Promise.all(this.translationPromises.values());
  }

  /** Takes over tables that were loaded apart, by their translation ids. */
  add(tables: Record<string, Dictionary>): void {
    for (const [key, dictionary] of Object.entries(tables)) {
      this.store(key, dictionary);
      this.asyncTranslationIds.add(key);
      this.updateSubscribersForId(key.slice(0, key.lastIndexOf('__')));
    }
  }

  /** All tables that were loaded, for a new manager to start with. */
  extract(): Record<string, Answer> {
    return Object.fromEntries(
      [...this.asyncTranslationIds].map((key) => [key, this.translations.get(key)]),
    );
  }

  register({ id, translations, fallback }: Registration): void {
    if (!this.fallbacks.has(id)) this.fallbacks.set(id, fallback);

    const { fallbackLocale } = this.details;
    if (fallbackLocale && fallback) {
      const key = getTranslationId(id, fallbackLocale);
      if (!this.translations.has(key)) this.store(key, fallback);
    }
    if (!this.translationGetters.has(id))
      this.setTranslations(
        id,
        typeof translations === 'function' ? translations : (locale) => translations?.[locale],
      );
  }

  setTranslations(id: string, loader: Loader): void {
    this.translationGetters.set(id, loader);
    for (const locale of getPossibleLocales(this.details.locale)) {
      const key = getTranslationId(id, locale);
      if (this.translations.has(key) || this.translationPromises.has(key)) continue;

      const answer = loader(locale);
      if (isPending(answer)) this.translationPromises.set(key, this.receive(id, key, answer));
      else this.store(key, answer);
    }
  }

  private store(key: string, dictionary: Answer): void {
    this.translations.set(key, dictionary);
    if (dictionary) languageOf.set(dictionary, key.slice(key.lastIndexOf('__') + 2));
  }

  private async receive(id: string, key: string, answer: PromiseLike<Answer>): Promise<void> {
    let dictionary: Answer;
    try {
      dictionary = await answer;
    } catch {
      // Another language that has the texts is shown instead.
    }
    this.translationPromises.delete(key);
    this.store(key, dictionary);
    this.asyncTranslationIds.add(key);
    if (dictionary) this.updateSubscribersForId(id);
  }

  state(ids: readonly string[]): ConnectionState {
    const locales = getPossibleLocales(this.details.locale);
    const { fallbackLocale } = this.details;
    const withFallbacks = !fallbackLocale || !locales.includes(fallbackLocale);
    const translations: Dictionary[] = [];
    let loading = false;
    let pending = false;

    for (const id of ids) {
      const found: Dictionary[] = [];
      for (const locale of locales) {
        const key = getTranslationId(id, locale);
        const dictionary = this.translations.get(key);
        if (dictionary) found.push(dictionary);
        else if (this.translationPromises.has(key)) pending = true;
      }
      if (found.length === 0 && pending) loading = true;

      const fallback = withFallbacks ? this.fallbacks.get(id) : undefined;
      translations.push(...found, ...(fallback ? [fallback] : []));
    }
    return { loading, translations };
  }

  subscribe(ids: readonly string[], subscriber: Subscriber): () => void {
    this.subscriptions.set(subscriber, ids);
    return () => void this.subscriptions.delete(subscriber);
  }

  update(details: I18nDetails): void {
    this.details = details;
    for (const [id, loader] of this.translationGetters) this.setTranslations(id, loader);
    for (const [subscriber, ids] of [...this.subscriptions]) subscriber(this.state(ids), details);
  }

  /** Tables that arrive within the same frame update a component once. */
  updateSubscribersForId(id: string): void {
    this.idsToUpdate.add(id);
    this.enqueuedUpdate ??= nextFrame(() => {
      this.enqueuedUpdate = undefined;
      const arrived = this.idsToUpdate;
      this.idsToUpdate = new Set();
      for (const [subscriber, ids] of [...this.subscriptions])
        if (ids.some((id) => arrived.has(id))) subscriber(this.state(ids), this.details);
    });
  }
}

const isPending = (answer: ReturnType<Loader>): answer is PromiseLike<Answer> =>
  typeof answer?.then === 'function';

const nextFrame = (callback: () => void): unknown =>
  (globalThis.requestAnimationFrame ?? setTimeout)(callback);
