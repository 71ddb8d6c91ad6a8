// Writes a component's texts in all languages from one table: node scripts/strings.mjs src/screens/cards < table
// A line is a key and its texts, separated by "|", in the order below: Cards.none|No cards yet|Zatím žádné karty|…
// A text that counts has a line for each plural form: Cards.count.one|{count} card|… and likewise few, many, other;
// "-" stands where a language lacks the form. The words to use are in packages/i18n/src/texts/glossary.txt.
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { writeChanged } from './files.mjs';
import { root } from './run.mjs';

export const locales =
  'en cs da de es fi fr it ja ko nb nl pl pt-BR pt-PT sv th tr zh-CN zh-TW'.split(' ');

const folder = path.join(process.argv[2], 'strings');
const lines = readFileSync(0, 'utf8')
  .split('\n')
  .filter((line) => line.trim());
const tables = locales.map((locale) => {
  const file = path.join(root, folder, `${locale}.json`);
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
});

for (const line of lines) {
  const [key, ...texts] = line.split('|').map((part) => part.trim());
  if (texts.length !== locales.length || texts.includes(''))
    throw new Error(`${key} has ${texts.filter(Boolean).length} texts, not ${locales.length}`);
  const names = key.split('.');
  const last = names.pop();
  const isForm = ['one', 'few', 'many'].includes(last);
  texts.forEach((text, i) => {
    if (isForm && text === '-') return;
    let level = tables[i];
    for (const name of names) level = level[name] ??= {};
    level[last] = text.replaceAll('\\n', '\n');
  });
}
locales.forEach((locale, i) => {
  writeChanged(path.join(folder, `${locale}.json`), `${JSON.stringify(tables[i], null, 2)}\n`);
});
