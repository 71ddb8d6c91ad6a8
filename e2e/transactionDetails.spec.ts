import { expect, type Page, test } from '@playwright/test';
import { aPerson, signIn } from './app';

/** Disputes the payment on screen, and lets it end on the page of the admin as `outcome` says. */
async function dispute(page: Page, outcome: string) {
  const form = page.frameLocator('iframe').last();
  await form.getByLabel('In this trial').selectOption({ label: outcome });
  await form.getByRole('button', { name: 'Submit dispute' }).click();
}

/** The admin's page says the same thing again while the app still looks up the new card. */
async function reportTwice(page: Page) {
  const form = page.frameLocator('iframe').last().getByLabel('In this trial');
  await form.evaluate(() => {
    const report = { operation: 'transactionDisputePartialFailure', replacementCardId: '8861105' };
    const { ReactNativeWebView } = window as unknown as {
      ReactNativeWebView: { postMessage(text: string): void };
    };
    for (const _ of [1, 2]) ReactNativeWebView.postMessage(JSON.stringify(report));
  });
}

/** How far down the content of a sheet reaches. */
const lowestScroller = (sheet: Element) =>
  Math.max(
    ...[...sheet.querySelectorAll('*')]
      .filter((element) => getComputedStyle(element).overflowY === 'auto')
      .map((element) => Math.round(element.getBoundingClientRect().bottom)),
  );

/** Opens the payment's details, with its menu. */
async function openPayment(page: Page, name: string) {
  await page.goto('/');
  await signIn(page, aPerson('rare', name), 'Fair Claims Records');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  const payment = page.getByRole('button', { name: /^Vinyl Press/ });
  await expect(async () => {
    await page.mouse.move(200, 500);
    await page.mouse.wheel(0, 300);
    await expect(payment).toBeVisible({ timeout: 300 });
  }).toPass();
  await payment.click();
  const sheet = page.getByRole('dialog', { name: 'Card purchase' });
  await expect.poll(() => sheet.evaluate(lowestScroller)).toBe(915);
  await sheet.getByRole('button', { name: 'More options' }).click();
  return sheet;
}

test('a dispute counts, even if its page never got the answer', async ({ page }) => {
  const sheet = await openPayment(page, 'unheard');
  await page.getByRole('menuitem', { name: 'Dispute transaction' }).click();
  const button = page.frameLocator('iframe').last().getByRole('button', { name: 'Submit dispute' });
  await button.evaluate(() => fetch(location.href, { method: 'POST', body: new FormData() }));
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(sheet.getByText('Dispute submitted')).toBeVisible();
});

test('a card payment is disputed, also when only half of it works at first', async ({ page }) => {
  const sheet = await openPayment(page, 'dispute');
  await page.getByRole('menuitem', { name: 'Dispute transaction' }).click();
  await reportTwice(page);
  await expect(page.getByText(/^We issued a new card ending 4402, but/)).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await dispute(page, 'The card is replaced, the dispute fails');
  await expect(page.getByText(/^We issued a new card ending \d{4}, but/)).toBeVisible();

  await page.getByRole('button', { name: 'Try again' }).click();
  await dispute(page, 'The dispute is submitted, no card comes');
  await expect(page.getByText("Couldn't issue a card")).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).click();

  await expect(sheet.getByText('Dispute submitted')).toBeVisible();
  await sheet.getByRole('button', { name: 'More options' }).click();
  await expect(page.getByRole('menuitem', { name: 'Contact support' })).toBeVisible();
  await expect(page.getByRole('menuitem', { name: 'Dispute transaction' })).toHaveCount(0);
});
