import { expect, test } from '@playwright/test';
import { aPerson, signIn, triggerEvent } from './app';

test('money that was on its way arrives on the account, and in the wallet with it', async ({
  page,
}) => {
  const owner = aPerson('owner', 'accounts');
  await signIn(page, owner, 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await page.getByRole('button', { name: 'Main, ·· 4821, $24,318.62' }).click();
  await expect(page.getByLabel('The balance is $24,318.62')).toBeVisible();
  await expect(page.getByRole('img', { name: /^Balance of the last 30 days/ })).toBeVisible();

  await page.getByRole('button', { name: 'Pending funds, $3,550.00' }).click();
  const sheet = page.getByRole('dialog', { name: 'Pending funds' });
  await expect(sheet.getByText('First Coast Bank')).toBeVisible();
  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(sheet).toHaveCount(0);

  await triggerEvent(page, owner, 'settleTransfers');
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: /^Main/ }).click();
  await expect(page.getByLabel('The balance is $26,618.62')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('button', { name: 'Main, ·· 4821, $26,618.62' })).toBeVisible();
});
