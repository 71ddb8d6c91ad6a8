import path from 'node:path';
import { findFiles, writeChanged } from '../files.mjs';

/** Every file in the local service's `control-groups/` adds a group of controls to its control page. */
export default function controls() {
  const names = findFiles('packages/local-service/src/control-groups', (file) =>
    file.endsWith('.ts'),
  ).map((file) => path.basename(file, '.ts'));
  writeChanged(
    'packages/local-service/src/controls.generated.ts',
    `${names.map((name) => `import { group as ${name} } from './control-groups/${name}';`).join('\n')}

export const controlGroups = [${names.join(', ')}] as const;

export const controlChoices = {
${names.map((name) => `  ...${name}.choices,`).join('\n')}
};
`,
  );
}
