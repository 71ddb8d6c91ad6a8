import path from 'node:path';
import { findFiles, readText, writeChanged } from '../files.mjs';

/** What the manifest must know of a record before it is compiled. */
function readRecord(file) {
  const text = readText(file).replace(/\/\*[\s\S]*?\*\/|^\s*\/\/.*$/gm, '');
  const record = text.slice(text.indexOf('defineRoute()('));
  const field = (name) => new RegExp(`^  ${name}: '([^']+)'`, 'm').exec(record)?.[1];
  return {
    file,
    name: field('name'),
    id: field('id'),
    path: field('path') ?? '',
    isLinkable: !/^ {2}linkable: false/m.test(record),
    declared: [...record.matchAll(/\bname: '(\w+)', type:|^ {6}name: '(\w+)',$/gm)].map(
      ([, short, long]) => short ?? long,
    ),
  };
}

export function problemsOf(records) {
  const problems = [];
  for (const field of ['name', 'id', 'path'])
    for (const record of records.filter((record) => record[field])) {
      const first = records.find((other) => other[field] === record[field]);
      if (first !== record)
        problems.push(`${record.file}: ${first.file} has the ${field} "${record[field]}" too`);
    }
  for (const { file, path: address, isLinkable, declared } of records)
    for (const [, name] of isLinkable ? address.matchAll(/:(\w+)/g) : [])
      if (!declared.includes(name))
        problems.push(`${file}: links may open it, so its parameter "${name}" must be declared`);
  return problems;
}

/** Every `…Route.ts` below src/screens exports one route record of the same name. */
export default function routes() {
  const files = findFiles('src/screens', (file) => file.endsWith('Route.ts'));
  const problems = problemsOf(files.map(readRecord));
  if (problems.length > 0) throw new Error(problems.join('\n'));
  const records = files.map((file) => ({
    name: path.basename(file, '.ts'),
    from: path.posix.relative('src/app/navigators', file).replace(/\.ts$/, ''),
  }));
  writeChanged(
    'src/app/navigators/productionRoutes.generated.ts',
    `${records.map(({ name, from }) => `import { ${name} } from '${from}';`).join('\n')}
import type { RouteRecord } from '#core/navigation';

export const productionRoutes: readonly RouteRecord[] = [
${records.map(({ name }) => `  ${name},`).join('\n')}
];
`,
  );
}
