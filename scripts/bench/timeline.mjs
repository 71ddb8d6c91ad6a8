// How smoothly the timeline of a business with 5,000 transactions scrolls, and how soon typed letters
// show in its search, with the processor slowed four times. It needs the running app:
// PORT=4400 node --import tsx scripts/bench/timeline.mjs
import { chromium } from '@playwright/test';
import { signIn } from '../../e2e/app';
import { chromium as browser } from '../chromium.mjs';

const chrome = await chromium.launch({ executablePath: browser() });
const page = await chrome.newPage({ viewport: { width: 412, height: 915 }, hasTouch: true });
await page.goto(`http://ledgora.localhost:${process.env.PORT ?? 4400}/`);
await signIn(page, 'busy@harbor.example');
await page.getByRole('tab', { name: 'Timeline' }).click();
await page.getByRole('button', { name: /^Search/ }).waitFor();
await page.waitForTimeout(1500);

const session = await page.context().newCDPSession(page);
await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

// The page's own processor time, which other work on this machine doesn't lengthen.
await session.send('Performance.enable', { timeDomain: 'threadTicks' });
const busyTime = async () => {
  const { metrics } = await session.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration').value * 1000;
};

/** Scrolls like a thumb, and returns how long each frame took. */
const scroll = (distance, step = 13) =>
  page.evaluate(
    async ([distance, step]) => {
      const nextFrame = () => new Promise(requestAnimationFrame);
      const list = [...document.querySelectorAll('*')]
        .filter((one) => one.scrollHeight > one.clientHeight + 500 && one.checkVisibility())
        .find((one) => ['auto', 'scroll'].includes(getComputedStyle(one).overflowY));
      const start = list.scrollTop;
      const frames = [];
      let before = await nextFrame();
      let nodes = 0;
      while (Math.abs(list.scrollTop - start) < distance && frames.length < 385) {
        list.scrollTop += step;
        const now = await nextFrame();
        frames.push(now - before);
        before = now;
        nodes = Math.max(nodes, document.querySelectorAll('*').length);
      }
      return { frames, nodes };
    },
    [distance, step],
  );

// The list at rest shows how late frames are on this machine anyway.
const rounds = { 'at rest': 0, down: 13, 'further down': 13, 'up again': -13 };
for (const [name, step] of Object.entries(rounds)) {
  const before = await busyTime();
  const { frames, nodes } = await scroll(5000, step);
  const busy = (await busyTime()) - before;
  const late = frames.filter((took) => took > 25).length;
  const worst = Math.max(...frames).toFixed(0);
  console.log(
    `${name}: ${late} late frames of ${frames.length}, the longest ${worst} ms, ${busy.toFixed(0)} ms of work, ${nodes} elements`,
  );
}

await page.getByRole('button', { name: 'Search' }).click();
const field = page.getByRole('textbox', { name: 'Search' });
await field.waitFor();
await page.waitForTimeout(1000);
const keys = await field.evaluate(async (input) => {
  const nextFrame = () => new Promise(requestAnimationFrame);
  const write = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value').set;
  const took = [];
  for (const letter of 'coffee beans') {
    await nextFrame();
    const start = performance.now();
    write.call(input, input.value + letter);
    input.dispatchEvent(new Event('input', { bubbles: true }));
    await new Promise((resolve) => setTimeout(resolve));
    took.push(performance.now() - start);
  }
  return took;
});
console.log(`A letter in the search: ${Math.max(...keys).toFixed(0)} ms at most`);
await chrome.close();
