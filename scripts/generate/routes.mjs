import path from 'node:path';
import { findFiles, writeChanged } from '../files.mjs';

/** Every `…Route.ts` below src/screens exports one route record of the same name. */
export default function routes() {
  const records = findFiles('src/screens', (file) => file.endsWith('Route.ts')).map((file) => ({
    name: path.basename(file, '.ts'),
    from: path.relative('src/app/navigators', file).replace(/\.ts$/, ''),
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
