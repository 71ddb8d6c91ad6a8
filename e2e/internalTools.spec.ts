import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

async function openInternalTools(page: Page, person: string) {
  await page.goto('/');
  await page.evaluate(() => {
    deviceSimulator.internalBuild.set(true);
    deviceSimulator.keep();
  });
  await page.reload();
  await signIn(page, person);
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Internal tools' }).click();
}

test('a developer switches the debugger on and reads what the app does', async ({ page }) => {
  await openInternalTools(page, aPerson('solo', 'debugger'));
  await page.getByRole('switch', { name: 'In-app debugger' }).click();

  const pill = page.getByRole('button', { name: 'Open the debugger' });
  // Playwright only hovers over an element that has stopped moving.
  await pill.hover();
  const before = await pill.boundingBox();
  if (!before) throw new Error('The pill is nowhere');
  await page.mouse.move(before.x + 20, before.y + 20);
  await page.mouse.down();
  await page.mouse.move(300, 300, { steps: 5 });
  await page.mouse.move(350, 120, { steps: 5 });
  await page.mouse.up();
  // It is still a pill, in the corner that it was dragged to.
  await expect.poll(async () => (await pill.boundingBox())?.x).toBeCloseTo(412 - 130 + 1, 0);
  expect((await pill.boundingBox())?.y).toBeLessThan(150);

  // Skips the click that the browser sends after a drag. A finger would take longer to press again.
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

  // It is also available while a required update blocks the app.
  await page.route(/mobile_client_min_version/, (route) =>
    route.fulfill({
      json: { android: '99.0.0' },
      headers: { 'access-control-allow-origin': '*' },
    }),
  );
  await page.reload();
  await expect(page.getByText('Time for an update')).toBeVisible();
  await expect(pill).toBeVisible();
});

test('flags are switched on the phone itself, and stay', async ({ page }) => {
  await openInternalTools(page, aPerson('solo', 'flags'));
  for (const name of ['Onboarding', 'Kivaro']) await page.getByRole('switch', { name }).click();
  await page.getByRole('radio', { name: 'CheckDeposits: Off' }).click();
  const back = page.getByRole('button', { name: 'Back' });
  await back.click();
  await back.click();
  await expect(page.getByRole('button', { name: 'New business flow' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Kivaro' })).toBeVisible();
  await page.getByRole('button', { name: 'Move money' }).click();
  await page.getByRole('button', { name: 'Add' }).click();
  // With check deposits off only one way to add money is left, so the form opens at once.
  await expect(page.getByRole('heading', { name: 'Add' })).toBeVisible();

  await page.reload();
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await expect(page.getByRole('button', { name: 'New business flow' })).toBeVisible();
});
