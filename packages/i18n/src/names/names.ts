import { graphemeSegmenter } from '../formatters';
import { UnicodeCharacterSet } from '../locale-data/scripts';

export interface PersonName {
  givenName?: string | null;
  familyName?: string | null;
}

type Formatter = (givenName: string, familyName: string, full: boolean) => string;

const defaultFamilyNameGivenNameOrderingFormatter: Formatter = (given, family, full) =>
  full ? family + given : family;

/** The languages that put the family name first. */
const FAMILY_NAME_GIVEN_NAME_ORDERING_INDEXED_BY_LANGUAGE = new Map<string, Formatter>([
  ['ko', defaultFamilyNameGivenNameOrderingFormatter],
  ['ja', (given, family, full) => (full ? family + given : `${family}様`)],
  ['zh', defaultFamilyNameGivenNameOrderingFormatter],
]);

export const languageFromLocale = (locale: string) => (locale.split('-')[0] ?? '').toLowerCase();

export const hasFamilyNameGivenNameOrdering = (locale: string): boolean =>
  FAMILY_NAME_GIVEN_NAME_ORDERING_INDEXED_BY_LANGUAGE.has(languageFromLocale(locale));

const nonEmptyOrUndefined = (text?: string | null) => text?.trim() || undefined;

/** How to address a person, or with `full` their whole name; nothing when there is no name. */
export function formatName({
  name,
  locale,
  options,
}: {
  name?: PersonName | null;
  locale: string;
  options?: { full?: boolean };
}): string | undefined {
  const given = nonEmptyOrUndefined(name?.givenName);
  const family = nonEmptyOrUndefined(name?.familyName);
  if (!given || !family) return given ?? family;

  const full = options?.full ?? false;
  const familyFirst = FAMILY_NAME_GIVEN_NAME_ORDERING_INDEXED_BY_LANGUAGE.get(
    languageFromLocale(locale),
  );
  if (familyFirst) return familyFirst(given, family, full);
  return full ? `${given} ${family}` : given;
}

/** A person's initials as their script forms them, or the short name where it forms none. */
export function abbreviateName({
  name,
  locale,
  options,
}: {
  name: PersonName;
  locale: string;
  options?: { idealMaxLength?: number };
}): string | undefined {
  return (
    tryAbbreviateName({ ...name, idealMaxLength: options?.idealMaxLength }) ??
    formatName({ name, locale })
  );
}

export function tryAbbreviateName({
  givenName,
  familyName,
  idealMaxLength = 3,
}: PersonName & { idealMaxLength?: number }): string | undefined {
  if (!givenName && !familyName) return undefined;
  const given = givenName?.trim() ?? '';
  const family = familyName?.trim();
  const both = given + (family ?? '');
  if (UnicodeCharacterSet.Punctuation.test(both) || /\s/.test(both)) return undefined;

  switch (onlyScriptOf(both)) {
    case 'Latin':
      return given.charAt(0) + (family ?? '').charAt(0);
    case 'Han':
    case 'Katakana':
    case 'Hiragana':
      return family;
    case 'Hangul':
      if (!given) return family;
      return given.length > idealMaxLength ? firstGrapheme(given, 'ko') : given;
    case 'Thai':
      return firstGrapheme(given || family, 'th');
    default:
      return undefined;
  }
}

/** A badge text for a business; the name itself where its script forms none. */
export const abbreviateBusinessName = ({
  name,
  idealMaxLength = 3,
}: {
  name: string;
  idealMaxLength?: number;
}): string => tryAbbreviateBusinessName({ name, idealMaxLength }) ?? name;

export function tryAbbreviateBusinessName({
  name,
  idealMaxLength,
}: {
  name: string;
  idealMaxLength: number;
}): string | undefined {
  const trimmed = name.trim();
  const words = trimmed.split(' ');
  const [first = ''] = words;

  switch (onlyScriptOf(trimmed)) {
    case 'Latin':
      if (words.length === 1) return first.slice(0, idealMaxLength);
      if (words.length <= idealMaxLength) return words.map((word) => word.charAt(0)).join('');
      return first.charAt(0) + (words.at(-1) ?? '').charAt(0);
    case 'Han':
    case 'Katakana':
    case 'Hiragana':
      return words.length > 1 ? undefined : trimmed;
    case 'Hangul':
      return getGraphemes({ text: first, locale: 'ko' })?.slice(0, idealMaxLength).join('');
    case 'Thai':
      return words.length > 1 ? undefined : firstGrapheme(trimmed, 'th');
    default:
      return undefined;
  }
}

const scripts = ['Latin', 'Han', 'Hiragana', 'Katakana', 'Hangul', 'Thai'] as const;
type Script = (typeof scripts)[number];

export const identifyScripts = (text: string): Script[] =>
  scripts.filter((script) => UnicodeCharacterSet[script].test(text));

function onlyScriptOf(text: string): Script | undefined {
  const [script, another] = identifyScripts(text);
  return another ? undefined : script;
}

/** What people see as single characters; nothing where the phone cannot tell them apart. */
export function getGraphemes({
  text,
  locale,
}: {
  text?: string | null;
  locale: string;
}): string[] | undefined {
  if (!text || !Intl.Segmenter) return undefined;
  const segments = graphemeSegmenter(locale).segment(text);
  return Array.from(segments, ({ segment }) => segment);
}

const firstGrapheme = (text: string | undefined, locale: string) =>
  getGraphemes({ text, locale })?.[0];
