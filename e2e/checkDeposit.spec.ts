import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, control, hold, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const networkError = 'Network error occurred. Check your connection and try again.';

async function photograph(page: Page) {
  await button(page, 'Take photo').click();
  await expect(page.getByText('Back of check')).toBeVisible();
  await button(page, 'Take photo').click();
}

/** Opens the form from the tabs and takes the photos, which are then being uploaded. */
async function scan(page: Page) {
  await button(page, 'Move money').click();
  await button(page, 'Add').click();
  await button(page, 'Check').click();
  await button(page, 'Scan check').click();
  await photograph(page);
}

async function edit(page: Page, row: string, field: string, text: string) {
  await button(page, row).click();
  const editor = page.getByRole('dialog').filter({ has: page.getByLabel(field, { exact: true }) });
  await editor.getByLabel(field, { exact: true }).fill(text);
  await editor.getByRole('button', { name: 'Save' }).click();
  await expect(editor).toHaveCount(0);
}

async function fillIn(page: Page, amount: string, note: string) {
  await edit(page, 'Edit check amount', 'Amount', amount);
  await edit(page, 'Add description', 'Description', note);
}

async function expectOnce(page: Page, note: string, amount: string) {
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect(
    page.getByRole('button', { name: new RegExp(`^${note}, .*\\${amount}`) }),
  ).toHaveCount(1);
}

async function leaveSuccess(page: Page) {
  await expect(page.getByText('Check submitted')).toBeVisible();
  await button(page, 'Dismiss move money').click({ position: { x: 200, y: 100 } });
  await expect(page.getByText('Check submitted')).toHaveCount(0);
}

const bankError = 'We couldn’t do this right now. Try again later.';
const faults: [name: string, fault: string | number, message: string][] = [
  ['the request is lost', 'cut', networkError],
  ['the answer is lost', 'answerLost', networkError],
  ['the server breaks', 500, networkError],
  ['the bank refuses', 'userError', bankError],
  ['the bank refuses, and names a deposit', 'userErrorBesideId', bankError],
];

test('a check is deposited once, whatever gets lost', async ({ page }) => {
  test.slow();
  const person = aPerson('owner', 'check-faults');
  await signIn(page, person, 'Harbor Coffee');

  for (const [i, [name, fault, message]] of faults.entries())
    await test.step(name, async () => {
      const note = `Invoice ${i}`;
      await scan(page);
      await fillIn(page, `1${i}.50`, note);
      await control(page, person, { operations: { CreateCheckDeposit: fault } });
      await button(page, 'Confirm').click();
      const title = fault === 'userError' ? 'Check deposit failed' : 'Something went wrong';
      const dialog = page.getByRole('alertdialog', { name: title });
      await expect(dialog).toContainText(message);
      await dialog.getByRole('button', { name: 'OK' }).click();

      await control(page, person, { operations: {} });
      await button(page, 'Confirm').click();
      await leaveSuccess(page);
      await expectOnce(page, note, `$1${i}.50`);
    });
});

test('a check that got no answer is not deposited twice, even if it is changed and sent an hour later', async ({
  page,
}) => {
  const person = aPerson('owner', 'check-later');
  await signIn(page, person, 'Harbor Coffee');
  await scan(page);
  await fillIn(page, '12.50', 'Invoice 9');
  for (const fault of ['answerLost', 'userError']) {
    await control(page, person, { operations: { CreateCheckDeposit: fault } });
    await button(page, 'Confirm').click();
    await button(page, 'OK').click();
  }
  await control(page, person, { operations: {} });

  await page.evaluate(() =>
    deviceSimulator.clock.set(new Date(Date.now() + 61 * 60_000).toISOString()),
  );
  await button(page, 'Retake check images').click();
  await photograph(page);
  await edit(page, 'Invoice 9', 'Description', 'Invoice 10');
  await button(page, 'Confirm').click();
  await leaveSuccess(page);
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect(page.getByRole('button', { name: /^Invoice (9|10), .*\$12\.50/ })).toHaveCount(1);
});

