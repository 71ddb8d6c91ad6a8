// How long 500 themed rows take to appear beside the same rows with plain styles, in Chromium:
// node scripts/bench/themes.mjs
import { chromium } from '@playwright/test';
import { bundle } from '../bundle.mjs';
import { chromium as browser } from '../chromium.mjs';

const script = await bundle('scripts/bench/themes/page.tsx');
const chrome = await chromium.launch({ executablePath: browser() });
const page = await chrome.newPage({ viewport: { width: 412, height: 915 } });
page.on('pageerror', (error) => console.log(error));
// A page without an address has no storage, which the phone's settings need.
await page.route('**', (route) =>
  route.fulfill({ contentType: 'text/html', body: '<!doctype html><body>' }),
);
await page.goto('http://ledgora.localhost');
await page.addScriptTag({ content: script });

const took = await page.evaluate(async () => {
  const rounds = { plain: [], themed: [] };
  for (let round = 0; round < 45; round++)
    for (const kind of round % 2 ? ['plain', 'themed'] : ['themed', 'plain']) {
      const ms = globalThis.mount(kind);
      if (round >= 5) rounds[kind].push(ms);
      await new Promise((resolve) => setTimeout(resolve, 5));
    }
  return rounds;
});
await chrome.close();

const median = (times) => times.sort((a, b) => a - b)[times.length >> 1];
const [plain, themed] = [median(took.plain), median(took.themed)];
console.log(`500 plain rows  ${plain.toFixed(1)} ms`);
console.log(
  `500 themed rows ${themed.toFixed(1)} ms, ${(themed / plain).toFixed(2)} times as long`,
);
