// How soon a page of the admin stands inside the app, and whether one page loads the next anew. It needs
// the running app: PORT=4400 node --import tsx scripts/bench/adminPages.mjs
import { chromium } from '@playwright/test';
import { signIn } from '../../e2e/app';
import { chromium as browser } from '../chromium.mjs';

const chrome = await chromium.launch({ executablePath: browser() });
const page = await chrome.newPage({ viewport: { width: 412, height: 915 }, hasTouch: true });
await page.goto(`http://ledgora.localhost:${process.env.PORT ?? 4400}/`);
await signIn(page, 'owner@harbor.example', 'Harbor Coffee');

const inside = page.locator('iframe:not([srcdoc])').filter({ visible: true }).contentFrame();
const open = async (name, heading) => {
  const start = performance.now();
  const link = `com.vendrix.banking://terms/${name}`;
  await page.evaluate((link) => deviceSimulator.links.follow(link), link);
  await inside.getByRole('heading', { name: heading }).waitFor();
  return `${Math.round(performance.now() - start)} ms`;
};
const leave = () => page.getByRole('button', { name: 'Back' }).click();

console.log(
  'the first page, without a view that waits:',
  await open('banking', 'terms of service'),
);
await leave();
for (const [name, heading] of [
  ['cardholder', 'Cardholder agreement'],
  ['commercial', 'Commercial account agreement'],
  ['apyRewards', 'Earnings rate terms'],
]) {
  await page.waitForTimeout(1000);
  console.log('the next one:', await open(name, heading));
  if (name !== 'apyRewards') await leave();
}

let documents = 0;
page.on('request', (request) => (documents += request.isNavigationRequest() ? 1 : 0));
const start = performance.now();
for (const link of ['To your store', 'Orders', '#1001: House blend, 1 kg', 'All orders'])
  await inside.getByRole('link', { name: link }).click();
await inside.getByRole('link', { name: '#1002' }).waitFor();
const time = Math.round((performance.now() - start) / 4);
console.log(`from page to page: ${time} ms, ${documents} of 4 loaded anew`);
await chrome.close();
