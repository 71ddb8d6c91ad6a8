import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, control, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

async function enter(page: Page, digits: string) {
  for (const digit of digits) await page.getByLabel(digit, { exact: true }).tap();
  await page.getByRole('button', { name: 'Continue' }).tap();
}

test('a card gets another PIN, whatever happens on the way', async ({ page }) => {
  const owner = aPerson('owner', 'pin');
  await page.goto('/');
  await signIn(page, owner, 'Harbor Coffee');
  await page.evaluate(() =>
    deviceSimulator.links.follow('com.vendrix.banking://card/8841207/reset-pin'),
  );
  await expect(page.getByText('Choose a PIN')).toBeVisible();
  await enter(page, '5937');
  await expect(page.getByText('Re-enter your PIN')).toBeVisible();
  await enter(page, '5931');
  await expect(page.getByText("The PINs don't match. Try again")).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).tap();
  await expect(page.getByText('Choose a PIN')).toBeVisible();
  await enter(page, '5937');
  await expect(page.getByText('Re-enter your PIN')).toBeVisible();

  await control(page, owner, { operations: { BankingSetPin: 'userError' } });
  await enter(page, '5937');
  for (const operations of [{ BankingSetPin: 'answerLost' }, {}]) {
    // It lies over the button while it shows.
    const failure = page.locator('#root').getByText(/^Resetting PIN failed/);
    await expect(failure).toBeVisible();
    await expect(failure).toBeHidden();
    await control(page, owner, { operations });
    await page.getByRole('button', { name: 'Continue' }).tap();
  }
  await expect(page.locator('#root').getByText('Your PIN has been updated')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});
