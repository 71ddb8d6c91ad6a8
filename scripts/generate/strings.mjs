import { findFiles, readText, writeChanged } from '../files.mjs';

/** Puts a text at its dotted key: "Cards.title" into {Cards: {title: …}}. */
function place(dictionary, key, text) {
  const names = key.split('.');
  const last = names.pop();
  let level = dictionary;
  for (const name of names) level = level[name] ??= {};
  level[last] = text;
}

/** The screens that are shown first. The texts of the others are loaded right after theirs. */
const firstScreens = ['welcome', 'destinations', 'destination-switcher', 'main', 'now'];
const comesLater = (file) =>
  file.startsWith('src/screens/') && !firstScreens.includes(file.split('/')[2]);

/**
 * Gathers the translations that lie beside the features into two files per language, which the app
 * loads when the phone speaks it. English travels with its component.
 */
export default function strings() {
  /** What several tables say, by its English text. */
  const common = JSON.parse(readText('packages/i18n/src/texts/common.json'));
  /** By language: the tables of the first screens, and those of the others. */
  const languages = {};
  for (const owner of ['src', 'packages'])
    for (const file of findFiles(owner, (name) => name.endsWith('/translations.json'))) {
      const tables = JSON.parse(readText(file));
      for (const [id, table] of Object.entries(tables)) {
        // A table that shares another's texts names it instead of repeating them.
        const texts = typeof table === 'string' ? tables[table] : table;
        for (const [key, own] of Object.entries(texts)) {
          const translations = typeof own === 'string' ? common[own] : own;
          if (!translations)
            throw new Error(`${file}: common.json has no "${own}" for ${id}: ${key}`);
          for (const [code, text] of Object.entries(translations)) {
            const parts = (languages[code] ??= [{}, {}]);
            place((parts[comesLater(file) ? 1 : 0][`${id}__${code}`] ??= {}), key, text);
          }
        }
      }
    }
  const codes = Object.keys(languages).sort();
  const fileOf = (code, part) => `${code}${part === 0 ? '' : '-more'}.generated.json`;
  for (const code of codes)
    languages[code].forEach((tables, part) => {
      writeChanged(`src/app/strings/${fileOf(code, part)}`, `${JSON.stringify(tables)}\n`);
    });
  const load = (code, part) => `() => import('./${fileOf(code, part)}').then(tables)`;
  writeChanged(
    'src/app/strings/languages.generated.ts',
    `import type { Dictionary } from '@ledgora/i18n';

/** The tables of one language by their translation id, such as "Cards_1f3a9c__de". */
export type LanguageTables = Record<string, Dictionary>;
const tables = (m: unknown) => ((m as { default?: LanguageTables }).default ?? m) as LanguageTables;

interface Language {
  /** What the first screens say. */
  first(): Promise<LanguageTables>;
  more(): Promise<LanguageTables>;
}
export const languages: Record<string, Language> = {
${codes.map((code) => `  '${code}': { first: ${load(code, 0)}, more: ${load(code, 1)} },`).join('\n')}
};
`,
  );
}
