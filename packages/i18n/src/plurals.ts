export type PluralCategory = 'one' | 'few' | 'many' | 'other';
type Rule = (n: number) => PluralCategory;

const isWhole = Number.isInteger;
const isBetween = (n: number, from: number, to: number) => from <= n && n <= to;
/** "Un million de francs": these languages join whole millions differently. */
const isMillions = (n: number) => n !== 0 && n % 1_000_000 === 0;

const noForms: Rule = () => 'other';
const oneIsOne: Rule = (n) => (n === 1 ? 'one' : 'other');
const oneAndMillions: Rule = (n) => (n === 1 ? 'one' : isMillions(n) ? 'many' : 'other');
const belowTwoAndMillions: Rule = (n) => (n < 2 ? 'one' : isMillions(n) ? 'many' : 'other');

/** Phones don't know plural rules, so the app brings those of its languages. */
const rules: Record<string, Rule> = {
  ja: noForms,
  ko: noForms,
  th: noForms,
  zh: noForms,
  es: oneAndMillions,
  it: oneAndMillions,
  'pt-PT': oneAndMillions,
  pt: belowTwoAndMillions,
  fr: belowTwoAndMillions,
  da: (n) => (n > 0 && n < 2 ? 'one' : 'other'),
  cs: (n) => {
    if (!isWhole(n)) return 'many';
    return n === 1 ? 'one' : isBetween(n, 2, 4) ? 'few' : 'other';
  },
  pl: (n) => {
    if (!isWhole(n)) return 'other';
    if (n === 1) return 'one';
    return isBetween(n % 10, 2, 4) && !isBetween(n % 100, 12, 14) ? 'few' : 'many';
  },
};

/** The form of a text that a language uses for so many things. */
export function pluralCategory(locale: string, count: number): PluralCategory {
  const rule = rules[locale] ?? rules[locale.split('-')[0] ?? ''] ?? oneIsOne;
  return rule(Math.abs(count));
}
