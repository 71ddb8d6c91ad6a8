import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import type { Pages } from '../src/app/simulator/pages.web';
import { aPerson, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;
declare const pages: Pages;

const barWidth = 48;

/** Rotates the phone to landscape, with the system's bar on the right or on the left. */
async function layDown(page: Page, side: 'left' | 'right' = 'right') {
  await page.setViewportSize({ width: 800, height: 360 });
  await page.evaluate(
    (bar) => deviceSimulator.insets.set({ top: 24, right: 0, bottom: 0, left: 0, ...bar }),
    { [side]: barWidth },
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
  test(`${what} can be continued after a rotation, and nothing overlaps`, async ({ page }) => {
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

test('in split screen a typed amount and a whole PIN are visible', async ({ page }) => {
  await signIn(page, aPerson('owner', 'split'), 'Harbor Coffee');
  await page.setViewportSize({ width: 360, height: 400 });
  await page.evaluate(() => pages.open('FundaraWithdraw'));
  await page.getByLabel('7', { exact: true }).tap();
  const amount = page.getByTestId('fundara-withdraw-amount');
  await expect(amount).toHaveText('$7');
  await expect(amount).toBeInViewport({ ratio: 1 });
  await page.goBack();
  await page.evaluate(() => pages.open('ResetPin', { cardId: '8841207' }));
  for (const digit of [1, 2, 3, 4])
    await expect(page.getByLabel(`Digit ${digit} of 4`)).toBeInViewport({ ratio: 1 });
});

test.describe('with motion', () => {
  test.use({ contextOptions: { reducedMotion: 'no-preference' } });

  test('the form of a transfer changes its layout at once', async ({ page }) => {
    await signIn(page, aPerson('owner', 'turned-shape'), 'Harbor Coffee');
    await page.evaluate(() => pages.open('MoveMoneySheet', { initialAction: 'send' }));
    const amount = page.getByTestId('move-money-content-amount-display');
    await expect(amount).toBeInViewport({ ratio: 1 });
    await amount.evaluate((element) => {
      addEventListener('animationstart', ({ target }) => {
        if (target instanceof Node && target.contains(element))
          element.dataset.isStretched = 'true';
      });
    });
    await layDown(page);
    const key = page.getByLabel('7', { exact: true });
    await expect.poll(async () => (await key.boundingBox())?.x).toBeGreaterThan(360);
    await key.tap();
    await expect(amount).toHaveText('$7');
    await expect(amount).not.toHaveAttribute('data-is-stretched');
  });
});

test('in landscape the whole card is visible, and its number', async ({ page }) => {
  await signIn(page, aPerson('owner', 'turned-card'), 'Harbor Coffee');
  await layDown(page);
  await page.evaluate(() => pages.open('Card', { cardId: '8841207' }));
  await expect(page.getByText('Mara Lindqvist ·· 4417')).toBeInViewport({ ratio: 1 });
  await page.evaluate(() => pages.open('CardDetails', { cardId: '8841936' }));
  const number = page
    .getByRole('dialog')
    .frameLocator('iframe')
    .getByText(/^(\d{4} ?){4}$/);
  await expect(number).toBeInViewport({ ratio: 1 });
});

test('a field in use keeps clear of the keyboard and of the title above it', async ({ page }) => {
  const keyboardHeight = 190;
  // Scrolls without animation: otherwise the field passes its final position on the way.
  await page.addInitScript(() => {
    const { scrollTo } = Element.prototype;
    Element.prototype.scroll = function (to?: ScrollToOptions | number) {
      if (typeof to === 'object') Reflect.apply(scrollTo, this, [{ ...to, behavior: 'instant' }]);
    };
  });
  await signIn(page, aPerson('owner', 'turned-field'), 'Harbor Coffee');
  await layDown(page);
  await page.evaluate((height) => {
    deviceSimulator.keyboardHeight.set(height);
    pages.open('AddRecipient');
  }, keyboardHeight);
  // The first field takes the focus a moment later.
  await expect(page.getByRole('textbox', { name: 'Legal name' })).toBeFocused();
  const close = await page.getByRole('button', { name: 'Close' }).boundingBox();
  const field = page.getByRole('textbox', { name: 'Account number' });
  await field.focus();
  await expect
    .poll(async () => {
      const { y = 0, height = 0 } = (await field.boundingBox()) ?? {};
      return close && y >= close.y + close.height && y + height <= 360 - keyboardHeight;
    })
    .toBe(true);

  // The keyboard's suggestions appear and disappear above its keys.
  await page.evaluate(() => deviceSimulator.fontScale.set(2));
  for (const height of [keyboardHeight + 10, keyboardHeight, keyboardHeight + 10]) {
    await page.evaluate((height) => deviceSimulator.keyboardHeight.set(height), height);
    await expect
      .poll(async () => {
        const box = await field.boundingBox();
        return box && Math.round(box.y + box.height);
      })
      .toBe(360 - height);
  }
});

test('an open list stays visible when the phone is rotated and rotated back', async ({ page }) => {
  await signIn(page, aPerson('owner', 'turned-list'), 'Harbor Coffee');
  await page.evaluate(() => pages.open('MoveMoneySheet', { initialAction: 'send' }));
  await page.getByRole('button', { name: /Select recipient/ }).tap();
  const recipient = page.getByRole('button', { name: /^Andina/ });
  await expect(recipient).toBeInViewport({ ratio: 1 });
  const upright = await recipient.boundingBox();
  await layDown(page);
  await expect(recipient).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 412, height: 915 });
  await page.evaluate(() => deviceSimulator.insets.set({ top: 0, right: 0, bottom: 0, left: 0 }));
  await expect.poll(() => recipient.boundingBox()).toEqual(upright);
});

test('the first choice of a long list is visible on a phone in landscape', async ({ page }) => {
  await signIn(page, aPerson('owner', 'turned-choices'), 'Harbor Coffee');
  await layDown(page);
  await page.evaluate(() => pages.open('AddRecipient'));
  await page.getByRole('button', { name: /^Wire transfer/ }).tap();
  await page.getByRole('button', { name: 'State' }).tap();
  await expect(page.getByRole('radio', { name: 'Alabama' })).toBeInViewport({ ratio: 1 });
});

test('a choice of many accounts for a draw can be closed on a phone in landscape', async ({
  page,
}) => {
  await signIn(page, aPerson('owner', 'turned-draw'), 'Harbor Coffee');
  await layDown(page);
  const question = /operation=FundaraLineWithdrawAvailableInfo/;
  const answer = page.waitForResponse(question);
  await page.evaluate(() => pages.open('FundaraWithdraw'));
  const response = await answer;
  const json = await response.json();
  const [one] = json.data.bankAccounts;
  json.data.bankAccounts = [1, 2, 3, 4, 5, 6].map((id) => ({ ...one, id: `${id}` }));
  const headers = response.headers();
  await page.route(question, (route) => route.fulfill({ headers, json }));
  await page.evaluate(() => pages.open('Main'));
  await page.evaluate(() => pages.open('FundaraWithdraw'));
  await page.getByRole('button', { name: /^Destination account/ }).tap();
  const close = page.getByRole('button', { name: 'Close destination selection' });
  await expect(close).toBeInViewport({ ratio: 1 });
});

test('the phone’s navigation bar covers no button', async ({ page }) => {
  await signIn(page, aPerson('owner', 'bar'), 'Harbor Coffee');
  const end = page.viewportSize()?.height ?? 0;
  await page.evaluate(
    (bottom) => deviceSimulator.insets.set({ top: 32, right: 0, bottom, left: 0 }),
    barWidth,
  );
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const lowerEdge = async (name: string) => {
    const { y = 0, height = 0 } = (await button(name).boundingBox()) ?? {};
    return y + height;
  };
  await page.evaluate(() => pages.open('ActivateCardSheet', { cardId: '8841207' }));
  await expect.poll(() => lowerEdge('Activate')).toBeGreaterThan(0);
  expect.soft(await lowerEdge('Activate')).toBeLessThanOrEqual(end - barWidth);
  await page.evaluate(() => pages.open('Main'));

  await page.evaluate(() => pages.open('FundaraWithdraw'));
  for (const digit of '1000') await page.getByLabel(digit, { exact: true }).tap();
  await button('Continue').tap();
  await button('Submit').tap();
  await expect(button('Draw details')).toBeVisible();
  expect.soft(await lowerEdge('Draw details')).toBeLessThanOrEqual(end - barWidth);
  await button('Draw details').tap();

  await layDown(page, 'left');
  for (const [name, label] of [
    ['AdminWebViewAccountAgreement', 'Back'],
    ['CheckDepositCapture', 'Close'],
  ] as const) {
    await page.evaluate((one) => pages.open(one), name);
    await expect(button(label)).toBeVisible();
    expect.soft((await button(label).boundingBox())?.x, name).toBeGreaterThanOrEqual(barWidth);
    await page.evaluate(() => pages.open('Main'));
  }
});

test('the login and the search keep clear of a bar at the side', async ({ page }) => {
  await page.goto('/');
  await layDown(page);
  const rightEdge = async (name: string) => {
    const button = page.getByRole('button', { name, exact: true });
    await expect(button).toBeInViewport({ ratio: 1 });
    const { x = 0, width = 0 } = (await button.boundingBox()) ?? {};
    return x + width;
  };
  expect.soft(await rightEdge('Log in with Vendrix')).toBeLessThanOrEqual(800 - barWidth);
  await signIn(page, aPerson('owner', 'side'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await page.getByRole('button', { name: 'Search' }).click();
  expect.soft(await rightEdge('Close search')).toBeLessThanOrEqual(800 - barWidth);
});
