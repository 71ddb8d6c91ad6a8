import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, control, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

/** Disputes the payment on screen; the admin's page ends with `outcome`. */
async function dispute(page: Page, outcome: string) {
  const form = page.frameLocator('iframe').last();
  await form.getByLabel('In this trial').selectOption({ label: outcome });
  await form.getByRole('button', { name: 'Submit dispute' }).click();
}

/** The admin's page reports its result again while the app is still loading the new card. */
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

/** The lower edge of a sheet's content. */
const lowestScroller = (sheet: Element) =>
  Math.max(
    ...[...sheet.querySelectorAll('*')]
      .filter((element) => getComputedStyle(element).overflowY === 'auto')
      .map((element) => Math.round(element.getBoundingClientRect().bottom)),
  );

/** Opens the details of a payment with a card. */
async function openPayment(page: Page, person: string) {
  await signIn(page, person, 'Fair Claims Records');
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
  return sheet;
}

/** Opens the details, and the page on which the payment is disputed. */
async function openDispute(page: Page, name: string) {
  const sheet = await openPayment(page, aPerson('rare', name));
  await sheet.getByRole('button', { name: 'More options' }).click();
  await page.getByRole('menuitem', { name: 'Dispute transaction' }).click();
  return sheet;
}

test('a receipt whose connection breaks can be retried', async ({ page }) => {
  const person = aPerson('rare', 'receipt');
  const sheet = await openPayment(page, person);
  await control(page, person, { files: { receipt: ['cut'] } });
  await sheet.getByRole('button', { name: 'Info' }).click();
  await sheet.getByRole('button', { name: 'Try again' }).click();
  await expect(sheet.frameLocator('iframe').getByText('Vinyl Press')).toBeVisible();
  await expect(sheet.getByLabel('Loading')).toHaveCount(0);
  // After a rotation its end can still be reached.
  await page.setViewportSize({ width: 915, height: 412 });
  await expect(sheet.locator('iframe')).toBeInViewport({ ratio: 1 });
});

/** The receipt's page has a picture that never comes. */
async function addStalledPicture(page: Page) {
  await page.route('**/never.png', () => {});
  await page.addInitScript(() => {
    if (!location.pathname.includes('/receipts/')) return;
    addEventListener('DOMContentLoaded', () => {
      document.body.append(Object.assign(new Image(), { src: '/never.png' }));
    });
  });
}

test('a receipt can be read while its pictures are still loading', async ({ page }) => {
  const sheet = await openPayment(page, aPerson('rare', 'pictures'));
  await addStalledPicture(page);
  await sheet.getByRole('button', { name: 'Info' }).click();
  await expect(sheet.frameLocator('iframe').getByText('Vinyl Press')).toBeVisible();
  await expect(sheet.getByLabel('Loading')).toHaveCount(0);
});

test('the page of a server’s error stays covered, though it could be read', async ({ page }) => {
  const person = aPerson('rare', 'refused');
  const sheet = await openPayment(page, person);
  await addStalledPicture(page);
  await control(page, person, { files: { receipt: [500] } });
  await sheet.getByRole('button', { name: 'Info' }).click();
  await expect(sheet.frameLocator('iframe').getByText(/\S/).first()).toBeVisible();
  // By then the page would have reported that it can be read.
  await page.waitForTimeout(500);
  await expect(sheet.getByLabel('Loading')).toBeVisible();
});

test('a dispute is left without a question only while nothing has been entered', async ({
  page,
}) => {
  const sheet = await openDispute(page, 'begun');
  const form = page.frameLocator('iframe').last();
  const goBack = () => page.evaluate(() => deviceSimulator.backButton.press());
  await expect(form.getByLabel('Reason')).toBeVisible();
  await goBack();
  await expect(form.getByLabel('Reason')).toBeHidden();

  // The second time the web view may still have the document of the first.
  for (const reason of ['I was charged twice', 'I never got what I paid for']) {
    await sheet.getByRole('button', { name: 'More options' }).click();
    await page.getByRole('menuitem', { name: 'Dispute transaction' }).click();
    await form.getByLabel('Reason').selectOption(reason);
    // No user is quicker, but a test would be back before the app knows.
    await page.waitForTimeout(300);
    await goBack();
    await page.getByRole('button', { name: 'Keep editing' }).click();
    await expect(form.getByLabel('Reason')).toHaveValue(reason);
    await goBack();
    await page.getByRole('button', { name: 'Discard' }).click();
    await expect(form.getByLabel('Reason')).toBeHidden();
  }
});

test('a dispute is shown as submitted, even if its page never got the answer', async ({ page }) => {
  const sheet = await openDispute(page, 'unheard');
  const button = page.frameLocator('iframe').last().getByRole('button', { name: 'Submit dispute' });
  await button.evaluate(() => fetch(location.href, { method: 'POST', body: new FormData() }));
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(sheet.getByText('Dispute submitted')).toBeVisible();
});

test('a dispute that failed is told of soon, even where the new card can’t be loaded', async ({
  page,
}) => {
  await openDispute(page, 'failed');
  await page.route(/GetCardV3/, () => {});
  await dispute(page, 'The card is replaced, the dispute fails');
  await expect(page.getByText(/^We issued a new card, but/)).toBeVisible({ timeout: 20_000 });
});

test('a card payment is disputed, also when only half of it works at first', async ({ page }) => {
  const sheet = await openDispute(page, 'dispute');
  await reportTwice(page);
  await expect(page.getByText(/^We issued a new card ending 4402, but/)).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();

  // The web session has ended in the meantime.
  const form = page.frameLocator('iframe').last();
  await form.getByLabel('Reason').selectOption('I was charged twice');
  await page.context().clearCookies({ name: 'admin_session' });
  const isSignedIn = page.waitForResponse('**/login/webview?*');
  await dispute(page, 'The card is replaced, the dispute fails');
  await isSignedIn;
  await expect(form.getByLabel('Reason')).toHaveValue('I was charged twice');
  await form.getByRole('button', { name: 'Submit dispute' }).click();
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
