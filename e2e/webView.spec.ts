import { expect, type Page, test } from '@playwright/test';
import { setNetwork } from './app';

const pages = 'https://pages.ledgora.localhost';

test.beforeEach(async ({ page }) => {
  await page.goto('/gallery?section=Web%20views');
  await expect(inside(page).getByText('Sample page')).toBeVisible();
});

const inside = (page: Page) => page.frameLocator('iframe').first();
const press = (page: Page, link: string) => inside(page).getByText(link, { exact: true }).click();
const isHeard = (page: Page, event: string) =>
  expect(page.getByTestId('events').getByText(event, { exact: true }).first()).toBeVisible();

test('the app is asked before each navigation, and gets its events', async ({ page }) => {
  await press(page, 'Next page');
  for (const event of [`asks ${pages}/next`, `starts ${pages}/next`, `ends ${pages}/next 200`])
    await isHeard(page, event);
  await press(page, 'First page');

  await page.getByText('Stay').click();
  await press(page, 'Moved page');
  await isHeard(page, `asks ${pages}/moved`);
  await expect(inside(page).getByText('Sample page')).toBeVisible();
});

test("a server's redirect is asked about like a link", async ({ page }) => {
  await press(page, 'Moved page');
  await isHeard(page, `asks ${pages}/next`);
  await isHeard(page, `ends ${pages}/next 200`);
  await expect(page.getByTestId('events').getByText(`ends ${pages}/moved`)).toHaveCount(0);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(inside(page).getByText('Sample page')).toBeVisible();
});

test('the app gets messages, new windows, files and failures', async ({ page }) => {
  await press(page, 'Say hello');
  await isHeard(page, `page ${pages} says hello`);
  await press(page, 'New window');
  await isHeard(page, `window ${pages}/next`);
  await press(page, 'Download');
  await isHeard(page, `file ${pages}/report.csv text/csv`);
  await press(page, 'Write to us');
  await isHeard(page, 'asks mailto:help@harbor.example');
  await press(page, 'Missing page');
  await isHeard(page, `ends ${pages}/missing 404`);
  await page.getByRole('button', { name: 'Title' }).click();
  await isHeard(page, 'title "No such page"');
});

test('a page that failed to load can be loaded again', async ({ page }) => {
  await press(page, 'Dead link');
  await isHeard(page, 'fails https://closed.localhost:1/ net::ERR_CONNECTION_REFUSED');
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(inside(page).getByText('Sample page')).toBeVisible();

  await setNetwork(page, 'off');
  await press(page, 'Next page');
  await isHeard(page, `fails ${pages}/next net::ERR_INTERNET_DISCONNECTED`);
  await expect(inside(page).getByText('Sample page')).toBeHidden();
  await setNetwork(page, 'on');
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(inside(page).getByText('First page')).toBeVisible();
});

test('a page can be given as HTML', async ({ page }) => {
  await page.getByRole('button', { name: 'Note' }).click();
  await isHeard(page, 'page null says read');
  await isHeard(page, 'ends about:blank 200');
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(inside(page).getByText('Sample page')).toBeVisible();
  await page.getByRole('button', { name: 'Forward' }).click();
  await expect(inside(page).getByText('A note')).toBeVisible();
});

test('a form is sent with its data, and the page can be left again', async ({ page }) => {
  await inside(page).getByLabel('Note').fill('two ovens & a grinder');
  await press(page, 'Send');
  await isHeard(page, `asks ${pages}/thanks`);
  await expect(inside(page).getByText('You wrote: two ovens & a grinder')).toBeVisible();
});

test('a page has a history of its own; the back button stays the app’s', async ({ page }) => {
  const back = page.getByRole('button', { name: 'Back' });
  // The app itself changes the browser's history at the first press.
  await back.click();
  const before = await page.evaluate(() => history.length);
  await press(page, 'Step 0');
  await press(page, 'Step 1');
  await press(page, 'Next page');
  await inside(page).getByText('First page').waitFor();
  await back.click();
  await expect(inside(page).getByText('Step 2')).toBeVisible();
  await back.click();
  await expect(inside(page).getByText('Step 1')).toBeVisible();
  await page.getByRole('button', { name: 'Forward' }).click();
  await expect(inside(page).getByText('Step 2')).toBeVisible();

  await press(page, 'Send');
  await inside(page).getByText('Thank you').waitFor();
  expect(await page.evaluate(() => history.length)).toBe(before);
});

test("a malicious frame can't pass for the page around it", async ({ page }) => {
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  await press(page, 'Framed page');
  await isHeard(page, 'frame https://evil.localhost says ready');
  await isHeard(page, 'frame https://evil.localhost says renamed');
  await expect(page.locator('iframe').first()).toHaveAttribute('title', 'Framed page');
  expect(errors).toEqual([]);
  await expect(page.getByTestId('events').getByText(/^page .* ready/)).toHaveCount(0);
  await page.getByRole('button', { name: 'Home' }).click();
  await press(page, 'Another site');
  await isHeard(page, 'page https://evil.localhost says ready');
});

test('an isolated view has cookies and storage of its own, and none when it begins', async ({
  page,
}) => {
  const isolated = page.getByTestId('isolated');
  const inIsolated = isolated.frameLocator('iframe');
  const stored = () => inIsolated.locator('body').evaluate(() => ({ ...localStorage }));
  for (const _round of [1, 2]) {
    await expect(inIsolated.getByText('Visit 1,')).toBeVisible();
    expect(await stored()).toEqual({});
    await inIsolated.locator('body').evaluate(() => localStorage.setItem('step', '1'));
    await inIsolated.getByText('Moved page').click();
    await inIsolated.getByText('First page').click();
    await expect(inIsolated.getByText('Visit 2,')).toBeVisible();
    expect(await stored()).toEqual({ step: '1' });
    await isolated.getByRole('button', { name: 'Begin anew' }).click();
  }
});

test('a live view moves as it is, leaves a picture, and outlives its screen', async ({ page }) => {
  const [first, second] = [0, 1].map((i) => page.getByTestId(`place ${i}`).frameLocator('iframe'));
  if (!first || !second) throw new Error();
  await first.getByLabel('Note').fill('half a sentence');
  const visit = await first.getByText('Visit').textContent();
  const move = page.getByRole('button', { name: 'Move' });
  await move.click();
  await expect(second.getByLabel('Note')).toHaveValue('half a sentence');
  await second.getByText('Step 0').click();
  await expect(first.getByText('Step 0')).toBeVisible();
  await move.click();
  await expect(first.getByText('Step 1')).toBeVisible();

  await page.getByRole('button', { name: 'Close its screen' }).click();
  await expect(page.getByTestId('place 0')).toHaveCount(0);
  await page.getByRole('button', { name: 'Open a screen' }).click();
  await expect(first.getByLabel('Note')).toHaveValue('half a sentence');
  expect(await first.getByText('Visit').textContent()).toBe(visit);
});
