import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, control, enter, fillInAddress, signIn, triggerEvent, waitForToast } from './app';

declare const deviceSimulator: DeviceSimulator;

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).tap();

test('a card is ordered once, shipped, and activated with its last digits', async ({ page }) => {
  const owner = aPerson('owner', 'new-card');
  await signIn(page, owner, 'Harbor Roastery');
  await page.getByRole('tab', { name: 'Wallet' }).tap();
  await press(page, /^Main/);

  await press(page, 'Ship physical card');
  await fillInAddress(page);
  const order = page.getByRole('dialog', { name: 'Physical card' });
  await expect(order.getByText('12 Long Wharf, Portland, ME, 04101')).toBeVisible();
  await control(page, owner, { operations: { OrderCard: 'answerLost' } });
  await press(page, 'Ship card');
  await expect(order).toHaveCount(0);
  const card = page.getByRole('button', { name: /^Physical/ });
  await expect(card).toHaveCount(1);
  await expect(card).toHaveAccessibleName('Physical, On the way');

  await triggerEvent(page, owner, 'shipCards');
  await card.tap();
  const sheet = page.getByRole('dialog', { name: 'Physical card' });
  await expect(sheet.getByText(/^Your card is expected to arrive at .* via USPS\.$/)).toBeVisible();
  const last4 = /·· (\d{4})/.exec(await sheet.innerText())?.[1] ?? '';
  await press(page, 'Activate');

  await enter(page, last4 === '0000' ? '1111' : '0000');
  await expect(page.getByText("The digits entered don't match your card")).toBeVisible();
  for (let i = 0; i < 4; i++) await page.getByLabel('Delete').tap();
  await enter(page, last4);
  await expect(page.getByText(/^Enter a 4-digit PIN/)).toBeVisible();
  await enter(page, '5937');
  await expect(page.getByText(/^Re-enter your PIN/)).toBeVisible();
  await control(page, owner, { operations: { BankingSetCardPinAndActivate: 'answerLost' } });
  await enter(page, '5937');
  await expect(page.locator('#root').getByText(/^Your card has been activated/)).toBeVisible();
});

test('a card gets another PIN, whatever happens on the way', async ({ page }) => {
  const owner = aPerson('owner', 'pin');
  await page.clock.install();
  await signIn(page, owner, 'Harbor Coffee');
  await page.evaluate(() =>
    deviceSimulator.links.follow('com.vendrix.banking://card/8841207/reset-pin'),
  );
  await expect(page.getByText('Choose a PIN')).toBeVisible();
  await enter(page, '5937');
  await expect(page.getByText('Re-enter your PIN')).toBeVisible();
  await enter(page, '5931');
  await expect(page.getByText("The PINs don't match. Try again")).toBeVisible();
  await press(page, 'Back');
  await expect(page.getByText('Choose a PIN')).toBeVisible();
  await enter(page, '5937');
  await expect(page.getByText('Re-enter your PIN')).toBeVisible();

  await control(page, owner, { operations: { BankingSetPin: 'userError' } });
  await enter(page, '5937');
  for (const operations of [{ BankingSetPin: 'answerLost' }, {}]) {
    // The message covers the button while it shows.
    const failure = page.locator('#root').getByText(/^Resetting PIN failed/);
    await waitForToast(page, failure);
    await control(page, owner, { operations });
    await press(page, 'Continue');
  }
  await expect(page.locator('#root').getByText('Your PIN has been updated')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});

for (const [phone, width, height, fontScale] of [
  ['on its side', 800, 360, 1],
  ['with large type', 360, 640, 2],
  ['on its side with large type', 800, 360, 2],
] as const)
  test(`on a phone ${phone} nothing covers the button that shows a PIN`, async ({ page }) => {
    await page.setViewportSize({ width, height });
    await signIn(page, aPerson('owner', `pin-${width}-${fontScale}`), 'Harbor Coffee');
    await page.evaluate((scale) => {
      deviceSimulator.fontScale.set(scale);
      deviceSimulator.links.follow('com.vendrix.banking://card/8841207/reset-pin');
    }, fontScale);
    await expect(page.getByText('Choose a PIN')).toBeInViewport({ ratio: 1 });
    await press(page, 'Show PIN');
    await press(page, 'Hide PIN');
    await enter(page, '5937');
    await expect(page.getByText('Re-enter your PIN')).toBeVisible();
    await enter(page, '5931');
    const message = page.getByText("The PINs don't match. Try again");
    await expect(message).toBeInViewport({ ratio: 1 });
    // The layout may change one frame later.
    await expect(async () => {
      const toggle = await page.getByRole('button', { name: 'Show PIN' }).boundingBox();
      const top = (await message.locator('..').boundingBox())?.y;
      expect((toggle?.y ?? 0) + (toggle?.height ?? 0)).toBeLessThanOrEqual(top ?? 0);
    }).toPass();
  });
