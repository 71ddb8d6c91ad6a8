// What one log call costs with the app's three handlers: node scripts/bench/log.mjs
import { rmSync } from 'node:fs';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'esbuild';
import { root } from '../run.mjs';

const file = path.join(root, 'dist/bench-log.mjs');
await build({
  stdin: { contents: "export * from '@ledgora/observability'", resolveDir: root },
  outfile: file,
  bundle: true,
  format: 'esm',
  platform: 'node',
  logLevel: 'error',
  // The simulated phone, as in the browser.
  resolveExtensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js', '.json'],
  alias: { 'react-native': 'react-native-web' },
  define: { 'process.env.NODE_ENV': '"production"' },
  banner: {
    js: "import { createRequire } from 'node:module'; const require = createRequire(import.meta.url);",
  },
});
const library = await import(pathToFileURL(file));
rmSync(file);

const { NoOpLoggerService, ObservabilityEnvironment } = library;
const { application } = NoOpLoggerService.Instance().startOptions;
const environment = ObservabilityEnvironment.Production;
const logger = new library.InternalLogger({
  environment,
  application,
  devOptions: { handlersDisabled: false, tags: [] },
  handlers: [
    new library.DebuggerLogHandler(),
    new library.ConsoleLogHandler({ environment }),
    new library.BugsnagLogHandler({ application }),
  ],
});

const line = { tags: ['Cards', 'lock'], message: 'Card locked', metadata: { cardId: '42' } };
const calls = 20_000;
for (const level of ['debug', 'info', 'warn']) {
  const took = [];
  for (let round = 0; round < 7; round++) {
    const start = performance.now();
    for (let i = 0; i < calls; i++) logger[level](line);
    took.push(((performance.now() - start) * 1000) / calls);
    await new Promise(setImmediate);
  }
  const median = took.sort((a, b) => a - b)[3];
  console.log(`${level.padEnd(5)} ${median.toFixed(2)} µs a call`);
}
