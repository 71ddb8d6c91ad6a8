import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { DEFAULT_FORMAT } from '../locale-data/placeholders';
import { pluralCategory } from '../plurals';

const root = path.join(__dirname, '../../../..');
const languages = 'cs da de es fi fr it ja ko nb nl pl pt-BR pt-PT sv th tr zh-CN zh-TW'.split(' ');
/** The ids of tables that stay English on every phone. */
const englishOnly: string[] = [];

type Table = { [name: string]: string | Table };

const pluralForms = ['one', 'few', 'many', 'other'];
const isPlural = (entry: Table) =>
  'other' in entry && Object.keys(entry).every((name) => pluralForms.includes(name));

/** The forms that whole numbers take, and "other", which every language needs. */
const formsOf = Object.fromEntries(
  ['en', ...languages].map((language) => {
    const counts = [...Array(131).keys()].map((count) => pluralCategory(language, count));
    return [language, [...new Set(['other', ...counts])]];
  }),
);

/** The placeholders of every text by its key. The forms of a plural count as one text. */
function textsOf(table: Table, language: string, problems: string[], above = '') {
  const texts = new Map<string, string>();
  for (const [name, entry] of Object.entries(table)) {
    const key = above + name;
    if (name.includes('.')) problems.push(`${language}: a point in the name "${key}"`);
    if (typeof entry === 'object' && !isPlural(entry)) {
      for (const [inner, names] of textsOf(entry, language, problems, `${key}.`))
        texts.set(inner, names);
      continue;
    }
    const forms = typeof entry === 'string' ? [entry] : Object.values(entry);
    if (forms.some((text) => typeof text !== 'string' || !text.trim()))
      problems.push(`${language}: ${key} is empty`);
    if (typeof entry === 'object')
      for (const form of formsOf[language] ?? [])
        if (!(form in entry)) problems.push(`${language}: ${key} lacks the form "${form}"`);
    const names = forms.flatMap((text) => String(text).match(DEFAULT_FORMAT) ?? []);
    texts.set(key, [...new Set(names)].sort().join(' '));
  }
  return texts;
}

function problemsOf(tables: Record<string, Table>): string[] {
  const { en = {}, ...translations } = tables;
  const problems: string[] = [];
  const english = textsOf(en, 'en', problems);
  for (const [language, table] of Object.entries(translations)) {
    const texts = textsOf(table, language, problems);
    for (const [key, names] of english)
      if (!texts.has(key)) problems.push(`${language}: ${key} is missing`);
      else if (texts.get(key) !== names)
        problems.push(`${language}: ${key} has "${texts.get(key)}" where English has "${names}"`);
    for (const key of texts.keys())
      if (!english.has(key)) problems.push(`${language}: ${key} is not in English`);
  }
  return problems;
}

test('what is wrong with a table is found', () => {
  const problems = problemsOf({
    en: {
      Cards: { title: 'Cards', ending: 'Ends in {digits}' },
      days: { one: 'A day', other: '{count} days' },
    },
    de: {
      Cards: { title: ' ', ending: 'Endet auf {ziffern}' },
      days: { one: 'Ein Tag', other: '{count} Tage' },
    },
    ja: { Cards: { title: 'カード' }, days: { other: '{count}日' }, extra: '余分' },
    pl: {
      Cards: { title: 'Karty', ending: '{digits}' },
      days: { one: 'Dzień', other: '{count} dni' },
    },
  });
  expect(problems).toEqual([
    'de: Cards.title is empty',
    'de: Cards.ending has "{ziffern}" where English has "{digits}"',
    'ja: Cards.ending is missing',
    'ja: extra is not in English',
    'pl: days lacks the form "many"',
    'pl: days lacks the form "few"',
  ]);
});

test('every table speaks all languages', () => {
  const folders = ['src', 'packages'].flatMap((owner) =>
    readdirSync(path.join(root, owner), { recursive: true, encoding: 'utf8' })
      .filter((file) => file.endsWith('strings/index.ts') && !file.includes('node_modules'))
      .map((file) => path.join(owner, path.dirname(file))),
  );
  const owners = new Map<string, string>();
  const problems = folders.flatMap((folder) => {
    const read = (file: string) => readFileSync(path.join(root, folder, file), 'utf8');
    const id = /defineStrings\(\s*'([^']+)'/.exec(read('index.ts'))?.[1] ?? '';
    const found = [];
    if (!/^[A-Za-z][\w.]*_[a-z0-9]{5,7}$/.test(id))
      found.push(`the id "${id}" is not a name, an underscore and six characters`);
    if (owners.has(id)) found.push(`the id "${id}" is also that of ${owners.get(id)}`);
    owners.set(id, folder);

    const files = readdirSync(path.join(root, folder)).filter((file) => file.endsWith('.json'));
    const tables = Object.fromEntries(
      files.map((file) => [path.basename(file, '.json'), JSON.parse(read(file))]),
    );
    const expected = ['en', ...(englishOnly.includes(id) ? [] : languages)];
    for (const language of new Set([...expected, ...Object.keys(tables)]))
      if (!(language in tables)) found.push(`${language}.json is missing`);
      else if (!expected.includes(language))
        found.push(`${language}.json is in no language of the app`);
    return [...found, ...problemsOf(tables)].map((problem) => `${folder}: ${problem}`);
  });
  expect(problems).toEqual([]);
});
