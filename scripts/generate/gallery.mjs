import path from 'node:path';
import { findFiles, writeChanged } from '../files.mjs';

/** Every file in the gallery's `sections` folder shows one group of components. */
export default function gallery() {
  const names = findFiles('src/screens/gallery/sections', (file) => file.endsWith('.tsx')).map(
    (file) => path.basename(file, '.tsx'),
  );
  writeChanged(
    'src/screens/gallery/sections.generated.ts',
    `${names.map((name) => `import { ${name} } from './sections/${name}';`).join('\n')}

export const sections = [${names.join(', ')}];
`,
  );
}
