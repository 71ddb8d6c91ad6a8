/*
 * Walks through the app's embedded web pages in a browser stripped of two newer APIs and given an
 * odd language list. The hook prepares each page before the test opens it. The test then enters
 * sign-in twice, leaving it once by the back button and completing it the second time, and finally
 * goes back through the history step by step.
 */
import { expect, test } from '@playwright/test';
import { aPerson, browserOf, fillIn, holdTimers } from './app';

/** Removes what Safari and last year's Firefox lack, and the language, as on some Linux systems. */
test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    Reflect.deleteProperty(window, 'navigation');
    Reflect.deleteProperty(Element.prototype, 'moveBefore');
    Object.defineProperty(Navigator.prototype, 'languages', { get: () => ['C'] });
  }),
);

test('web pages can be opened and left in older browsers', async ({ page }) => {
  // After these times the app would give up loading a page.
  await holdTimers(page, 5000, 10_000);
  await page.goto('/terms/cardholder');
  const logIn = page.getByRole('button', { name: 'Log in with Vendrix' });
  await logIn.click();
  await expect(browserOf(page).getByLabel('Email')).toBeVisible();
  await page.goBack();
  // Counts hidden frames too, so this passes only when the frame is out of the document.
  await expect(page.locator('iframe[title="Sign in"]')).toHaveCount(0);

  await logIn.click();
  await fillIn(page, aPerson('owner', 'older-browser'));
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  // A locator is looked up anew at each use, so `inside` means whichever matching frame is visible
  // at that moment, also after a link or a step back.
  const inside = page
    .locator('iframe:not([srcdoc], [title="Sign in"])')
    .filter({ visible: true })
    .contentFrame();
  const stands = (text: string) => expect(inside.getByText(text)).toBeVisible();
  await stands('The card belongs to');
  await inside.getByRole('link', { name: 'To your store' }).click();
  await stands('Best seller');
  await page.goBack();
  await stands('The card belongs to');
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});
