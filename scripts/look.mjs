// A picture of a page of the running app: node scripts/look.mjs <path> <file.png> [width] [height]
import { chromium } from '@playwright/test';
import { chromium as browser } from './chromium.mjs';

const [path = '/', file = 'dist/look.png', width = '412', height = '915'] = process.argv.slice(2);
const page = await (
  await chromium.launch({ executablePath: browser(), args: ['--disable-background-networking'] })
).newPage({ viewport: { width: Number(width), height: Number(height) }, deviceScaleFactor: 2 });
page.on('console', (message) => console.log(message.type(), message.text()));
page.on('pageerror', (error) => console.log('page error', error));
await page.goto(`http://ledgora.localhost:${process.env.PORT ?? 4400}${path}`);
// With `npm run dev` the code of a page is bundled when the page is first opened.
await page.getByText(/\S/).first().waitFor({ timeout: 120_000 });
await page.waitForTimeout(1500);
await page.screenshot({ path: file });
await page.context().browser().close();
