import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import type { Pages } from '../src/app/simulator/pages.web';
import { aPerson, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;
declare const pages: Pages;

const barWidth = 48;

/** Lays the phone on its side, where the system's bar stands at the right. */
async function layDown(page: Page) {
  await page.setViewportSize({ width: 800, height: 360 });
  await page.evaluate(
    (right) => deviceSimulator.insets.set({ top: 24, right, bottom: 0, left: 0 }),
    barWidth,
  );
}

const forms = [
  {
    what: 'a transfer',
    open: (page: Page) =>
      page.evaluate(() => pages.open('MoveMoneySheet', { initialAction: 'send' })),
    typed: (page: Page) => page.getByTestId('move-money-content-amount-display'),
    needed: (page: Page) => page.getByRole('button', { name: /Select recipient/ }),
  },
  {
    what: 'a draw',
    open: (page: Page) => page.evaluate(() => pages.open('FundaraWithdraw')),
    typed: (page: Page) => page.getByTestId('fundara-withdraw-amount'),
    needed: (page: Page) => page.getByText(/^Deposit to/),
  },
  {
    what: 'a PIN',
    open: (page: Page) => page.evaluate(() => pages.open('ResetPin', { cardId: '8841207' })),
    needed: (page: Page) => page.getByRole('button', { name: 'Show PIN' }),
  },
];
for (const { what, open, typed, needed } of forms)
  test(`${what} is typed further on a phone that was turned, and nothing lies over anything`, async ({
    page,
  }) => {
    await page.goto('/');
    await signIn(page, aPerson('owner', `turned-${what.replace(/\W/g, '')}`), 'Harbor Coffee');
    await open(page);
    const key = (label: string) => page.getByLabel(label, { exact: true });
    await key('5').tap();
    await layDown(page);
    await key('9').tap();
    if (typed) {
      await expect(typed(page)).toHaveText('$59');
      await expect(typed(page)).toBeInViewport({ ratio: 1 });
    }
    const row = needed(page);
    await expect(row).toBeInViewport({ ratio: 1 });
    const { x = 0, width = 0 } = (await row.boundingBox()) ?? {};
    for (const label of [...'1234567890', 'Delete']) {
      const box = await key(label).boundingBox();
      expect(box?.x, label).toBeGreaterThanOrEqual(x + width);
      expect((box?.x ?? 0) + (box?.width ?? 0), label).toBeLessThanOrEqual(800 - barWidth);
    }
  });
