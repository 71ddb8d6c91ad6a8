// How soon the app paints and shows its first screen, with the processor slowed four times, beside an
// almost empty app on the same libraries: as Expo builds it, and with what our build does for the start.
// Run it on an idle machine: node scripts/bench/start.mjs
import { spawn } from 'node:child_process';
import { cpSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { chromium } from '@playwright/test';
import {
  chromium as browser,
  build,
  localBuild,
  offline,
  prepare,
  root,
  run,
  speedUp,
} from '../run.mjs';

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
speedUp(spedUp);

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

const chrome = await chromium.launch({ executablePath: browser() });
/** One start, as on a phone that has never seen the app. */
async function measure({ port, paints, screens }) {
  const context = await chrome.newContext({ viewport: { width: 412, height: 915 } });
  const tab = await context.newPage();
  const session = await context.newCDPSession(tab);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await tab.addInitScript(() => {
    const look = () => {
      if (document.querySelector('[role="button"]')) window.firstScreen = performance.now();
      else requestAnimationFrame(look);
    };
    look();
  });
  await tab.goto(`http://ledgora.localhost:${port}/`);
  await tab.waitForFunction(() => window.firstScreen && performance.getEntriesByType('paint')[0]);
  const [paint, screen] = await tab.evaluate(() => [
    performance.getEntriesByType('paint')[0].startTime,
    window.firstScreen,
  ]);
  paints.push(paint);
  screens.push(screen);
  await context.close();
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
await chrome.close();
for (const { service } of apps) service.kill();
