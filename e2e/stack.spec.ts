import { expect, type Page, test } from '@playwright/test';
import { serveBench } from './bench/serve';

test.use({ contextOptions: { reducedMotion: 'no-preference' } });
test.beforeEach(({ page }) => serveBench(page));

const text = (page: Page, name: string) => page.getByText(`${name} here`, { exact: true });
const settled = (page: Page) =>
  expect
    .poll(() =>
      page.evaluate(() => document.getAnimations().every((one) => one.playState !== 'running')),
    )
    .toBe(true);
async function open(page: Page, name: string) {
  await page.goto('/');
  await page.getByRole('button', { name: `Open ${name}`, exact: true }).click();
  await expect(text(page, name)).toBeInViewport();
  await settled(page);
}
async function gone(page: Page, name: string) {
  await expect(text(page, name)).toHaveCount(0);
  await expect(text(page, 'Base')).toBeVisible();
  await expect(page).toHaveURL('/');
}
const top = async (page: Page) =>
  Math.round((await page.getByRole('dialog').boundingBox())?.y ?? -1);
async function drag(page: Page, from: number, to: number) {
  await page.mouse.move(200, from);
  await page.mouse.down();
  await page.mouse.move(200, (from + to) / 2, { steps: 5 });
  await page.mouse.move(200, to, { steps: 5 });
  // A finger that pauses before it is lifted doesn't throw the sheet.
  await page.waitForTimeout(80);
  await page.mouse.up();
}
const events = (page: Page) => page.evaluate(() => (globalThis as any).events as string[]);

const waysOut: [string, (page: Page) => Promise<unknown>][] = [
  ['Escape', (page) => page.keyboard.press('Escape')],
  ['the dimmed screen', (page) => page.mouse.click(200, 100)],
  ['a drag', (page) => drag(page, 470, 880)],
  [
    "the phone's back button",
    (page) => page.evaluate(() => (globalThis as any).deviceSimulator.backButton.press()),
  ],
  ["the browser's back button", (page) => page.goBack()],
];
for (const [way, leave] of waysOut)
  test(`${way} closes a sheet and gives the focus back`, async ({ page }) => {
    await open(page, 'Sheet');
    await leave(page);
    await gone(page, 'Sheet');
    await expect(page.getByRole('button', { name: 'Open Sheet' })).toBeFocused();
  });

test('a guarded sheet stays open, whatever the user tries', async ({ page }) => {
  await open(page, 'Guarded');
  const place = await top(page);
  let asked = 0;
  for (const [way, leave] of waysOut) {
    if (way === 'a drag') await drag(page, place + 10, 900);
    else await leave(page);
    await expect(page.getByTestId('asked'), way).toHaveText(`Asked ${++asked}`);
    await settled(page);
    expect(await top(page), way).toBe(place);
    await expect(page).toHaveURL('/guarded');
  }
  await page.getByRole('button', { name: 'Save' }).click();
  await page.goBack();
  await gone(page, 'Guarded');
});

test('dragging moves a sheet between its detents and presses nothing', async ({ page }) => {
  await open(page, 'Sheet');
  expect(await top(page)).toBe(458);
  const button = page.getByRole('button', { name: 'Pressed' });
  const { y = 0 } = (await button.boundingBox()) ?? {};
  await drag(page, y + 20, 160);
  await expect.poll(() => top(page)).toBe(0);
  await drag(page, 60, 480);
  await expect.poll(() => top(page)).toBe(458);
  await drag(page, 470, 500);
  await expect.poll(() => top(page)).toBe(458);
  await expect(button).toHaveText('Pressed 0');
  expect((await events(page)).slice(2)).toEqual([
    'Sheet sheetDetentChange 1',
    'Sheet sheetDetentChange 0',
    'Sheet gestureCancel',
  ]);
});

test('a thrown sheet can be caught again', async ({ page }) => {
  await open(page, 'Fitted');
  // Slows animations down a hundred times, so that there is time to catch the sheet.
  const browser = await page.context().newCDPSession(page);
  await browser.send('Animation.enable');
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0.01 });
  const place = await top(page);
  // Sets the events' timestamps itself, so that the throw is fast on a busy machine, too.
  let timestamp = Date.now() / 1000;
  const finger = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', y: number) => {
    timestamp += 0.01;
    const mouse = { x: 300, y: place + y, button: 'left', buttons: 1, clickCount: 1 } as const;
    return browser.send('Input.dispatchMouseEvent', { type, timestamp, ...mouse });
  };
  await finger('mousePressed', 20);
  for (const y of [60, 105, 150]) await finger('mouseMoved', y);
  await finger('mouseReleased', 150);
  await expect.poll(() => top(page)).toBeGreaterThan(place + 155);

  await page.mouse.move(300, 900);
  await page.mouse.down();
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 });
  await page.mouse.move(300, 700, { steps: 5 });
  await page.waitForTimeout(80);
  await page.mouse.up();
  await expect.poll(() => top(page)).toBe(place);
  await expect(page).toHaveURL('/fitted');
  expect((await events(page)).slice(2)).toEqual([
    'Fitted transitionStart false',
    'Fitted transitionEnd false',
  ]);
});

