/**
 * Prints what the client itself costs (links, cache write, cache read) for the two heaviest screens,
 * in Chromium with its processor slowed four times: node --import tsx src/api/benchmark/main.ts
 */
import path from 'node:path';
import { chromium } from '@playwright/test';
import { build } from 'esbuild';
import { anAccount, askSampleBank } from '../testing/sampleBank';
import type { Benchmark, Measured } from './page';

declare const benchmark: Benchmark;

// 60 transactions each: the wallet shows five of every account.
const accounts = Array.from({ length: 12 }, (_, index) => anAccount(String(index), `No. ${index}`));
const screens: [Measured, object][] = [
  ['GetWalletV3', { bankAccounts: accounts }],
  ['GetTimelineV3', { bankAccounts: accounts }],
];

async function main() {
  const bundle = await build({
    entryPoints: [path.join(__dirname, 'page.ts')],
    bundle: true,
    write: false,
    minify: true,
    resolveExtensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.mjs', '.js', '.json'],
    define: { 'process.env': '{"NODE_ENV":"production"}', 'globalThis.__DEV__': 'false' },
  });
  const { chromium: findChromium } = await import('../../../scripts/run.mjs');
  const browser = await chromium.launch({ executablePath: findChromium() });

  for (const [name, business] of screens) {
    const first: number[] = [];
    const later: number[] = [];
    for (let round = 0; round < 7; round++) {
      const page = await browser.newPage();
      await page.route('**', (route) => route.fulfill({ contentType: 'text/html', body: '' }));
      await page.goto('http://ledgora.localhost/');
      await page.addScriptTag({ content: bundle.outputFiles[0]?.text });
      const answerTo = async (name: Measured) => {
        const query = await page.evaluate((name) => benchmark.queryOf(name), name);
        const operation = { operationName: name, query, variables: { first: 60 } };
        return JSON.stringify(await askSampleBank(operation, business));
      };
      const given = [name, await answerTo(name), await answerTo('GetBusinessScope')] as const;
      const measure = () => page.evaluate((given) => benchmark.measure(...given), given);

      const session = await page.context().newCDPSession(page);
      await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
      first.push(await measure());
      later.push(await measure());
      await page.close();
    }
    const middle = (times: number[]) => times.sort((a, b) => a - b)[3]?.toFixed(0);
    console.log(`${name}: ${middle(first)} ms at first, ${middle(later)} ms from then on`);
  }
  await browser.close();
}
main();
