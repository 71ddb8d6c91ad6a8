// What the banking client itself costs (links, cache write, cache read) for the two heaviest screens
// with 60 transactions, in Chromium with its processor slowed four times:
// node --import tsx scripts/bench/api.mjs
import { chromium } from '@playwright/test';
import { signIn } from '../../packages/local-service/src/bank/testing';
import { bundle } from '../bundle.mjs';
import { chromium as browser } from '../chromium.mjs';

const script = await bundle('scripts/bench/api/page.ts');
const chrome = await chromium.launch({ executablePath: browser() });

const { service, person, ask } = signIn('busy@harbor.example');
const [business] = service.world.bank.businessesOf(person);
const middle = (times) => times.sort((a, b) => a - b)[3].toFixed(0);

for (const name of ['GetWalletV3', 'GetTimelineV3']) {
  const first = [];
  const later = [];
  for (let round = 0; round < 7; round++) {
    const page = await chrome.newPage();
    // A page without an address has no storage, which the phone's settings need.
    await page.route('**', (route) => route.fulfill({ contentType: 'text/html', body: '' }));
    await page.goto('http://ledgora.localhost/');
    await page.addScriptTag({ content: script });

    const answerTo = async (operationName) => {
      const query = await page.evaluate((name) => globalThis.queryOf(name), operationName);
      return JSON.stringify(await ask(query, { first: 60 }, business.publicUuid));
    };
    const given = [name, await answerTo(name), await answerTo('GetBusinessScope')];
    const measure = () => page.evaluate((given) => globalThis.measure(...given), given);

    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    first.push(await measure());
    later.push(await measure());
    await page.close();
  }
  console.log(`${name}: ${middle(first)} ms at first, ${middle(later)} ms from then on`);
}
await chrome.close();
