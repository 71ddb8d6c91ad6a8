// Gathers what lies beside its owners into the files that the app imports. Nothing it writes is committed.
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { root } from './run.mjs';

for (const name of readdirSync(path.join(root, 'scripts/generate')).sort())
  if (name.endsWith('.mjs')) await (await import(`./generate/${name}`)).default();
