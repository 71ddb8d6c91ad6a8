// How soon the app paints and shows its first screen, with the processor slowed four times, beside an
// almost empty app on the same libraries: as Expo builds it, and with what our build does for the start.
// Run it on an idle machine: node scripts/bench/start.mjs
import { spawn } from 'node:child_process';
import { cpSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { build, localBuild, offline, prepare, root, run } from '../run.mjs';
import { speedUp } from '../speedUp.mjs';
import { launchPlainBrowser } from './plainBrowser.mjs';

const rounds = 11;
const firstPort = Number(process.env.PORT ?? 4480);
const folder = path.join(root, 'dist/empty');
const spedUp = path.join(root, 'dist/empty-sped-up');

await prepare();
if (await build()) process.exit(1);
for (const former of [folder, spedUp]) rmSync(former, { recursive: true, force: true });
mkdirSync(folder);
const entry = ['--entry-file', 'scripts/bench/emptyApp.tsx'];
const output = ['--bundle-output', 'dist/empty/app.js', '--dev', 'false'];
const command = ['node_modules/expo/bin/cli', 'export:embed', '--platform', 'web'];
if (await run(process.execPath, [...command, ...entry, ...output], { ...offline, ...localBuild }))
  process.exit(1);
writeFileSync(
  path.join(folder, 'index.html'),
  `<!DOCTYPE html>
<meta name="viewport" content="width=device-width, initial-scale=1" />
<style>html, body, #root { height: 100%; margin: 0; } #root { display: flex; }</style>
<div id="root"></div>
<script src="/app.js" defer></script>`,
);
cpSync(folder, spedUp, { recursive: true });
await speedUp(spedUp);

const apps = ['empty', 'empty-sped-up', 'web'].map((name, i) => {
  const port = firstPort + i;
  const service = spawn(
    process.execPath,
    ['--import', 'tsx', 'packages/local-service/src/main.ts'],
    { cwd: root, env: { ...process.env, PORT: String(port), BUNDLE: `dist/${name}` } },
  );
  const ready = new Promise((resolve) => service.stdout.once('data', resolve));
  return { name, port, service, ready, paints: [], screens: [] };
});
await Promise.all(apps.map(({ ready }) => ready));

const browser = await launchPlainBrowser();
/** Measures one first start, with nothing cached. */
async function measure({ port, paints, screens }) {
  const tab = await browser.newTab({ width: 412, height: 915 });
  await tab.send('Page.enable');
  await tab.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await tab.send('Page.addScriptToEvaluateOnNewDocument', {
    source: `(function look() {
      if (document.querySelector('[role="button"]')) window.firstScreen = performance.now();
      else requestAnimationFrame(look);
    })()`,
  });
  await tab.send('Page.navigate', { url: `http://ledgora.localhost:${port}/` });
  let times;
  while (!times) {
    // Each check interrupts the page.
    await setTimeout(500);
    const { result } = await tab.send('Runtime.evaluate', {
      expression:
        'window.firstScreen && [performance.getEntriesByType("paint")[0].startTime, firstScreen]',
      returnByValue: true,
    });
    times = result.value;
  }
  paints.push(times[0]);
  screens.push(times[1]);
  await tab.close();
}
for (let round = 0; round < rounds; round++) for (const app of apps) await measure(app);

const median = (times) => times.toSorted((a, b) => a - b)[(rounds - 1) / 2];
const [empty, fastEmpty, full] = apps;
for (const [what, times, goal] of [
  ['First paint', 'paints', 1.05],
  ['First screen', 'screens', 1.25],
]) {
  const took = median(full[times]);
  const beside = (app) =>
    `${(took / median(app[times])).toFixed(2)} times its ${median(app[times]).toFixed(0)} ms`;
  console.log(
    `${what}: ${took.toFixed(0)} ms. The empty app as Expo builds it: ${beside(empty)} (goal: ${goal}); sped up as ours: ${beside(fastEmpty)}`,
  );
}
await browser.close();
for (const { service } of apps) service.kill();
