import path from 'node:path';
import { findFiles, readText, writeChanged } from '../files.mjs';

/**
 * Gathers the translations of all string tables into one file per language, which the app loads
 * when the phone speaks it. English travels with its component.
 */
export default function strings() {
  const languages = {};
  for (const owner of ['src', 'packages'])
    for (const file of findFiles(owner, (file) => /\/strings\/index\.ts$/.test(file))) {
      const id = /defineStrings\(\s*'([^']+)'/.exec(readText(file))?.[1];
      if (!id) throw new Error(`${file} has no defineStrings('<Name>_<hash>', …)`);
      const folder = path.dirname(file);
      for (const table of findFiles(
        folder,
        (f) => f.endsWith('.json') && !f.endsWith('/en.json'),
      )) {
        const code = path.basename(table, '.json');
        (languages[code] ??= {})[`${id}__${code}`] = JSON.parse(readText(table));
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
