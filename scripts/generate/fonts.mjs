import { readFileSync } from 'node:fs';
import path from 'node:path';
import { writeChanged } from '../files.mjs';
import { root } from '../run.mjs';

export default function fonts() {
  const source = path.join(root, 'node_modules/@fontsource-variable/inter/files');
  for (const part of ['latin', 'latin-ext'])
    writeChanged(
      `public/fonts/inter-${part}.woff2`,
      readFileSync(path.join(source, `inter-${part}-wght-normal.woff2`)),
    );
}
