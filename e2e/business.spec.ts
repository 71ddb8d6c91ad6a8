import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, fillIn, hold, setNetwork, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

const coffee = '6f2d1c94-8b07-4e35-a1d6-3c90be57f412';
const roastery = {
  shopDomain: 'harbor-roastery.shops.ledgora.localhost',
  businessId: 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c',
};

const openNotification = (page: Page, data: Record<string, string>) =>
  page.evaluate((message) => deviceSimulator.push.open({ data: message }), data);

test('a request that waits for authentication goes to its own business, also after a switch', async ({
  page,
}) => {
  const sent: string[] = [];
  await page.route(/operation=UpdateMerchantAction/, (route) => {
    sent.push(route.request().url());
    const errors = ['STALE_AUTHENTICATION', 'MISSING_PUSH_CODE'].map((code) => ({
      message: code,
      extensions: { code },
    }));
    return sent.length === 1
      ? route.fulfill({
          json: { data: null, errors },
          headers: { 'access-control-allow-origin': '*' },
        })
      : route.continue();
  });
  await signIn(page, aPerson('owner', 'proof-switch'), 'Harbor Coffee');
  await page.getByText('Authentication in progress').waitFor();

  await openNotification(page, { type: 'low_balance', ...roastery });
  await expect(page.getByRole('button', { name: 'Harbor Roastery' })).toBeVisible();
  const repeated = page.waitForRequest(
    (request) => request.headers()['ledgora-auth-push-code'] === '123456',
  );
  await page.evaluate(() => deviceSimulator.push.receive({ data: { push_code: '123456' } }));
  expect((await repeated).url()).toContain(`/banking/businesses/${coffee}/`);
});

test('a notification about a card of another store leads to the card, with its store below', async ({
  page,
}) => {
  await signIn(page, aPerson('owner', 'card-push'), 'Harbor Coffee');
  await page.getByRole('button', { name: 'Settings' }).click();
  await openNotification(page, {
    type: 'card_purchase_declined_spending_limit',
    cardId: '8850040',
    shopDomain: 'lindqvist-prints.shops.ledgora.localhost',
    businessId: '2b90d6f3-e471-4c0e-9d35-af8816c7520e',
  });
  await expect(page.getByRole('heading', { name: 'Physical' })).toBeVisible();
  await expect(page.getByText(/·· 5530/).last()).toBeVisible();

  await page.evaluate(() => deviceSimulator.backButton.press());
  await expect(page.getByRole('tab', { name: 'Wallet', selected: true })).toBeVisible();
  await page.getByRole('tab', { name: 'Now' }).click();
  await expect(page.getByRole('button', { name: 'Lindqvist Prints' })).toBeVisible();
});

test('a notification asks before it discards unsaved changes', async ({ page }) => {
  await signIn(page, aPerson('owner', 'unsaved'), 'Harbor Coffee');
  await page.evaluate(() =>
    deviceSimulator.links.follow('com.vendrix.banking://gallery?section=Frames'),
  );
  await page.getByRole('button', { name: 'Change something' }).click();

  const question = page.getByRole('alertdialog', { name: 'Unsaved Changes' });
  await openNotification(page, { type: 'low_balance', ...roastery });
  await question.getByRole('button', { name: 'Keep editing' }).click();
  await expect(question).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Save the changes' })).toBeVisible();

  await openNotification(page, { type: 'low_balance', ...roastery });
  await question.getByRole('button', { name: 'Discard' }).click();
  await expect(page.getByRole('button', { name: 'Harbor Roastery' })).toBeVisible();
});

test('a link to a tab shows it on the one main screen that there is', async ({ page }) => {
  await signIn(page, aPerson('owner', 'tab-link'), 'Harbor Coffee');
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://timeline'));
  await expect(page.getByRole('tab', { name: 'Timeline', selected: true })).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Timeline', includeHidden: true })).toHaveCount(1);
});

test('the list of businesses doesn’t appear for a user with only one', async ({ page }) => {
  await page.goto('/');
  await page.evaluate(() => {
    const seen: string[] = [];
    Object.assign(window, { seen });
    const look = () => {
      // biome-ignore lint/performance/useDomNodeTextContent: what is hidden can't be read
      seen.push(document.body.innerText);
      requestAnimationFrame(look);
    };
    look();
  });
  await signIn(page, aPerson('solo', 'no-flash'));
  const seen = await page.evaluate(() => (window as unknown as { seen: string[] }).seen);
  expect(seen.filter((text) => text.includes('Select profile'))).toEqual([]);
});

test('going back from the list of businesses leads to a working login', async ({ page }) => {
  await page.goto('/');
  const login = page.getByRole('button', { name: 'Log in with Vendrix' });
  await login.click();
  await fillIn(page, aPerson('owner', 'back-from-picker'));
  await page.getByRole('button', { name: 'Harbor Coffee' }).waitFor();
  await page.evaluate(() => deviceSimulator.backButton.press());
  await login.click();
  await expect(page.getByRole('button', { name: 'Harbor Coffee' })).toBeVisible();
});

test('the list of businesses loads by itself once the phone is online', async ({ page }) => {
  const list = /=BusinessesOverview/;
  await page.goto('/');
  await page.route(list, (route) => route.abort());
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, aPerson('owner', 'list-later'));
  await page.getByText("Couldn't connect").waitFor();
  await setNetwork(page, 'off');
  await page.unroute(list);
  await setNetwork(page, 'on');
  await expect(page.getByRole('button', { name: 'Harbor Coffee' })).toBeVisible();
});

test('without animations the logo still shows that the businesses are loading', async ({
  page,
}) => {
  const letThrough = await hold(page, /BusinessesOverview/);
  await page.goto('/');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, aPerson('owner', 'logo'));
  const logo = page.getByTestId('logo-animation-container');
  const opacity = () => logo.evaluate((element) => Number(getComputedStyle(element).opacity));
  await expect.poll(opacity).toBeLessThan(0.8);
  await expect.poll(opacity).toBeGreaterThan(0.9);
  letThrough();
  await expect(page.getByRole('button', { name: 'Harbor Coffee' })).toBeVisible();
});
