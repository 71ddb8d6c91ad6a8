import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, browserOf, fillIn, setNetwork, signIn, startWithoutNetwork } from './app';

declare const deviceSimulator: DeviceSimulator;

const loginButton = (page: Page) => page.getByRole('button', { name: 'Log in with Vendrix' });
const inside = (page: Page) => expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();

/** Sets the fingerprint sensor's answer, also for the next start of the app. */
const answerSensor = (page: Page, answer: 'confirm' | 'cancel') =>
  page.evaluate((given) => {
    deviceSimulator.biometryAnswer.set(given);
    deviceSimulator.keep();
  }, answer);

test.beforeEach(async ({ page }) => {
  await signIn(page, aPerson('solo', 'session'));
});

test('opening the app offline keeps the user signed in', async ({ page }) => {
  await startWithoutNetwork(page);
  await loginButton(page).click();
  const dialog = page.getByRole('alertdialog');
  await expect(dialog.getByText('No internet connection')).toBeVisible();
  await dialog.getByRole('button', { name: 'OK' }).click();
  await setNetwork(page, 'on');
  await loginButton(page).click();
  await inside(page);
});

test('a declined fingerprint keeps the stored login until a user signs in', async ({ page }) => {
  await answerSensor(page, 'cancel');
  await page.reload();
  await loginButton(page).click();
  await browserOf(page).getByRole('button', { name: 'Cancel' }).click();
  await answerSensor(page, 'confirm');
  await loginButton(page).click();
  await inside(page);

  await answerSensor(page, 'cancel');
  await page.reload();
  await loginButton(page).click();
  await fillIn(page, aPerson('solo', 'another'));
  await inside(page);
});

test('a login as another user deletes the previous one’s data, but no record of payments', async ({
  page,
}) => {
  const left = () => page.evaluate(() => JSON.stringify(localStorage));
  await answerSensor(page, 'cancel');
  await page.reload();
  await loginButton(page).click();
  await fillIn(page, aPerson('owner', 'first'));
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  await inside(page);
  await expect.poll(left).toContain('harbor-coffee');

  await page.reload();
  await expect(loginButton(page)).toBeVisible();
  const payment = 'ledgora:OPEN_PAYMENTS_1';
  await page.evaluate((key) => localStorage.setItem(key, '{"endsAt":null}'), payment);
  await signIn(page, aPerson('solo', 'next'));
  expect(await left()).not.toMatch(/harbor|coffee/i);
  expect(await left()).toContain(payment);
});
