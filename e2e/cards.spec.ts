import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, control, fillInAddress, signIn, waitForToast } from './app';

declare const deviceSimulator: DeviceSimulator;

const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).tap();
const choose = (page: Page, name: string) => page.getByRole('menuitem', { name }).tap();
const openedLinks = (page: Page) => page.evaluate(() => deviceSimulator.links.opened.get());

test('a card is found in the list, locked and unlocked, and has a menu that follows', async ({
  page,
}) => {
  const owner = aPerson('owner', 'lock');
  await signIn(page, owner, 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Wallet' }).tap();
  await press(page, 'Show all cards');
  await expect(page.getByText('2 virtual · 1 physical')).toBeVisible();
  await press(page, 'Open physical card, Physical ·· 4417');

  await control(page, owner, { operations: { BankingLockCard: 'cut' } });
  await press(page, 'Lock');
  await expect(page.locator('#root').getByText('Something went wrong.')).toBeVisible();
  await control(page, owner, { operations: { BankingLockCard: 'answerLost' } });
  await press(page, 'Lock');
  await expect(page.getByText('Purchases are declined while card is locked.')).toBeVisible();

  await press(page, 'More');
  await expect(page.getByRole('menuitem')).toHaveText(['Replace card', 'Spend limits']);
  await choose(page, 'Spend limits');
  const limits = page.getByRole('dialog', { name: 'Spend limits' });
  await expect(limits.getByText('$0.00 / $500.00')).toBeVisible();
  await limits.getByRole('button', { name: 'Close' }).tap();

  await press(page, 'Details');
  await expect(page.getByText('Billing address')).toBeVisible();
  await press(page, 'Done');

  await press(page, 'Unlock');
  await expect(page.getByRole('button', { name: 'Lock', exact: true })).toBeVisible();
  await press(page, 'More');
  await expect(page.getByRole('menuitem')).toHaveCount(3);
  await choose(page, 'Replace card');
  await expect
    .poll(() => openedLinks(page))
    .toEqual([expect.stringMatching(/\/store\/harbor-coffee\/finance\/cards\/8841207\/replace$/)]);
});

test('a card’s number is shown by its processor’s page, whose secret is neither stored nor logged', async ({
  page,
}) => {
  /** Everything that the app sends to servers or logs. */
  const said: string[] = [];
  page.on('request', (request) => said.push(request.postData() ?? ''));
  page.on('console', (message) => said.push(message.text()));
  const owner = aPerson('owner', 'number');
  await signIn(page, owner, 'Harbor Coffee');
  await page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://cards/8841936'));

  const failure = page.locator('#root').getByText('Something went wrong loading card details.');
  for (const mishap of [
    { operations: { BankingCreateCardDetailsEncryptedKey: 'answerLost' } },
    { files: { cardNumber: 500 } },
  ]) {
    await expect(failure).toBeHidden();
    await control(page, owner, { operations: {}, files: {}, ...mishap });
    await press(page, 'Details');
    await expect(failure).toBeVisible();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }

  await control(page, owner, { operations: {}, files: {} });
  await press(page, 'Details');
  const sheet = page.getByRole('dialog');
  await expect(sheet.frameLocator('iframe').getByText(/^(\d{4} ?){4}$/)).toBeVisible();
  await expect(sheet.getByLabel('Loading')).toHaveCount(0);
  const address = page.frames().find((frame) => frame.url().includes('/card_details/'));
  const [secret] = /ek_[\w-]+/.exec(address?.url() ?? '') ?? ['no secret'];
  await press(page, 'Done');
  await expect(sheet).toHaveCount(0);
  said.push(await page.evaluate(() => JSON.stringify(localStorage)));
  expect(secret).not.toBe('no secret');
  expect(said.join()).not.toContain(secret);
});

test('a card goes into the phone’s wallet once', async ({ page }) => {
  const owner = aPerson('owner', 'wallet');
  await page.clock.install();
  await signIn(page, owner, 'Harbor Coffee');
  await page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://cards/8841207'));
  const add = page.getByRole('button', { name: 'Add to Google Wallet' });
  const failure = page.locator('#root').getByText('Something went wrong.');

  for (const fault of ['cut', 'answerLost']) {
    await control(page, owner, { operations: { CreateEphemeralKey: fault } });
    await add.tap();
    await waitForToast(page, failure);
  }
  await control(page, owner, { operations: {} });
  await page.evaluate(() => deviceSimulator.walletAnswer.set('fail'));
  await add.tap();
  await expect(failure).toBeVisible();
  await page.evaluate(() => deviceSimulator.walletAnswer.set('add'));
  await add.tap();
  await expect.poll(() => page.evaluate(() => deviceSimulator.walletCards.get())).toEqual(['4417']);

  await press(page, 'Back');
  await page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://cards/8841207'));
  await expect(page.getByText('Recent transactions')).toBeVisible();
  await expect(add).toHaveCount(0);
});

test('a user without a physical card orders one from the list', async ({ page }) => {
  const rare = aPerson('rare', 'order');
  await signIn(page, rare, 'Paperless Press');
  await page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://cards'));
  await expect(page.getByText(/^\d virtual$/)).toBeVisible();
  await press(page, 'Add card');
  await choose(page, 'Ship physical card');
  await fillInAddress(page);
  await press(page, 'Ship card');
  await expect(page.getByText(/^\d virtual · 1 physical$/)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Add card' })).toHaveCount(0);
});
