import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import AxeBuilder from '@axe-core/playwright';
import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import type { Pages } from '../src/app/simulator/pages.web';
import { aPerson, control, enlarge, fillIn, holdTimers, signIn, truncatedNumbers } from './app';

declare const pages: Pages;
declare const deviceSimulator: DeviceSimulator;

/**
 * Returns serious barriers for users of a keyboard or a screen reader, and for users with low
 * vision.
 */
async function barriers(page: Page) {
  const { violations } = await new AxeBuilder({ page })
    // Web pages inside the app aren't part of it.
    .exclude('iframe')
    // In Chromium the keyboard can scroll any such region.
    .disableRules('scrollable-region-focusable')
    .analyze();
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}

/** Finds texts that don't use the app's typeface. */
const strangeTexts = (page: Page) =>
  page
    .locator('#root [dir=auto]')
    .evaluateAll((texts) =>
      texts
        .filter((text) => !getComputedStyle(text).fontFamily.startsWith('Inter'))
        .map((text) => text.outerHTML),
    );

// Parameters for the routes. Each route is tested as soon as it exists.
const sample = {
  bankAccountId: '7242025',
  cardId: '8841207',
  cardHolderId: '5108',
  cardHolderName: 'Mara Lindqvist',
  recipientId: '9301',
  transferDeliveryMethodId: '9402',
  dailyAtmWithdrawalLimit: { amount: '500', currencyCode: 'USD' },
  remainingDailyAtmWithdrawal: { amount: '120', currencyCode: 'USD' },
  deactivationDate: '2027-01-15',
  type: 'source',
  businessType: 'registeredBusiness',
  accountTypes: ['ledgoraBankAccount', 'externalAccount'],
  select: { type: 'ledgoraBankAccount', accountId: '' },
};
const beforeTheTabs = ['Welcome', 'Destinations', 'Main', 'Gallery'];
/** Their parameters are data that the screen before them has loaded. */
const afterOthers = [
  'AddToWalletSheet',
  'FundaraRatesSheet',
  'LineOfCreditPastDraws',
  'ToravelLendingDrawDetails',
];
const screens = path.join(__dirname, '../src/screens');
const pagesOf = (feature: string) =>
  readdirSync(path.join(screens, feature), { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('Route.ts'))
    .flatMap((file) => {
      const route = readFileSync(path.join(screens, feature, file), 'utf8');
      return [...route.matchAll(/'ledgora:.+',\n +name: '(\w+)'/g)].map(([, name]) => name ?? '');
    })
    .filter((name) => ![...beforeTheTabs, ...afterOthers].includes(name));

for (const feature of readdirSync(screens)) {
  const names = pagesOf(feature);
  if (names.length === 0) continue;
  test(`${feature}: ${names.join(', ')}`, async ({ page }) => {
    // Some features have a dozen screens.
    test.slow();
    await page.addInitScript(() =>
      localStorage.setItem(
        'ledgora:DEVICE_FLAG_OVERRIDE_VALUES',
        '{"ONBOARDING_ENABLED_FLAG":true}',
      ),
    );
    await signIn(page, aPerson('owner', `open-${feature}`), 'Harbor Coffee');
    await enlarge(page);
    // Without the permission, the notification settings show no switches.
    await page.evaluate(() => {
      const { permissions } = deviceSimulator;
      permissions.set({ ...permissions.get(), notifications: 'granted' });
    });
    for (const name of await page.evaluate(
      (all) => all.filter((one) => pages.names().includes(one)),
      names,
    )) {
      await page.evaluate(([one, params]) => pages.open(one, params), [name, sample] as const);
      await page.waitForLoadState('networkidle');
      // Undefined while the app shows its error screen.
      expect(
        await page.evaluate(() => pages.current()),
        `${name} can't be drawn: does "sample" lack what it has to be told?`,
      ).toBeDefined();
      expect.soft(await barriers(page), name).toEqual([]);
      expect.soft(await truncatedNumbers(page), `${name} cuts numbers off`).toEqual([]);
      expect.soft(await strangeTexts(page), `${name} has another typeface`).toEqual([]);
      await page.evaluate(() => pages.open('Main'));
    }
  });
}

test('a transaction has no accessibility barriers', async ({ page }) => {
  await signIn(page, aPerson('owner', 'open-transaction'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await page.getByRole('button', { name: /^Northeast Espresso Repair/ }).click();
  await expect(page.getByRole('dialog').getByText('$840.00').first()).toBeVisible();
  expect(await barriers(page)).toEqual([]);
});

test('sheets, menus and dialogs have no accessibility barriers', async ({ page }) => {
  const press = (name: string | RegExp) => page.getByRole('button', { name }).click();
  await page.goto('/');
  await press('Log in with Vendrix');
  await fillIn(page, aPerson('owner', 'open-windows'));
  await press('Open profile menu');
  await expect(page.getByRole('menuitem', { name: 'Log out' })).toBeVisible();
  expect.soft(await barriers(page), 'a menu').toEqual([]);

  await page.keyboard.press('Escape');
  await press('Harbor Coffee');
  await press('Settings');
  await press('Log out');
  await expect(page.getByRole('alertdialog', { name: /^Log out/ })).toBeVisible();
  expect.soft(await barriers(page), 'a dialog').toEqual([]);

  await press('Cancel');
  await page.evaluate(() => pages.open('AddRecipient'));
  await press(/^Wire transfer/);
  await press('State');
  await expect(page.getByRole('dialog', { name: 'State' })).toBeVisible();
  expect.soft(await barriers(page), 'a tray').toEqual([]);

  await page.keyboard.press('Escape');
  await page.evaluate(() => pages.open('Main'));
  for (const name of ['Move money', /^Send$/, 'Select recipient', /^Andina/, /^Wire transfer/])
    await press(name);
  for (const name of [/^5$/, 'Review', 'Add description']) await press(name);
  await expect(page.getByRole('dialog', { name: 'Add description' })).toBeVisible();
  expect.soft(await barriers(page), 'a card').toEqual([]);
});

test('a sheet’s title is read to its end, also where texts are large', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Log in with Vendrix' })).toBeVisible();
  await page.evaluate(() => {
    deviceSimulator.locales.set(['es-ES']);
    deviceSimulator.fontScale.set(2);
    pages.open('PendingCardDeactivation', { deactivationDate: '30 de septiembre de 2026' });
  });
  const title = page.getByRole('heading', { name: /^La tarjeta se desactiva/ });
  await expect(title).toBeVisible();
  const isWhole = (text: HTMLElement) =>
    text.scrollWidth <= text.clientWidth && text.scrollHeight <= text.clientHeight;
  expect(await title.evaluate(isWhole)).toBe(true);
});

test('what a field asks for is read to its end in the largest texts', async ({ page }) => {
  await signIn(page, aPerson('owner', 'labels'), 'Harbor Coffee');
  await enlarge(page);
  await page.evaluate(() => {
    deviceSimulator.locales.set(['tr-TR']);
    pages.open('AddRecipient');
  });
  const label = page.getByText('Takma ad (isteğe bağlı)', { exact: true });
  await expect(label).toBeVisible();
  expect(await label.evaluate((text) => text.scrollWidth <= text.clientWidth)).toBe(true);
});

test('screen readers announce a sheet in the user’s language', async ({ page }) => {
  await signIn(page, aPerson('owner', 'sheet-names'), 'Harbor Coffee');
  await page.evaluate(() => deviceSimulator.locales.set(['de-DE']));
  for (const [name, title] of [
    ['AccountDetails', 'Kontodaten'],
    ['ActivateCardSheet', 'Physische Karte'],
    ['CardDetails', 'Kartendaten'],
  ] as const) {
    await page.evaluate(([one, params]) => pages.open(one, params), [name, sample] as const);
    await expect(page.getByRole('dialog', { name: title, exact: true })).toBeVisible();
    await page.evaluate(() => pages.open('Main'));
  }
});

test('screen readers say each message of the app once', async ({ page }) => {
  // The time after which a message disappears.
  await holdTimers(page, 3500);
  await page.goto('/gallery?section=Frames');
  const spoken = page.locator('[role=status]:not([aria-live=off])');
  for (const kind of ['Success', 'Failure']) await page.getByRole('button', { name: kind }).click();
  await expect(spoken.locator('p')).toHaveCount(2);
  await expect(spoken).toHaveCount(1);
  // By default a status is read as a whole, with its earlier lines.
  await expect(spoken).toHaveAttribute('aria-atomic', 'false');
});

test('the login has no accessibility barriers', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Log in with Vendrix' })).toBeVisible();
  expect(await barriers(page)).toEqual([]);
});

test('all components have no accessibility barriers', async ({ page }) => {
  // The gallery shows every component, which takes long to check on a small machine.
  test.setTimeout(180_000);
  await page.goto('/gallery');
  await expect(page.getByRole('heading', { name: 'Web views' })).toBeAttached();
  expect(await barriers(page)).toEqual([]);
});

test('the keyboard reaches what is shown and nothing else', async ({ page }) => {
  await signIn(page, aPerson('owner', 'keyboard'), 'Harbor Coffee');
  await expect(page.getByText('Earns 3.45%')).toBeVisible();
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await expect(page.getByRole('button', { name: /^Payroll,/ })).toBeVisible();
  const reached: string[] = [];
  for (let stops = 0; stops < 15; stops++) {
    await page.keyboard.press('Tab');
    reached.push(await page.evaluate(() => document.activeElement?.ariaLabel ?? ''));
  }
  expect(reached).toContainEqual(expect.stringMatching(/^Payroll,/));
  expect(reached).not.toContain('Settings');
});

test('the keyboard leads from a wrong field to the next one, and out', async ({ page }) => {
  await signIn(page, aPerson('owner', 'next-field'), 'Harbor Coffee');
  await page.evaluate(() => pages.open('AddRecipient'));
  await expect(page.getByLabel('Legal name')).toBeFocused();
  await page.getByLabel('Routing number').focus();
  await page.keyboard.press('Tab');
  await expect(page.getByText('Enter the routing number')).toBeVisible();
  await expect(page.getByLabel('Account number')).toBeFocused();

  await page.keyboard.type('4');
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Keep editing' }).press('Enter');
  const form = page.getByRole('dialog', { name: 'Add recipient' });
  await expect(form).toBeFocused();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Discard' }).press('Enter');
  await expect(form).toHaveCount(0);
});

test('the keyboard can leave an endless list, and returns to the row that it opened', async ({
  page,
}) => {
  await signIn(page, aPerson('owner', 'return'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).press('Enter');
  const row = page.getByRole('button', { name: /^Northeast Espresso Repair/ });
  await row.press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).press('Enter');
  await expect(row).toBeFocused();

  await page.getByRole('button', { name: 'Search' }).focus();
  await page.keyboard.press('Shift+Tab');
  await expect(page.getByRole('button', { name: 'Move money' })).toBeFocused();
});

test('everything that the keyboard reaches is visible and has a name', async ({ page }) => {
  await signIn(page, aPerson('owner', 'stops'), 'Harbor Coffee');
  await page.evaluate(() => {
    const { permissions } = deviceSimulator;
    permissions.set({ ...permissions.get(), notifications: 'granted' });
  });
  for (const [name, last] of [
    ['Settings', 'Log out'],
    ['NotificationSettings', 'Withdrawal limit reached'],
    ['Recipients', 'Eli Novak'],
  ] as const) {
    await page.evaluate((one) => pages.open(one), name);
    await expect(page.getByLabel(last, { exact: true })).toBeVisible();
    const stop = page.locator(':focus');
    for (let stops = 0; stops < 15; stops++) {
      await page.keyboard.press('Tab');
      if ((await stop.count()) === 0) break;
      await expect(stop).toHaveAccessibleName(/./);
      await expect.poll(async () => (await stop.boundingBox())?.width).toBeGreaterThan(16);
    }
    await page.evaluate(() => pages.open('Main'));
  }
});

test('in large type the business has its whole name, clear of the settings', async ({ page }) => {
  await signIn(page, aPerson('owner', 'header'), 'Lindqvist Prints');
  await enlarge(page);
  const name = page.getByText('Lindqvist Prints', { exact: true }).first();
  await expect.poll(() => name.evaluate((text) => text.scrollWidth <= text.clientWidth)).toBe(true);
  const [switcher, settings] = await Promise.all(
    ['Lindqvist Prints', 'Settings'].map((one) =>
      page.getByRole('button', { name: one }).boundingBox(),
    ),
  );
  expect((switcher?.x ?? 0) + (switcher?.width ?? 0)).toBeLessThan(settings?.x ?? 0);
});

test('the way on can be reached under the largest texts of a small phone', async ({ page }) => {
  const owner = aPerson('owner', 'way-on');
  await signIn(page, owner, 'Harbor Coffee');
  await control(page, owner, { onboarding: 'initial' });
  await page.reload();
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  const wayOn = page.getByRole('button', { name: 'Continue in the admin' });
  await expect(wayOn).toBeVisible();
  await enlarge(page);
  await page.setViewportSize({ width: 320, height: 480 });
  await page.mouse.move(160, 300);
  await page.mouse.wheel(0, 2000);
  await expect(wayOn).toBeInViewport({ ratio: 1 });
});

test('the arrow keys go through a menu', async ({ page }) => {
  await page.goto('/gallery?section=Rows%20and%20cards');
  await page.getByRole('button', { name: 'More' }).last().click();
  const items = page.getByRole('menuitem');
  await expect(items).toHaveCount(2);
  for (const [key, item] of [
    ['ArrowDown', 1],
    ['ArrowDown', 0],
    ['ArrowUp', 1],
    ['Home', 0],
  ] as const) {
    await page.keyboard.press(key);
    await expect(items.nth(item)).toBeFocused();
  }
});
