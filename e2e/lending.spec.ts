import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import type { Pages } from '../src/app/simulator/pages.web';
import { aPerson, control, signIn, triggerEvent } from './app';

declare const deviceSimulator: DeviceSimulator;
declare const pages: Pages;

const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).click();

/** Only employees see the line of credit in the wallet. */
async function startAsColleague(page: Page) {
  await page.goto('/');
  await page.evaluate(() => {
    deviceSimulator.internalBuild.set(true);
    deviceSimulator.keep();
  });
  await page.reload();
}

test('from an offer by way of a verification to money on the account', async ({ page }) => {
  const person = aPerson('owner', 'lending');
  await startAsColleague(page);
  await signIn(page, person, 'Harbor Roastery');
  await control(page, person, { creditIdentityCheck: 'unknownWithReference' });
  await page.getByText('Fundara Line').click();
  await press(page, 'Apply');

  const check = page.frameLocator('iframe:visible');
  await check.getByLabel('Date of birth').fill('1984-05-01');
  await check.getByLabel('Last four digits of your SSN').fill('4821');
  await check.getByRole('button', { name: 'Verify' }).click();

  await press(page, 'Agree and submit');
  await press(page, /^Fundara/);
  await press(page, 'Draw');
  for (const digit of '1500') await page.getByLabel(digit, { exact: true }).tap();
  await press(page, 'Continue');
  await press(page, 'Submit');
  await expect(page.getByText('Draw submitted')).toBeVisible();
  await press(page, 'Draw details');

  // A second payout of the same draw changes nothing.
  await triggerEvent(page, person, 'payDraws');
  await triggerEvent(page, person, 'payDraws');
  await press(page, /^Line balance, \$/);
  await press(page, /^Draw, /);
  await expect(page.getByText('To be paid')).toBeVisible();
  await press(page, 'Close draw details');

  const wallet = page.getByRole('tab', { name: 'Wallet' });
  await wallet.click();
  await press(page, /^Main/);
  await expect(page.getByLabel('The balance is $1,500.00')).toBeVisible();
});

test('an agreement whose answer was lost shows its real status after a restart', async ({
  page,
}) => {
  const person = aPerson('owner', 'agreed');
  await signIn(page, person, 'Harbor Roastery');
  await page.getByText('Fundara Line').click();
  await press(page, 'Apply');
  await page.getByRole('button', { name: 'Agree and submit' }).waitFor();
  await control(page, person, {
    operations: { ActivateFundaraLineAccount: 'answerLost', FundaraLineAcceptanceFlowState: 500 },
  });
  await press(page, 'Agree and submit');
  await page
    .locator('#root')
    .getByText(/^We couldn’t update your Fundara application/)
    .waitFor();
  await control(page, person, { operations: {} });
  await page.reload();
  await press(page, 'Log in with Vendrix');
  await page.getByRole('tab', { name: 'Now' }).waitFor();
  await page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://fundara-offer'));
  await expect(
    page.locator('#root').getByText('Your Fundara application has been submitted.'),
  ).toBeVisible();
});

test('on the lowest phones, also in larger type, a refused amount hides nothing of the account', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn(page, aPerson('owner', 'low-draw'), 'Harbor Coffee');
  await page.evaluate(() => {
    deviceSimulator.insets.set({ top: 24, bottom: 48, left: 0, right: 0 });
    deviceSimulator.fontScale.set(1.5);
    pages.open('FundaraWithdraw');
  });
  for (const digit of '99999') await page.getByLabel(digit, { exact: true }).tap();
  await expect(page.getByText(/^Request up to/)).toBeVisible();
  await expect(page.getByText('·· 4821').last()).toBeInViewport({ ratio: 1 });
});

test('Escape closes the list of accounts over a draw, and leaves the draw', async ({ page }) => {
  await startAsColleague(page);
  await signIn(page, aPerson('rare', 'draw-escape'), 'Twin Harbor Boats');
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await press(page, /^Fundara/);
  await press(page, 'Draw');
  for (const digit of '1500') await page.getByLabel(digit, { exact: true }).tap();
  await press(page, /^Destination account/);
  const list = page.getByRole('heading', { name: 'Add to' });
  await expect(list).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(list).toHaveCount(0);
  await expect(page.getByTestId('fundara-withdraw-amount')).toHaveText(/1,500/);
});

test('each draw shows its status, and the rates show when they change', async ({ page }) => {
  await startAsColleague(page);
  await signIn(page, aPerson('owner', 'draws'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await press(page, /^Fundara/);
  await press(page, /^Line balance, \$/);
  await press(page, /^Second grinder/);
  await expect(page.getByRole('dialog').getByText('Repaying')).toBeVisible();
  // The rate of a real draw isn't known yet.
  await expect(page.getByText('Interest rate')).toBeHidden();
  await press(page, 'Close draw details');

  await press(page, 'Repaying');
  await press(page, /^Rate for new draws, .*%/);
  await expect(page.getByText('Last month')).toBeVisible();
  await press(page, 'Close rate details');
  await press(page, 'View past draws');
  await press(page, /^Delivery van/);
  await expect(page.getByText('This draw request was not approved by Webbank')).toBeVisible();
});
