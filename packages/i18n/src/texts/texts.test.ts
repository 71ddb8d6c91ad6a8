import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import type { Dictionary } from '../dictionary';
import { DEFAULT_FORMAT } from '../locale-data/placeholders';
import { pluralCategory } from '../plurals';

const root = path.join(__dirname, '../../../..');
/** What several tables say, by its English text. */
const common: Record<string, Translations> = JSON.parse(
  readFileSync(path.join(__dirname, 'common.json'), 'utf8'),
);
const languages = 'cs da de es fi fr it ja ko nb nl pl pt-BR pt-PT sv th tr zh-CN zh-TW'.split(' ');
/** The ids of tables that stay English on every phone. */
const englishOnly = ['FundaraWithdrawSheetScreen_3612pl'];
/** English texts with two meanings, which other languages have two words for. */
const wantedDoubles = [
  'Delete', // a thing for good, or the last digit typed
  'Cash', // banknotes, or what a business has
];

type Forms = { other: string } & Record<string, string>;
type Text = string | Forms;
/** The translations of one key by language. */
type Translations = Record<string, Text>;
interface Table {
  id: string;
  english: Dictionary;
  /** By dotted key, for a text of common.json its English; absent for a table without any. */
  translations?: Record<string, Translations | string>;
}

const translationsOf = ({ translations }: Table, key: string): Translations => {
  const own = translations?.[key] ?? {};
  return typeof own === 'string' ? (common[own] ?? {}) : own;
};

const pluralForms = ['one', 'few', 'many', 'other'];
const isForms = (entry: Dictionary): entry is Forms =>
  'other' in entry && Object.keys(entry).every((name) => pluralForms.includes(name));

/** The forms that whole numbers take, and "other", which every language needs. */
const formsOf = Object.fromEntries(
  ['en', ...languages].map((language) => {
    const counts = [...Array(131).keys()].map((count) => pluralCategory(language, count));
    return [language, [...new Set(['other', ...counts])]];
  }),
);

const flat = (table: Dictionary, above = ''): [key: string, text: Text][] =>
  Object.entries(table).flatMap(([name, entry]) =>
    typeof entry === 'string' || isForms(entry)
      ? [[above + name, entry] as [string, Text]]
      : flat(entry, `${above}${name}.`),
  );

const placeholdersOf = (text: Text) =>
  [
    ...new Set(
      Object.values([text].flat()).flatMap(
        (one) => textsIn(one).join(' ').match(DEFAULT_FORMAT) ?? [],
      ),
    ),
  ]
    .sort()
    .join(' ');
const textsIn = (text: Text) => (typeof text === 'string' ? [text] : Object.values(text));

function textProblems(text: Text, language: string): string[] {
  if (textsIn(text).some((one) => !one.trim())) return ['is empty'];
  if (typeof text === 'string') return [];
  return (formsOf[language] ?? [])
    .filter((form) => !(form in text))
    .map((form) => `lacks the form "${form}"`);
}

const isUntranslated = 'has no translations; the head of scripts/strings.mjs says how to add them';

function problemsOf(table: Table): string[] {
  const { id, english, translations } = table;
  if (!translations) return englishOnly.includes(id) ? [] : [`${id} ${isUntranslated}`];
  const problems: string[] = [];
  const texts = new Map(flat(english));
  for (const key of Object.keys(translations))
    if (!texts.has(key)) problems.push(`${id}: ${key} is not in English`);
  for (const [key, text] of texts) {
    const own = translations[key];
    if (!own) {
      problems.push(`${id}: ${key} ${isUntranslated}`);
      continue;
    }
    if (typeof own === 'string' && own !== text) {
      problems.push(`${id}: ${key} is translated as "${own}", which isn't its English`);
      continue;
    }
    const all: Translations = { en: text, ...translationsOf(table, key) };
    const tell = (language: string, problem: string) =>
      problems.push(`${id}: ${key} ${problem} (${language})`);
    for (const language of new Set(['en', ...languages, ...Object.keys(all)])) {
      const translated = all[language];
      if (!translated) tell(language, 'is missing');
      else if (!(language in formsOf)) tell(language, 'is in no language of the app');
      else {
        for (const problem of textProblems(translated, language)) tell(language, problem);
        if (placeholdersOf(translated) !== placeholdersOf(text))
          tell(language, `has other gaps than English: "${placeholdersOf(translated)}"`);
      }
    }
  }
  return problems;
}

