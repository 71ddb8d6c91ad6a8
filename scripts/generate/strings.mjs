import { findFiles, readText, writeChanged } from '../files.mjs';

/** Puts a text at its dotted key: "Cards.title" into {Cards: {title: …}}. */
function place(dictionary, key, text) {
  const names = key.split('.');
  const last = names.pop();
  let level = dictionary;
  for (const name of names) level = level[name] ??= {};
  level[last] = text;
}

/**
 * Gathers the translations that lie beside the features into one file per language, which the app
 * loads when the phone speaks it. English travels with its component.
 */
export default function strings() {
  const languages = {};
  for (const owner of ['src', 'packages'])
    for (const file of findFiles(owner, (name) => name.endsWith('/translations.json'))) {
      const tables = JSON.parse(readText(file));
      for (const [id, table] of Object.entries(tables)) {
        // A table that shares another's texts names it instead of repeating them.
        const texts = typeof table === 'string' ? tables[table] : table;
        for (const [key, translations] of Object.entries(texts))
          for (const [code, text] of Object.entries(translations))
            place(((languages[code] ??= {})[`${id}__${code}`] ??= {}), key, text);
      }
    }
  const codes = Object.keys(languages).sort();
  for (const code of codes)
    writeChanged(`src/app/strings/${code}.generated.json`, `${JSON.stringify(languages[code])}\n`);
  writeChanged(
    'src/app/strings/languages.generated.ts',
    `import type { Dictionary } from '@ledgora/i18n';

/** The tables of one language by their translation id, such as "Cards_1f3a9c__de". */
export type LanguageTables = Record<string, Dictionary>;
const tables = (m: unknown) => ((m as { default?: LanguageTables }).default ?? m) as LanguageTables;

export const languages: Record<string, () => Promise<LanguageTables>> = {
${codes.map((code) => `  '${code}': () => import('./${code}.generated.json').then(tables),`).join('\n')}
};
`,
  );
}
