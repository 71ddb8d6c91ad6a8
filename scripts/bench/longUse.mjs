// What long use costs: the memory that a timeline takes while it is scrolled through to its end,
// and the components that are drawn again when the user returns to the app although nothing has
// changed. It needs the running app: PORT=4400 node --import tsx scripts/bench/longUse.mjs
import { chromium } from '@playwright/test';
import { signIn } from '../../e2e/app';
import { chromium as browser } from '../chromium.mjs';

const chrome = await chromium.launch({ executablePath: browser() });
const page = await chrome.newPage({ viewport: { width: 412, height: 915 }, hasTouch: true });

// React tells this hook of each time it has drawn something. A component that it has drawn carries a
// mark; a part of the tree that it has left alone is the same as before.
await page.addInitScript(() => {
  const PERFORMED_WORK = 1;
  const components = new Set([0, 1, 11, 14, 15]);
  const counter = { drawn: 0 };
  function count(fiber, isNew) {
    for (; fiber; fiber = fiber.sibling) {
      const before = isNew ? null : fiber.alternate;
      if (components.has(fiber.tag) && (!before || fiber.flags & PERFORMED_WORK)) counter.drawn++;
      if (!before || before.child !== fiber.child) count(fiber.child, !before);
    }
  }
  Object.assign(globalThis, {
    counter,
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberUnmount() {},
      onCommitFiberRoot: (_, { current }) => count(current.child, !current.alternate),
    },
  });
});

await page.goto(`http://ledgora.localhost:${process.env.PORT ?? 4400}/`);
await signIn(page, 'busy@harbor.example');
// Every tab that was opened stays mounted.
for (const tab of ['Timeline', 'Wallet', 'Now']) {
  await page.getByRole('tab', { name: tab }).click();
  await page.waitForTimeout(3000);
}

const session = await page.context().newCDPSession(page);
async function heap() {
  // Objects freed by one collection can let the next one free more.
  for (let i = 0; i < 4; i++) await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return `${(usedSize / 1024 / 1024).toFixed(1)} MB`;
}
async function drawnOnReturn() {
  await page.evaluate(() => {
    counter.drawn = 0;
    deviceSimulator.appState.set('background');
    deviceSimulator.appState.set('active');
  });
  await page.waitForTimeout(3000);
  return page.evaluate(() => counter.drawn);
}

console.log(`At the start: ${await heap()}`);
for (const time of ['first', 'second'])
  console.log(`Drawn at the ${time} return: ${await drawnOnReturn()} components`);

let rows = 0;
let answers = 0;
page.on('response', async (response) => {
  if (!response.url().includes('operation=GetTimelineV3')) return;
  const text = await response.text();
  answers += text.length;
  rows += JSON.parse(text).data.business.transactionFeedV3.edges.length;
});
await page.getByRole('tab', { name: 'Timeline' }).click();
await page.getByRole('heading', { name: 'Today' }).waitFor();
await page.waitForTimeout(1000);
const scrollToEnd = () =>
  page.evaluate(() => {
    const list = [...document.querySelectorAll('*')]
      .filter((one) => one.scrollHeight > one.clientHeight + 500 && one.checkVisibility())
      .find((one) => ['auto', 'scroll'].includes(getComputedStyle(one).overflowY));
    list.scrollTop = list.scrollHeight;
  });

const report = async (when) =>
  console.log(`${when}: ${rows} rows of ${(answers / 1024 / 1024).toFixed(1)} MB, ${await heap()}`);
for (let former = -1, next = 1000; former < rows; ) {
  former = rows;
  await scrollToEnd();
  for (let i = 0; i < 100 && rows === former; i++) await page.waitForTimeout(20);
  if (rows >= next) {
    await report('Scrolled');
    next += 1000;
  }
}
await report('At the end');
for (const tab of ['Timeline', 'Now']) {
  await page.getByRole('tab', { name: tab }).click();
  await page.waitForTimeout(1000);
  await page.evaluate(() => deviceSimulator.appState.set('background'));
  await page.waitForTimeout(500);
  await report(`In the background, with ${tab} open`);
  await page.evaluate(() => deviceSimulator.appState.set('active'));
  await page.waitForTimeout(3000);
}
await chrome.close();
