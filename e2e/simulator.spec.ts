import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, browserOf, holdTimers, signIn } from './app';
import { serveBench } from './bench/serve';

declare const deviceSimulator: DeviceSimulator;

const shows = (page: Page, line: string) =>
  expect(page.getByText(line, { exact: true })).toBeVisible();

test('the app sees at once what the simulator changes', async ({ page }) => {
  await serveBench(page);
  await page.goto('/device');
  const ask = page.getByRole('button', { name: 'Ask the bank' });
  await ask.click();
  await shows(page, 'answer: status 200');

  await page.evaluate(() => {
    deviceSimulator.network.set('off');
    deviceSimulator.locales.set(['de-DE', 'en']);
    deviceSimulator.timeZone.set('Asia/Tokyo');
    deviceSimulator.fontScale.set(1.3);
    deviceSimulator.reduceMotion.set(true);
    deviceSimulator.windowSize.set({ width: 360, height: 740 });
    deviceSimulator.insets.set({ top: 32, right: 0, bottom: 24, left: 0 });
    deviceSimulator.keyboardHeight.set(290);
    deviceSimulator.appState.set('background');
  });
  await ask.click();
  for (const line of [
    'answer: TypeError: Network request failed',
    'locales: de-DE,en',
    'decimal: ,',
    'timeZone: Asia/Tokyo',
    'noonInLondon: 21',
    'fontScale: 1.3',
    'stillness: true',
    'width: 360',
    'topInset: 32',
    'keyboard: 290',
    'state: background',
  ])
    await shows(page, line);

  await page.evaluate(() => {
    deviceSimulator.keep();
  });
  await page.reload();
  await shows(page, 'locales: de-DE,en');
  await page.evaluate(() => deviceSimulator.reset());
  await shows(page, 'width: 412');
  await ask.click();
  await shows(page, 'answer: status 200');
});

test('the system asks for a permission twice and then never again', async ({ page }) => {
  await serveBench(page);
  const ask = page.getByRole('button', { name: 'Ask for the camera' });
  /** Loads the page again; the simulator keeps the permission's answers. */
  async function loadAgain() {
    await page.goto('/device');
    await page.evaluate(() => deviceSimulator.permissionAnswer.set('ask'));
  }
  await loadAgain();
  for (const answer of ['denied', 'blocked']) {
    await ask.click();
    await page.getByRole('alertdialog').getByRole('button', { name: "Don't allow" }).click();
    await shows(page, `answer: ${answer}`);
    await loadAgain();
  }
  await ask.click();
  await shows(page, 'answer: blocked');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('on a desktop the app is shown as a phone with its settings beside it', async ({ page }) => {
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'webdriver', { get: () => false }),
  );
  await page.setViewportSize({ width: 1300, height: 1000 });
  await page.goto('/');
  const phone = page.locator('iframe');
  expect((await phone.boundingBox())?.width).toBe(412);
  await page.getByRole('button', { name: 'Phone simulator' }).click();
  await page.getByLabel('Size', { exact: true }).selectOption('360 × 740');
  await expect.poll(async () => (await phone.boundingBox())?.width).toBe(360);

  // A small window scales the phone down instead of cutting it off.
  for (const [width, height] of [
    [1300, 402],
    [180, 1000],
  ] as const) {
    await page.setViewportSize({ width, height });
    await expect.poll(async () => Math.round((await phone.boundingBox())?.height ?? 0)).toBe(370);
  }
  expect(await page.frames()[1]?.evaluate(() => innerHeight)).toBe(740);
});

test('on a real phone in landscape the app fills the screen', async ({ browser }) => {
  const viewport = { width: 844, height: 390 };
  const context = await browser.newContext({ viewport, screen: viewport, isMobile: true });
  await context.addInitScript(() =>
    Object.defineProperty(navigator, 'webdriver', { get: () => false }),
  );
  const page = await context.newPage();
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Log in with Vendrix' })).toBeVisible();
  await context.close();
});

test('on a desktop amounts can be typed, and Back goes back once', async ({ page }) => {
  await signIn(page, aPerson('owner', 'desk'), 'Harbor Coffee');
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await button('Move money').click();
  await button('Transfer').click();
  const amount = page.getByTestId('move-money-content-amount-display');
  await expect(amount).toBeVisible();
  await page.keyboard.type('1234');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('.5');
  await expect(amount).toHaveText('$123.5');

  // The form below the sheet ignores the keyboard.
  await page.getByRole('button', { name: 'Select destination' }).click();
  const sheet = page.getByRole('dialog', { name: /^Select / });
  await expect(sheet).toBeVisible();
  await page.keyboard.type('9');
  await sheet.getByRole('button', { name: /^Payroll/ }).click();
  await button('Review').click();
  await expect(button('Send')).toBeVisible();
  await page.goBack();
  await expect(button('Review')).toBeVisible();
  await expect(amount).toHaveText('$123.5');
});

test('Back stays in the app, also after keyboard use only', async ({ page }) => {
  await page.goto('/');
  const logIn = page.getByRole('button', { name: 'Log in with Vendrix' });
  await logIn.press('Enter');
  await expect(browserOf(page).getByLabel('Email')).toBeVisible();
  await page.goBack();
  await expect(browserOf(page).getByLabel('Email')).toHaveCount(0);
  await expect(logIn).toBeVisible();
});

test('pulling down at the top of a list refreshes it', async ({ page }) => {
  await serveBench(page);
  // The time that a refresh takes.
  const answer = await holdTimers(page, 500);
  await page.goto('/');
  const events = () => page.evaluate(() => (globalThis as any).events as string[]);
  const spinner = page.getByRole('progressbar');
  await page.mouse.move(200, 500);

  await page.mouse.wheel(0, 300);
  await page.mouse.wheel(0, -300);
  await page.mouse.wheel(0, -100);
  await page.waitForTimeout(300);
  expect(await events()).toEqual([]);

  await page.mouse.wheel(0, -400);
  await expect(spinner).toBeInViewport();
  await answer();
  await expect(spinner).toHaveCount(0);
  expect(await events()).toEqual(['refresh']);
});