test('a tap on a sheet that has just begun to open lets it open', async ({ page }) => {
  await page.goto('/');
  const browser = await page.context().newCDPSession(page);
  await browser.send('Animation.enable');
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0.01 });
  await page.getByRole('button', { name: 'Open Fitted', exact: true }).click();
  await expect.poll(() => top(page)).toBeLessThan(900);
  await page.mouse.move(200, 910);
  await page.mouse.down();
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 });
  await page.mouse.up();
  await settled(page);
  await expect(text(page, 'Fitted')).toBeInViewport();
  await expect(page).toHaveURL('/fitted');
});

test('a finger scrolls the list in a sheet, and moves the sheet where the list ends', async ({
  page,
}) => {
  await open(page, 'Sheet');
  await drag(page, 470, 60);
  await settled(page);
  const browser = await page.context().newCDPSession(page);
  const swipe = async (from: number, to: number) => {
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
      browser.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: y === undefined ? [] : [{ x: 200, y }],
      });
    await touch('touchStart', from);
    for (let step = 1; step <= 10; step++)
      await touch('touchMove', from + ((to - from) * step) / 10);
    await page.waitForTimeout(80);
    await touch('touchEnd');
  };
  const scrolled = () => page.getByTestId('list').evaluate((list) => list.scrollTop);

  await swipe(700, 400);
  await expect.poll(scrolled).toBeGreaterThan(200);
  expect(await top(page)).toBe(0);
  await swipe(300, 700);
  await expect.poll(scrolled).toBe(0);
  expect(await top(page)).toBe(0);
  await swipe(300, 700);
  await expect.poll(() => top(page)).toBe(458);
});

test('browser back and forward', async ({ page }) => {
  await open(page, 'Fitted');
  await page.getByRole('button', { name: 'Next card' }).click();
  await expect(page).toHaveURL('/card');
  await expect(text(page, 'Card')).toBeInViewport();
  await page.goBack();
  await expect(page).toHaveURL('/fitted');
  await expect(text(page, 'Fitted')).toBeInViewport();
  await page.goBack();
  await gone(page, 'Fitted');
  await page.goForward();
  await expect(text(page, 'Fitted')).toBeInViewport();
});

test('a deep link has its base screen below', async ({ page }) => {
  await page.goto('/fitted');
  await expect(text(page, 'Fitted')).toBeInViewport();
  await expect(page.getByText('Row 0')).toBeVisible();
  await expect
    .poll(() => events(page))
    .toEqual(['Fitted transitionStart false', 'Fitted transitionEnd false']);
  await page.keyboard.press('Escape');
  await gone(page, 'Fitted');
});

test('screens get events when they appear, are covered, reappear and leave', async ({ page }) => {
  await open(page, 'Full');
  await page.getByRole('button', { name: 'Next card' }).click();
  await settled(page);
  await page.getByRole('button', { name: 'Next sheet' }).click();
  await settled(page);
  await page.evaluate(() => (globalThis as any).navigation.dispatch({ type: 'POP_TO_TOP' }));
  await gone(page, 'Card');
  expect(await events(page)).toEqual([
    'Full transitionStart false',
    'Full transitionEnd false',
    'Full transitionStart true',
    'Card transitionStart false',
    'Full transitionEnd true',
    'Card transitionEnd false',
    'Fitted transitionStart false',
    'Fitted transitionEnd false',
    'Card transitionStart true',
    'Fitted transitionStart true',
    'Card transitionEnd true',
    'Fitted transitionEnd true',
  ]);
});

test('the back button first closes menus and dialogs above a screen', async ({ page }) => {
  await open(page, 'Card');
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.goBack();
  await expect(text(page, 'Menu')).toHaveCount(0);
  await expect(page).toHaveURL('/card');

  await page.getByRole('button', { name: 'Menu' }).click();
  await page.keyboard.press('Escape');
  await expect(text(page, 'Menu')).toHaveCount(0);

  await page.getByRole('button', { name: 'Alert' }).click();
  await page.goBack();
  for (const _ of [1, 2, 3]) await page.keyboard.press('Escape');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await expect(text(page, 'Card')).toBeInViewport();

  await page.goBack();
  await gone(page, 'Card');
});

test('a focused sheet stays on top until the user or its owner dismisses it', async ({ page }) => {
  await open(page, 'Card');
  const focus = page.getByRole('button', { name: 'Focus' });
  await focus.click();
  await expect(text(page, 'Focused')).toBeInViewport();
  await settled(page);
  const { y = 0 } = (await text(page, 'Focused').boundingBox()) ?? {};
  expect(Math.round(y)).toBe(486);
  await page.getByRole('button', { name: 'Hide' }).click();
  await expect(text(page, 'Focused')).toHaveCount(0);

  await focus.click();
  await expect(text(page, 'Focused')).toBeInViewport();
  await settled(page);
  await drag(page, 480, 900);
  await expect(text(page, 'Focused')).toHaveCount(0);
  expect((await events(page)).slice(2)).toEqual(['gone', 'dismissed', 'gone']);
  await expect(page).toHaveURL('/card');
});
