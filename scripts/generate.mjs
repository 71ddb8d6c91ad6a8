// Gathers what lies beside its owners into the files that the app imports. Nothing it writes is committed.
import { existsSync, readdirSync } from 'node:fs';
import path from 'node:path';
import { install, root } from './run.mjs';

if (!existsSync(path.join(root, 'node_modules'))) await install();
for (const name of readdirSync(path.join(root, 'scripts/generate')).sort())
  if (name.endsWith('.mjs')) await (await import(`./generate/${name}`)).default();