/**
 * Finds English texts that have two translations in one language, unless they have two meanings.
 */
function doublesIn(tables: readonly Table[]): string[] {
  const found = new Map<string, Map<string, string>>();
  for (const table of tables)
    for (const [key, text] of flat(table.english))
      for (const [language, translated] of Object.entries(translationsOf(table, key))) {
        const double = `"${textsIn(text).join(' / ')}" in ${language}`;
        const ways = found.get(double) ?? found.set(double, new Map()).get(double);
        const way = textsIn(translated).join(' / ');
        if (!ways?.has(way)) ways?.set(way, `"${way}" (${table.id}: ${key})`);
      }
  return [...found]
    .filter(
      ([double, ways]) =>
        ways.size > 1 && !wantedDoubles.some((one) => double.startsWith(`"${one}"`)),
    )
    .map(([double, ways]) => `${double}: ${[...ways.values()].join(', ')}`);
}

/** Texts that are translated at several places, or at one although common.json has them. */
function translatedTwice(tables: readonly Table[]): string[] {
  const places = new Map(Object.keys(common).map((text) => [text, ['common.json']]));
  for (const { id, english, translations = {} } of tables)
    for (const [key, text] of flat(english))
      if (typeof text === 'string' && typeof translations[key] === 'object')
        places.set(text, [...(places.get(text) ?? []), `${id}: ${key}`]);
  return [...places]
    .filter(([text, where]) => where.length > 1 && !wantedDoubles.includes(text))
    .map(
      ([text, where]) =>
        `"${text}" is translated twice, not once in common.json: ${where.join(', ')}`,
    );
}

test('what is wrong with a table is found', () => {
  const inAll = (text: Text) => Object.fromEntries(languages.map((language) => [language, text]));
  const cards: Table = {
    id: 'Cards_1f3a9c',
    english: {
      Cards: { title: 'Cards', ending: 'Ends in {digits}', none: 'None' },
      days: { one: 'A day', other: '{count} days' },
      close: 'Close',
      back: 'Go back',
      save: 'Save',
    },
    translations: {
      'Cards.title': { ...inAll('Karten'), de: ' ' },
      'Cards.ending': { ...inAll('{digits}'), de: 'Endet auf {ziffern}' },
      'Cards.none': { ...inAll('–'), xx: '–' },
      days: {
        ...inAll({ one: '1', few: '2', many: '{count}', other: '{count}' }),
        pl: { other: '{count}' },
      },
      extra: inAll('Mehr'),
      close: 'Close',
      back: 'Back',
    },
  };
  delete translationsOf(cards, 'Cards.none').ja;
  expect(problemsOf(cards)).toEqual([
    'Cards_1f3a9c: extra is not in English',
    'Cards_1f3a9c: Cards.title is empty (de)',
    'Cards_1f3a9c: Cards.ending has other gaps than English: "{ziffern}" (de)',
    'Cards_1f3a9c: Cards.none is missing (ja)',
    'Cards_1f3a9c: Cards.none is in no language of the app (xx)',
    'Cards_1f3a9c: days lacks the form "many" (pl)',
    'Cards_1f3a9c: days lacks the form "one" (pl)',
    'Cards_1f3a9c: days lacks the form "few" (pl)',
    'Cards_1f3a9c: back is translated as "Back", which isn\'t its English',
    `Cards_1f3a9c: save ${isUntranslated}`,
  ]);
  expect(problemsOf({ id: 'New_1a2b3c', english: {} })).toEqual([`New_1a2b3c ${isUntranslated}`]);
  const again = { ...cards, translations: { 'Cards.title': { de: 'Kartei' } } };
  expect(
    doublesIn([{ ...cards, translations: { 'Cards.title': { de: 'Karten' } } }, again]),
  ).toEqual([
    '"Cards" in de: "Karten" (Cards_1f3a9c: Cards.title), "Kartei" (Cards_1f3a9c: Cards.title)',
  ]);
  const wordy = { id: 'Page_4d5e6f', english: { close: 'Close' }, translations: { close: {} } };
  expect(translatedTwice([wordy])).toEqual([
    '"Close" is translated twice, not once in common.json: common.json, Page_4d5e6f: close',
  ]);
});

