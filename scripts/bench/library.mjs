import { rmSync } from 'node:fs';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'esbuild';
import { root } from '../run.mjs';

/** What a package of this repository exports, on the simulated phone, as a release would run it. */
export async function loadLibrary(name) {
  const file = path.join(root, `dist/bench-${path.basename(name)}.mjs`);
  await build({
    stdin: { contents: `export * from '${name}'`, resolveDir: root },
    outfile: file,
    bundle: true,
    format: 'esm',
    platform: 'node',
    logLevel: 'error',
    resolveExtensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js', '.json'],
    alias: { 'react-native': 'react-native-web' },
    define: { 'process.env.NODE_ENV': '"production"' },
    banner: {
      js: "import { createRequire } from 'node:module'; const require = createRequire(import.meta.url);",
    },
  });
  const library = await import(pathToFileURL(file));
  rmSync(file);
  return library;
}

/** Prints what a call takes: the median of seven rounds. */
export async function measure(name, call) {
  const calls = 20_000;
  const took = [];
  for (let round = 0; round < 7; round++) {
    const start = performance.now();
    for (let i = 0; i < calls; i++) call(i);
    took.push(((performance.now() - start) * 1000) / calls);
    await new Promise(setImmediate);
  }
  console.log(`${name.padEnd(32)} ${took.sort((a, b) => a - b)[3].toFixed(2)} µs a call`);
}
