// Adds translations of texts that stand in a feature's strings.ts:
//   node scripts/strings.mjs src/screens/cards Cards_1f3a9c < table
// A line is a key and its translations, separated by "|", in the order below: none|Zatím žádné karty|Ingen kort endnu|…
// A text that counts has a line for each plural form: count.one|{count} karta|… and likewise few, many, other;
// "-" stands where a language lacks the form. What common.json has already is named by its English: close|Close
// The words to use are in packages/i18n/src/texts/glossary.txt.
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { readText, writeChanged } from './files.mjs';
import { root } from './run.mjs';

export const locales = 'cs da de es fi fr it ja ko nb nl pl pt-BR pt-PT sv th tr zh-CN zh-TW'.split(
  ' ',
);

const [folder, id] = process.argv.slice(2);
const file = path.join(folder, 'translations.json');
const tables = existsSync(path.join(root, file))
  ? JSON.parse(readFileSync(path.join(root, file), 'utf8'))
  : {};
if (!readText(path.join(folder, 'strings.ts')).includes(`'${id}'`))
  throw new Error(`${folder}/strings.ts has no table ${id}`);
tables[id] ??= {};
const common = JSON.parse(readText('packages/i18n/src/texts/common.json'));

for (const line of readFileSync(0, 'utf8').split('\n')) {
  if (!line.trim()) continue;
  const [name, ...texts] = line.split('|').map((part) => part.trim());
  if (texts.length === 1) {
    if (!(texts[0] in common)) throw new Error(`${name}: common.json has no "${texts[0]}"`);
    tables[id][name] = texts[0];
    continue;
  }
  if (texts.length !== locales.length || texts.includes(''))
    throw new Error(`${name} has ${texts.filter(Boolean).length} texts, not ${locales.length}`);
  const [, key, form] = /^(.*?)(?:\.(one|few|many|other))?$/.exec(name);
  if (typeof tables[id][key] !== 'object') tables[id][key] = {};
  const translations = tables[id][key];
  locales.forEach((locale, i) => {
    if (form && texts[i] === '-') return;
    const text = texts[i].replaceAll('\\n', '\n');
    if (!form) translations[locale] = text;
    else translations[locale] = { ...translations[locale], [form]: text };
  });
}
// Soft hyphens can't be seen in an editor.
writeChanged(file, `${JSON.stringify(tables, null, 2).replaceAll('\u00ad', '\\u00ad')}\n`);
