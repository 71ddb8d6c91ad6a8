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
      for (const table of findFiles(folder, (f) => f.endsWith('.json') && !f.endsWith('/en.json')))
        (languages[path.basename(table, '.json')] ??= {})[id] = JSON.parse(readText(table));
    }
  const codes = Object.keys(languages).sort();
  for (const code of codes)
    writeChanged(`src/app/strings/${code}.generated.json`, `${JSON.stringify(languages[code])}\n`);
  writeChanged(
    'src/app/strings/languages.generated.ts',
    `type Tables = Record<string, Record<string, unknown>>;
const tables = (m: unknown) => ((m as { default?: Tables }).default ?? m) as Tables;

export const languages: Record<string, () => Promise<Tables>> = {
${codes.map((code) => `  '${code}': () => import('./${code}.generated.json').then(tables),`).join('\n')}
};
`,
  );
}