describe('the texts of the app', () => {
  const files = ['src', 'packages'].flatMap((owner) =>
    readdirSync(path.join(root, owner), { recursive: true, encoding: 'utf8' })
      .filter((file) => /(^|\/)(strings\.ts|translations\.json)$/.test(file))
      .filter((file) => !file.includes('node_modules'))
      .map((file) => path.join(owner, file)),
  );
  const folders = [...new Set(files.map((file) => path.dirname(file)))].sort();
  const declared = folders.map((folder) => {
    const file = (name: string) => path.join(root, folder, name);
    const exports: Record<string, { id?: string; fallback?: Dictionary }> = require(
      file('strings.ts'),
    );
    const read = files.includes(path.join(folder, 'translations.json'))
      ? (JSON.parse(readFileSync(file('translations.json'), 'utf8')) as Record<
          string,
          Table['translations'] | string
        >)
      : {};
    const tables = Object.values(exports).flatMap(({ id, fallback }): Table[] => {
      if (!id || !fallback) return [];
      const own = read[id];
      const translations = typeof own === 'string' ? (read[own] as Table['translations']) : own;
      return [{ id, english: fallback, translations }];
    });
    return { folder, tables, translatedIds: Object.keys(read) };
  });
  const tables = declared.flatMap((one) => one.tables);

  test('every table has an id of its own and speaks all languages', () => {
    const problems = declared.flatMap(({ folder, tables, translatedIds }) => [
      ...translatedIds
        .filter((id) => !tables.some((table) => table.id === id))
        .map((id) => `${folder}: ${id} is translated, but strings.ts doesn't declare it`),
      ...tables.flatMap(problemsOf).map((problem) => `${folder}: ${problem}`),
    ]);
    const ids = tables.map(({ id }) => id);
    for (const [i, id] of ids.entries()) {
      if (!/^[A-Za-z][\w.]*_[a-z0-9]{5,7}$/.test(id))
        problems.push(`the id "${id}" is not a name, an underscore and six characters`);
      if (ids.indexOf(id) !== i) problems.push(`two tables have the id ${id}`);
    }
    expect(problems).toEqual([]);
  });

  test.each([
    [
      'useMoneyTransfer_m8k3vd',
      'MoveMoneyTransfer.errors.unclear',
      'TimelineScreen_1ibrrjl',
      'title',
    ],
    [
      'CheckDepositForm_1y31q1u',
      'CheckDepositForm.errors.unclear',
      'TimelineScreen_1ibrrjl',
      'title',
    ],
    ['useCreateDraw_d4w8ru', 'unclear', 'DrawsList_11zbcp7', 'DrawsList.title'],
  ])('%s names the page to look at as its heading does', (id, key, page, heading) => {
    const textsOf = (id: string, key: string) => {
      const table = tables.find((one) => one.id === id);
      return table ? translationsOf(table, key) : {};
    };
    const names = Object.entries(textsOf(page, heading));
    expect(names).toHaveLength(languages.length);
    const texts = textsOf(id, key);
    expect(names.filter(([language, name]) => !`${texts[language]}`.includes(`${name}`))).toEqual(
      [],
    );
  });

  test('one English text is one text in every language', () => {
    expect(doublesIn(tables)).toEqual([]);
  });

  test('what several tables say is translated once, in common.json', () => {
    expect(translatedTwice(tables)).toEqual([]);
  });
});
