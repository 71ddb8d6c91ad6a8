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
    isTab: /^ {2}navigationType: 'tab'/m.test(record),
    takesParams: text.includes('interface RootParamList'),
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

/**
 * Every `…Route.ts` below src/screens exports one route record of the same name. Those that declare no
 * parameters are declared here.
 */
export default function routes() {
  const records = findFiles('src/screens', (file) => file.endsWith('Route.ts')).map(readRecord);
  const problems = problemsOf(records);
  if (problems.length > 0) throw new Error(problems.join('\n'));
  const modules = records.map(({ file }) => ({
    name: path.basename(file, '.ts'),
    from: path.posix.relative('src/app/navigators', file).replace(/\.ts$/, ''),
  }));
  const withoutParams = records.filter((record) => !record.isTab && !record.takesParams);
  writeChanged(
    'src/app/navigators/productionRoutes.generated.ts',
    `${modules.map(({ name, from }) => `import { ${name} } from '${from}';`).join('\n')}
import type { RouteRecord } from '#core/navigation';

export const productionRoutes: readonly RouteRecord[] = [
${modules.map(({ name }) => `  ${name},`).join('\n')}
];

declare global {
  namespace ReactNavigation {
    interface RootParamList {
${withoutParams.map(({ name }) => `      ${name}: undefined;`).join('\n')}
    }
  }
}
`,
  );
}
