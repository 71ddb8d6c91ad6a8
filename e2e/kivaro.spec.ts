import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, control, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

const assistant = (page: Page) =>
  page.locator('iframe:not([srcdoc], [title="Sign in"])').filter({ visible: true }).contentFrame();
const press = (page: Page, name: string) =>
  assistant(page).getByRole('button', { name, exact: true }).click();

async function start(page: Page, name: string) {
  await page.addInitScript(() =>
    localStorage.setItem(
      'ledgora:DEVICE_FLAG_OVERRIDE_VALUES',
      JSON.stringify({ KIVARO_ENABLED_FLAG: true }),
    ),
  );
  await signIn(page, aPerson('owner', name), 'Harbor Coffee');
}

test('the assistant knows the previous screen and opens others', async ({ page }) => {
  await start(page, 'assistant');
  const open = () => page.getByRole('button', { name: 'Ask Kivaro' }).click();
  await open();
  await expect(assistant(page).getByText('You came from Now (/now).')).toBeVisible();

  const question = assistant(page).getByLabel('Your question');
  for (const [text, answer] of [
    ['Where is my money?', /^You have \$[\d,]+\.\d\d in your accounts\.$/],
    ['What does a wire cost?', /^A wire costs \$/],
  ] as const) {
    await question.fill(text);
    await press(page, 'Ask');
    await expect(assistant(page).getByText(answer)).toBeVisible();
    // The web session ends before the next question.
    await page.context().clearCookies({ name: 'admin_session' });
  }
  await assistant(page)
    .locator('body')
    .evaluate(() => {
      const { fetch } = window;
      window.fetch = async () => {
        window.fetch = fetch;
        // The connection is lost in the middle of the answer.
        return new Response(new ReadableStream({ start: (answer) => answer.error() }));
      };
    });
  await press(page, 'Ask');
  await expect(assistant(page).getByText('Please try again in a moment.')).toBeVisible();
  await press(page, 'Ask');
  await expect(assistant(page).getByText(/^A wire costs \$/)).toBeVisible();
  await press(page, 'Clear the question');
  await expect(question).toHaveValue('');
  await question.fill('Kept');
  await page.evaluate(() => deviceSimulator.keyboardHeight.set(300));
  await expect(assistant(page).locator('html')).toHaveAttribute('mobile-keyboard-visible', 'true');

  await press(page, 'Not now');
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
  await page.evaluate(() => deviceSimulator.keyboardHeight.set(0));
  await open();
  await expect(assistant(page).locator('html')).toHaveAttribute('mobile-keyboard-visible', 'false');
  await expect(question).toHaveValue('Kept');

  await press(page, 'Show my accounts');
  await expect(page.getByRole('tab', { name: 'Wallet', selected: true })).toBeVisible();
  await open();
  await expect(assistant(page).getByText('You came from Wallet (/wallet).')).toBeVisible();
  await press(page, 'Close');
  await expect(page.getByRole('tab', { name: 'Wallet', selected: true })).toBeVisible();
});

test('an assistant that doesn’t load can be retried', async ({ page }) => {
  await start(page, 'missing');
  await control(page, aPerson('owner', 'missing'), { files: { adminPage: 'stalled' } });
  await page.getByRole('button', { name: 'Ask Kivaro' }).click();
  const retry = page.getByRole('button', { name: 'Try again' });
  await expect(retry).toBeVisible();
  await expect(page.getByRole('button', { name: 'Back' })).toBeVisible();
  await control(page, aPerson('owner', 'missing'), { files: {} });
  await retry.click();
  await expect(assistant(page).getByText('You came from Now (/now).')).toBeVisible();
  await expect(retry).toBeHidden();
});

test('a reloaded assistant gets the phone’s insets again', async ({ page }) => {
  await start(page, 'anew');
  await page.evaluate(() => deviceSimulator.insets.set({ top: 32, right: 0, bottom: 24, left: 0 }));
  await page.getByRole('button', { name: 'Ask Kivaro' }).click();
  const fresh = assistant(page).locator('html:not([data-old])');
  await expect(fresh).toHaveAttribute('style', /--rn-safe-area-top: 32px/);
  await fresh.evaluate((html) => {
    html.dataset.old = '';
    location.reload();
  });
  await expect(fresh).toHaveAttribute('style', /--rn-safe-area-top: 32px/);
});

test('a narrow phone has room for the tabs and the buttons beside them', async ({ page }) => {
  await start(page, 'narrow');
  await page.setViewportSize({ width: 320, height: 640 });
  await expect(page.getByRole('tablist')).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('button', { name: 'Move money' })).toBeInViewport({ ratio: 1 });
});
