// Names every slip that can be found without running the app, all at once: types, style and texts.

import path from 'node:path';
import { alone } from './alone.mjs';
import { install, run } from './run.mjs';

const tool = (file, ...args) => run(process.execPath, [path.join('node_modules', file), ...args]);
// A merge may have added packages.
await alone('installing', install);
const generated = await run(process.execPath, ['scripts/generate.mjs']);
const results = await Promise.all([
  generated,
  tool('typescript/bin/tsc'),
  tool('@biomejs/biome/bin/biome', 'check'),
  // One file needs one worker.
  tool(
    'jest/bin/jest.js',
    '--maxWorkers=1',
    '--selectProjects',
    'logic',
    '--',
    'packages/i18n/src/texts',
  ),
]);
process.exitCode = Math.max(...results);