test('while the bank is slow, nothing sends a check twice or closes the form', async ({ page }) => {
  test.slow();
  const person = aPerson('owner', 'check-slow');
  await signIn(page, person, 'Harbor Coffee');
  await scan(page);
  await fillIn(page, '12.50', 'Slow check');
  const answer = await hold(page, /operation=CreateCheckDeposit/);

  const confirm = button(page, 'Confirm');
  await expect(confirm).toBeEnabled();
  const box = await confirm.boundingBox();
  const place = [(box?.x ?? 0) + 100, (box?.y ?? 0) + 20] as const;
  await page.touchscreen.tap(...place);
  await page.touchscreen.tap(...place);
  await expect(confirm).toHaveAttribute('aria-busy', 'true');
  await page.evaluate(() => {
    deviceSimulator.backButton.press();
    deviceSimulator.links.follow('com.vendrix.banking://timeline');
  });
  await expect(confirm).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  answer();
  await expect(confirm).toHaveCount(0);
  await leaveSuccess(page);
  await expect(page.getByRole('tab', { name: 'Timeline', selected: true })).toBeVisible();
  await expectOnce(page, 'Slow check', '$12.50');
});

test('photos that failed to upload are sent or taken again, and another check follows', async ({
  page,
}) => {
  test.slow();
  const person = aPerson('owner', 'check-photos');
  await signIn(page, person, 'Harbor Coffee');
  const failure = page.getByRole('alertdialog', { name: 'Check deposit failed' });

  await control(page, person, { files: { upload: 500 } });
  await scan(page);
  await expect(failure).toContainText('Failed to upload check image. Please try again.');
  await button(page, 'OK').click();
  await control(page, person, { files: {} });
  await fillIn(page, '20', 'Sent again');
  await button(page, 'Confirm').click();
  await expect(page.getByText('Check submitted')).toBeVisible();

  await button(page, 'Add another').click();
  await page.evaluate(() => deviceSimulator.cameraView.set('blurred'));
  await button(page, 'Scan check').click();
  await photograph(page);
  await fillIn(page, '30', 'Taken again');
  await page.evaluate(() => deviceSimulator.cameraView.set('readable'));
  await button(page, 'Retake check images').click();
  await photograph(page);
  await expect(page.getByTestId('check-deposit-form-amount-display')).toHaveText('$30');
  await button(page, 'Confirm').click();
  await leaveSuccess(page);
  // The photos have been deleted from the phone.
  expect(await page.evaluate(() => Object.keys(deviceSimulator.files.get()))).toEqual([]);

  await expectOnce(page, 'Sent again', '$20');
  await expectOnce(page, 'Taken again', '$30');
});

test('the back button and links ask before they discard a check', async ({ page }) => {
  await signIn(page, aPerson('owner', 'check-back'), 'Harbor Coffee');
  const form = page.getByTestId('check-deposit-form');
  const ways = {
    back: () => page.evaluate(() => deviceSimulator.backButton.press()),
    link: () => page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://timeline')),
  };
  for (const [way, tab] of [
    ['back', 'Now'],
    ['link', 'Timeline'],
  ] as const) {
    await scan(page);
    await expect(form).toBeVisible();
    for (const answer of ['Keep going', 'Cancel']) {
      await ways[way]();
      await expect(page.getByText('Cancel adding a check?')).toBeVisible();
      await expect(form).toBeVisible();
      await button(page, answer).click();
      await expect(page.getByRole('alertdialog')).toHaveCount(0);
      // The dialog's window closes a moment later, and handles the back button until then.
      await expect(page.locator('[aria-modal=true]')).not.toHaveCount(2);
    }
    await expect(form).toHaveCount(0);
    await expect(page.getByRole('tab', { name: tab, selected: true })).toBeVisible();
  }
});
