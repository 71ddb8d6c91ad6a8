import type { DeviceSimulator } from '@ledgora/platform';
import { expect, test } from '@playwright/test';

declare const deviceSimulator: DeviceSimulator;

test.use({ contextOptions: { reducedMotion: 'no-preference' } });

test.beforeEach(async ({ page }) => {
  await page.goto('/gallery?section=Overlays');
});

for (const [name, title] of [
  ['sheet', 'Earnings rate'],
  ['tray', 'From account'],
] as const) {
  test(`a ${name} opens over the screen and closes by Escape`, async ({ page }) => {
    const opener = page.getByRole('button', { name: `Open ${name}` });
    for (const _round of [1, 2]) {
      await opener.click();
      await expect(page.getByText(title)).toBeInViewport();
      await page.screenshot({ path: `dist/gallery-${name}.png`, animations: 'allow' });
      await page.keyboard.press('Escape');
      await expect(page.getByText(title)).toBeHidden();
    }
  });
}

test('on a large screen a sheet opens next to its button', async ({ page }) => {
  await page.setViewportSize({ width: 1000, height: 700 });
  const opener = page.getByRole('button', { name: 'Open popover' });
  await opener.click();
  const popover = page.locator('#focused_sheet_content_container');
  await expect(popover.getByText('Account name')).toBeInViewport();
  const [above, below] = [await opener.boundingBox(), await popover.boundingBox()];
  expect(below?.y).toBeCloseTo((above?.y ?? 0) + (above?.height ?? 0) + 8, 0);
  await popover.getByRole('button', { name: 'Close' }).click();
  await expect(popover).toBeHidden();
});

test('a choice in a tray is taken and closes it', async ({ page }) => {
  await page.getByRole('button', { name: 'Open tray' }).click();
  await page.getByRole('radio', { name: 'Sales tax' }).click();
  await expect(page.getByText('From account')).toBeHidden();
  await page.getByRole('button', { name: 'Open tray' }).click();
  await expect(page.getByRole('radio', { name: 'Sales tax' })).toBeChecked();
});

test('a link within a text is followed by keyboard', async ({ page }) => {
  await page.getByRole('link', { name: 'terms' }).first().focus();
  await page.keyboard.press('Enter');
  await expect(page.getByText('Earnings rate')).toBeInViewport();
});

test('choices are taken by the space bar', async ({ page }) => {
  await page.goto('/gallery?section=Cells');
  for (const [role, name] of [
    ['radio', 'Every month'],
    ['checkbox', 'By itself'],
  ] as const) {
    const choice = page.getByRole(role, { name });
    await choice.focus();
    await page.keyboard.press(' ');
    await expect(choice).toBeChecked();
  }
});

test('what came with a motion stays in the layout when that is long over', async ({ page }) => {
  await page.clock.install();
  await page.goto('/gallery?section=Inputs');
  await page.getByText('Individual', { exact: true }).click();
  const panel = page.getByText('A person');
  await expect(page.getByText('A company')).toHaveCount(0);
  const below = page.getByText('text fields', { exact: true });
  await page.waitForTimeout(1000);
  const places = async () => [await panel.boundingBox(), await below.boundingBox()];
  const before = await places();
  expect(before).not.toContain(null);
  await page.clock.fastForward(2500);
  expect(await places()).toEqual(before);
});

test('the comma of an amount is drawn whole', async ({ page }) => {
  await page.goto('/gallery?section=Inputs');
  await page.evaluate(() => deviceSimulator.locales.set(['de-DE']));
  for (const label of ['5', 'Dezimalzeichen']) await page.getByLabel(label, { exact: true }).tap();
  const amount = page.getByTestId('amount');
  await expect(amount).toHaveText('$5,');
  const box = await amount.boundingBox();
  const clip = { x: 0, y: 0, width: 0, ...box, height: (box?.height ?? 0) + 8 };
  const picture = await page.screenshot({ clip });
  await amount.evaluate((text) => text.style.setProperty('overflow', 'visible'));
  expect(picture.equals(await page.screenshot({ clip }))).toBe(true);
});
