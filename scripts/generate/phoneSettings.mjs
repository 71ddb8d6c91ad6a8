import path from 'node:path';
import { findFiles, writeChanged } from '../files.mjs';

/** Every `…PhoneSettings.ts` below src adds rows to the simulated phone's panel; the device's own come first. */
export default function phoneSettings() {
  const files = findFiles('src', (file) => file.endsWith('PhoneSettings.ts'));
  const names = files.map((file) => path.basename(file, '.ts'));
  const imports = files.map((file, i) => {
    const from = path.posix.relative('src/app/simulator', file).replace(/\.ts$/, '');
    return `import { ${names[i]} } from '${from.startsWith('.') ? from : `./${from}`}';`;
  });
  writeChanged(
    'src/app/simulator/phoneSettings.generated.ts',
    `${imports.join('\n')}
import type { PhoneSettings } from '@ledgora/platform/simulator';

export const phoneSettings: PhoneSettings = {};
for (const settings of [${names.join(', ')}])
  for (const [group, rows] of Object.entries(settings))
    phoneSettings[group] = { ...phoneSettings[group], ...rows };
`,
  );
}
