import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, fillIn, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

const openNotification = (page: Page, data: Record<string, string>) =>
  page.evaluate((message) => deviceSimulator.push.open({ data: message }), data);

test('a link that came before the login opens after it', async ({ page }) => {
  await page.goto('/settings');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, aPerson('owner', 'link'));
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  await expect(page.getByRole('button', { name: 'Log out' })).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});

test('a notification for another store leads there by itself', async ({ page }) => {
  await signIn(page, aPerson('owner', 'push'), 'Harbor Coffee');
  await openNotification(page, {
    type: 'low_balance',
    shopDomain: 'harbor-roastery.shops.ledgora.localhost',
    businessId: 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c',
  });
  await expect(page.getByRole('button', { name: 'Harbor Roastery' })).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});

test('a notification that the last user couldn’t open doesn’t open for the next one', async ({
  page,
}) => {
  await page.goto('/');
  await openNotification(page, {
    type: 'low_balance',
    shopDomain: 'harbor-roastery.shops.ledgora.localhost',
  });
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, aPerson('guest', 'push-left'));
  await page.getByRole('button', { name: 'Back to login' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log out' }).click();
  await signIn(page, aPerson('solo', 'push-left'));
});
