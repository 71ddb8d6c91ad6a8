// Gathers what lies beside its owners into the files that the app imports. Nothing it writes is committed.
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { root } from './run.mjs';

const folder = path.join(root, 'scripts/generate');
for (const name of readdirSync(folder).sort())
  if (name.endsWith('.mjs')) await (await import(path.join(folder, name))).default();
