import { expect, test } from '@playwright/test';
import { aPerson, browserOf, control, fillIn, signIn, startWithoutNetwork } from './app';

test.beforeEach(async ({ page }) => {
  await page.goto('/');
});

test('cancelling the sign-in leads back without a message', async ({ page }) => {
  const login = page.getByRole('button', { name: 'Log in with Vendrix' });
  await login.click();
  await browserOf(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(login).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('each failure has its own message', async ({ page }) => {
  const owner = aPerson('owner', 'failures');
  const login = page.getByRole('button', { name: 'Log in with Vendrix' });
  const dialog = page.getByRole('alertdialog');
  const read = async (title: string) => {
    await expect(dialog.getByText(title)).toBeVisible();
    await dialog.getByRole('button', { name: 'OK' }).click();
    await expect(dialog).toHaveCount(0);
  };

  await login.click();
  await browserOf(page).getByRole('button', { name: 'Deny' }).click();
  await read('Something went wrong');

  await control(page, owner, { idTokenExpiry: 'wrong' });
  await login.click();
  await fillIn(page, owner);
  await read('Your device time is incorrect');

  await startWithoutNetwork(page);
  await login.click();
  await read('No internet connection');
});

test('a push code authenticates the user; without one the browser does', async ({ page }) => {
  const owner = aPerson('owner', 'proof');
  const trusted = page.waitForResponse(/=enrollTrustedDevice/i);
  await signIn(page, owner, 'Harbor Coffee');
  await trusted;
  await control(page, owner, { stepUp: 'push' });
  // The list's prefetch would otherwise ask for the next proof before the Wallet does.
  const fetchedAhead = page.waitForResponse(/=GetViewerCardIds/);
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await page.getByText('Verifying').waitFor();
  await expect(page.getByRole('heading', { name: 'Today' })).toBeVisible();
  await fetchedAhead;

  await control(page, owner, { deviceTrusted: false });
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await fillIn(page, owner);
  await expect(page.getByText('Payroll')).toBeVisible();
});

test('another user can’t authenticate for the one who is signed in', async ({ page }) => {
  const owner = aPerson('owner', 'mismatch');
  await signIn(page, owner, 'Harbor Coffee');
  await page.getByLabel(/^Your balance/).waitFor();
  await control(page, owner, { stepUp: 'browser' });
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await fillIn(page, aPerson('solo', 'mismatch'));
  await page.getByRole('button', { name: 'Try again' }).click();
  await fillIn(page, owner);
  await expect(page.getByRole('heading', { name: 'Today' })).toBeVisible();
});
