import type { DeviceSimulator } from '@ledgora/platform';
import { expect, test } from '@playwright/test';
import { aPerson, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

test('a developer switches the debugger on and reads what the app does', async ({ page }) => {
  await page.goto('/');
  await page.evaluate(() => {
    deviceSimulator.internalBuild.set(true);
    deviceSimulator.keep();
  });
  await page.reload();
  await signIn(page, aPerson('solo', 'debugger'));
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Internal tools' }).click();
  await page.getByRole('switch', { name: 'In-app debugger' }).click();

  const pill = page.getByRole('button', { name: 'Open the debugger' });
  await expect(pill).toBeVisible();
  await page.waitForTimeout(600);
  const before = await pill.boundingBox();
  if (!before) throw new Error('The pill is nowhere');
  await page.mouse.move(before.x + 20, before.y + 20);
  await page.mouse.down();
  await page.mouse.move(300, 300, { steps: 5 });
  await page.mouse.move(350, 120, { steps: 5 });
  await page.mouse.up();
  // It stays a pill, and rests in the corner that it was dragged to.
  await expect.poll(async () => (await pill.boundingBox())?.x).toBeCloseTo(412 - 130 + 1, 0);
  expect((await pill.boundingBox())?.y).toBeLessThan(150);

  // No finger is back as soon as that; the browser's own press after a drag is.
  await page.waitForTimeout(200);
  await pill.click();
  await page.getByRole('button', { name: 'apollo', exact: true }).click();
  await page.getByPlaceholder('Search events...').fill('ELAPSEDTIME');
  const row = page.getByRole('button', { name: /^query / }).first();
  await row.click();
  await expect(row).toHaveAttribute('aria-expanded', 'true');
  await expect(page.getByText('"elapsedTime"').first()).toBeVisible();
  await page.getByRole('button', { name: 'Copy event to clipboard' }).click();
  await page.getByRole('button', { name: 'Clear', exact: true }).click();
  await expect(row).toBeHidden();
  await page.getByRole('button', { name: '[x] hide' }).click();
  await expect(pill).toBeVisible();
});
