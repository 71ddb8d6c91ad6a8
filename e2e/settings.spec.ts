import type { DeviceSimulator } from '@ledgora/platform';
import { expect, test } from '@playwright/test';
import { aPerson, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

test('an alert that was switched on is on after a restart, once the phone allows notifications', async ({
  page,
}) => {
  const openAlerts = async () => {
    await page.getByRole('button', { name: 'Settings' }).click();
    await page.getByRole('button', { name: 'Notifications' }).click();
  };
  const alert = page.getByRole('switch', { name: 'Withdrawal limit reached' });

  await page.goto('/');
  // The app asks for the permission once the Now screen has been visible for a second.
  await page.evaluate(() => deviceSimulator.permissionAnswer.set('deny'));
  await signIn(page, aPerson('owner', 'alerts'), 'Harbor Coffee');
  await openAlerts();
  await expect(page.getByText('Notifications are turned off')).toBeVisible();
  await page.evaluate(() => {
    const { appState, permissions } = deviceSimulator;
    appState.set('background');
    permissions.set({ ...permissions.get(), notifications: 'granted' });
    appState.set('active');
    deviceSimulator.keep();
  });
  await expect(alert).not.toBeChecked();
  const saved = page.waitForResponse(/UpdateNotificationSetting/);
  await alert.click();
  await saved;

  await page.goto('/');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await openAlerts();
  await expect(alert).toBeChecked();
});

test('pressing the switch of an alert changes it once', async ({ page }) => {
  await signIn(page, aPerson('owner', 'switch'), 'Harbor Coffee');
  await page.evaluate(() => {
    const { permissions } = deviceSimulator;
    permissions.set({ ...permissions.get(), notifications: 'granted' });
  });
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Notifications' }).click();
  let changes = 0;
  page.on('request', (request) => {
    if (request.postData()?.includes('mutation UpdateNotificationSetting')) changes += 1;
  });
  await page.getByTestId('withdrawalLimitSwitch').click();
  const row = page.getByRole('switch', { name: 'Withdrawal limit reached' });
  await expect(row).toBeChecked();
  // By then a second request would have been sent.
  await page.waitForTimeout(300);
  expect(changes).toBe(1);
  // Keyboard users keep their place.
  await expect(row).toBeFocused();
});
