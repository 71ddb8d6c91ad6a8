import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';

declare const deviceSimulator: DeviceSimulator;

// What moves is part of what is tested here.
test.use({ contextOptions: { reducedMotion: 'no-preference' } });

const section = (page: Page, title: string) => page.goto(`/gallery?section=${title}`);

test("the system's menu is used by keyboard, and its submenu too", async ({ page }) => {
  await section(page, 'Menus');
  const cell = page.getByRole('button', { name: 'Repeat' });
  await cell.focus();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('menuitemradio', { name: 'Once' })).toBeFocused();
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('menuitemradio', { name: 'On the first day' })).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(page.getByText('On the last day of the month')).toBeVisible();
});

test('a panel that is opened again while it closes stays', async ({ page }) => {
  await section(page, 'Menus');
  const chevron = page.getByRole('button', { name: 'More exports, high' });
  await chevron.click();
  await expect(page.getByText('Export as PDF')).toBeVisible();
  await page.keyboard.press('Escape');
  // At once: the closing one still covers it for a mouse.
  await chevron.dispatchEvent('click');
  await page.waitForTimeout(400);
  await expect(page.getByText('Export as PDF')).toBeVisible();
});

test('a menu at the left edge is whole, and leaves its button a name', async ({ page }) => {
  await section(page, 'Menus');
  const chevron = page.getByRole('button', { name: 'More exports, at the edge' });
  await chevron.click();
  const entry = page.getByRole('button', { name: 'Export as PDF' });
  await expect(entry).toBeVisible();
  await expect.poll(async () => (await entry.boundingBox())?.x).toBeGreaterThanOrEqual(8);

  await page.keyboard.press('Escape');
  await expect(entry).toBeHidden();
  const name = await page.getByText('PDF', { exact: true }).boundingBox();
  const end = await chevron.boundingBox();
  expect((name?.x ?? 0) + (name?.width ?? 0)).toBeLessThan(end?.x ?? 0);
});

test('one of many is searched on a screen of its own', async ({ page }) => {
  await section(page, 'Pickers');
  await page.getByRole('button', { name: 'State' }).click();
  await expect(page.getByRole('radio', { name: 'Maine' })).toBeChecked();
  await expect(page.getByRole('searchbox')).toBeFocused();
  await page.keyboard.type('new y');
  await page.getByRole('radio', { name: 'New York' }).click();
  await expect(page.getByRole('button', { name: 'State New York' })).toBeVisible();
});

test('a date is chosen by keyboard, within its limits', async ({ page }) => {
  await section(page, 'Pickers');
  await page.getByRole('button', { name: 'Mar 4, 2026' }).last().click();
  const day = (name: string) => page.getByRole('button', { name, exact: true });
  await expect(day('Wednesday, March 4, 2026')).toBeFocused();
  for (let week = 0; week < 4; week++) await page.keyboard.press('ArrowDown');
  // April has no books yet.
  await page.keyboard.press('ArrowDown');
  await expect(day('Tuesday, March 31, 2026')).toBeFocused();
  await page.keyboard.press('Enter');
  await day('Done').click();
  await expect(page.getByRole('button', { name: 'Mar 31, 2026' }).first()).toBeVisible();
});

test('a toast turns into the next one', async ({ page }) => {
  await section(page, 'Toasts of the kit');
  await page.getByRole('button', { name: 'Loading' }).click();
  const toast = (name: string) => page.getByRole('button', { name, exact: true });
  await expect(toast('Sending')).toBeVisible();
  await toast('It succeeded').click();
  await expect(toast('Sent')).toBeVisible();
  await expect(toast('Sending')).toBeHidden();
});

test('a toast with an action is also closed by keyboard', async ({ page }) => {
  await section(page, 'Toasts of the kit');
  await page.getByRole('button', { name: 'With an action' }).click();
  const toast = page.getByRole('button', { name: 'Card locked' });
  await expect(toast).toBeInViewport();
  await toast.focus();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Undo' })).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(toast).toBeHidden({ timeout: 3000 });
});

test('the next person in the same place is seen too', async ({ page }) => {
  await section(page, 'Avatars');
  await expect(page.getByText('NH', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Next person' }).click();
  // As wide as the initials before, so that nothing in the page is laid out anew.
  const initials = page.getByText('HN', { exact: true });
  await expect(initials).toBeVisible();
  await expect(initials.locator('..')).toHaveCSS('opacity', '1');
});

test('in large text a message keeps its words whole beside its action', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 800 });
  await section(page, 'Notices');
  await page.evaluate(() => deviceSimulator.fontScale.set(2));
  const title = page.getByText('Statement saved');
  await expect.poll(async () => (await title.boundingBox())?.width).toBeGreaterThan(180);
});
