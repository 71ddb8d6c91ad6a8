import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import {
  aPerson,
  browserOf,
  control,
  enter,
  fillInAddress,
  hold,
  signIn,
  triggerEvent,
} from './app';

declare const deviceSimulator: DeviceSimulator;

const feed = (page: Page) => page.getByTestId('hero-snap-list-list');

async function switchTo(page: Page, from: string, to: string) {
  await page.getByRole('button', { name: from }).click();
  const sheet = page.getByRole('dialog', { name: 'Switch profile' });
  await sheet.getByRole('button', { name: to }).click();
  await expect(sheet).toHaveCount(0);
}

test('a dismissed check issue stays hidden for its business only, also after a restart', async ({
  page,
}) => {
  const owner = aPerson('owner', 'checks');
  await signIn(page, owner, 'Lindqvist Prints');
  const issues = page.getByText(/\d check issues/);
  await expect(issues).toHaveText('8 check issues');
  await page.getByRole('button', { name: 'Check for $220.00' }).click();
  // The old content leaves a moment after the new one has come.
  await expect(page.getByText('8 check issues')).toHaveCount(0);
  await expect(issues).toHaveText('7 check issues');
  await expect(page.getByRole('button', { name: 'Check for $220.00' })).toHaveCount(0);

  // On the next day.
  await page.clock.install({ time: Date.now() + 24 * 60 * 60 * 1000 });
  await page.reload();
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await expect(issues).toHaveText('7 check issues');
  await switchTo(page, 'Lindqvist Prints', 'Harbor Coffee');
  await expect(page.getByText('Money in')).toBeVisible();
  await expect(issues).toHaveCount(0);
});

test('while the user reads about the only failed check, the card of another one appears', async ({
  page,
}) => {
  const owner = aPerson('owner', 'next-check');
  await page.goto('/');
  await triggerEvent(page, owner, 'refuseChecks');
  const answer = page.waitForResponse(/operation=GetNowScreen/);
  await signIn(page, owner, 'Harbor Coffee');
  const response = await answer;
  const json = await response.json();
  const { issues } = json.data.business.nowFeed.find((item: object) => 'issues' in item);
  issues.push({ ...issues[0], id: 'next', title: 'Check for $45.00' });
  const headers = response.headers();
  let answerFeed = () => {};
  await page.route(/operation=GetNowScreen/, (route) => {
    answerFeed = () => void route.fulfill({ headers, json });
  });

  const answerDetails = await hold(page, /operation=GetTransactionV3/);
  const reload = page.waitForRequest(/operation=GetNowScreen/);
  await setAppState(page, 'background');
  await setAppState(page, 'active');
  await reload;
  await page.getByRole('button', { name: 'Check for $1,250.00' }).click();
  answerFeed();
  await expect(page.getByText('2 check issues')).toBeVisible();
  answerDetails();
  await expect(page.getByText('2 check issues')).toHaveCount(0);
  await page.goBack();
  await page.getByRole('button', { name: 'Check for $45.00' }).tap({ trial: true });
});

test.describe('with motion', () => {
  test.use({ contextOptions: { reducedMotion: 'no-preference' } });

  test('a card that has lost a row goes on following its content', async ({ page }) => {
    await signIn(page, aPerson('owner', 'rows'), 'Lindqvist Prints');
    const issues = page.getByText(/\d check issues/);
    await expect(issues).toHaveText('8 check issues');
    const roomBelow = () =>
      feed(page).evaluate((list) => {
        const rows = [...list.querySelectorAll('[role=button]')];
        const last = rows.findLastIndex((row) => row.textContent?.startsWith('Check for'));
        const [check, next] = rows.slice(last).map((row) => row.getBoundingClientRect());
        return check && next && Math.round(next.top - check.bottom);
      });
    const usual = await roomBelow();
    await page.getByRole('button', { name: 'Check for $220.00' }).click();
    // The old content fades out above the new for a moment.
    await expect(page.getByText('8 check issues')).toHaveCount(0);
    await expect(issues).toHaveText('7 check issues');
    await page.waitForTimeout(1000);
    // On such a narrow phone the rows need more lines.
    await page.setViewportSize({ width: 280, height: 915 });
    await expect.poll(roomBelow).toBe(usual);
  });
});

test('the offer of two-step authentication stays until the user has set it up', async ({
  page,
}) => {
  const solo = aPerson('solo', 'two-steps');
  await signIn(page, solo);
  const card = page.getByRole('button', { name: 'Turn on two-step authentication' });
  const browser = browserOf(page);
  const answerWith = async (answer: string) => {
    await card.click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Set up' }).click();
    await browser.getByLabel('Email').fill(solo);
    await browser.getByLabel('Password').fill('ledgora');
    await browser.getByRole('button', { name: 'Sign in' }).click();
    await browser.getByRole('button', { name: answer }).click();
  };
  await answerWith('Not now');
  await expect(card).toBeEnabled();
  await answerWith('Turn on');
  await expect(card).toHaveCount(0);
});

test('a card is followed from its order until it works', async ({ page }) => {
  const owner = aPerson('owner', 'follow-card');
  await signIn(page, owner, 'Harbor Roastery');
  await page.getByRole('button', { name: 'Order your physical card' }).tap();
  await fillInAddress(page);
  await page.getByRole('button', { name: 'Ship card' }).tap();
  // The card has grown with its content, also without animations, so that the text can be pressed.
  await page.getByText('Ships to 12 Long Wharf, Portland, ME').tap({ trial: true });

  await triggerEvent(page, owner, 'shipCards');
  await triggerEvent(page, owner, 'deliverCards');
  await page.evaluate(() => {
    deviceSimulator.appState.set('background');
    deviceSimulator.appState.set('active');
  });
  const card = page.getByRole('button', { name: 'Activate your physical card' });
  await card.tap();
  const sheet = page.getByRole('dialog', { name: 'Physical card' });
  const last4 = sheet.getByText(/·· \d{4}/);
  const digits = /\d{4}/.exec(await last4.innerText())?.[0] ?? '';
  await page.getByRole('button', { name: 'Activate', exact: true }).tap();
  await enter(page, digits);
  await expect(page.getByText(/^Enter a 4-digit PIN/)).toBeVisible();
  await enter(page, '5937');
  await expect(page.getByText(/^Re-enter your PIN/)).toBeVisible();
  await enter(page, '5937');
  await expect(page.locator('#root').getByText(/^Your card has been activated/)).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
  await expect(card).toHaveCount(0);
});

test('a finger that leaves the list half way over the balance sends it to one of its ends', async ({
  page,
}) => {
  // In some weeks the feed is too short to scroll far on a larger phone.
  await page.setViewportSize({ width: 412, height: 780 });
  await signIn(page, aPerson('owner', 'snap'), 'Harbor Coffee');
  const balance = page.getByLabel(/^Your balance is/);
  await expect(balance).toBeInViewport();
  await page.waitForTimeout(500);
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    touch.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: y === undefined ? [] : [{ x: 200, y }],
    });
  async function drag(distance: number) {
    await send('touchStart', 600);
    for (let step = 1; step <= 10; step++) await send('touchMove', 600 - (distance * step) / 10);
    await page.waitForTimeout(150);
    await send('touchEnd');
  }
  const offset = () => feed(page).evaluate((list) => Math.round(list.scrollTop));

  await drag(80);
  await expect.poll(offset).toBe(0);
  await drag(170);
  const hero = await page
    .getByTestId('hero-snap-list-hero')
    .evaluate((element) => (element as HTMLElement).offsetHeight);
  await expect.poll(offset).toBe(hero);
});

test('a row that leaves the feed leaves no half faded balance', async ({ page }) => {
  await signIn(page, aPerson('owner', 'shorter'), 'Lindqvist Prints');
  await expect(page.getByText('8 check issues')).toBeVisible();
  const hero = page.getByTestId('hero-snap-list-hero');
  const heroHeight = await hero.evaluate((element) => (element as HTMLElement).offsetHeight);
  // So high a screen shows all rows, whose heights the list would otherwise estimate.
  await page.setViewportSize({ width: 412, height: 2000 });
  await page.waitForTimeout(500);
  const contentHeight = await feed(page).evaluate((list) => list.scrollHeight);
  // The balance can just be scrolled away, but no longer without the row.
  await page.setViewportSize({ width: 412, height: contentHeight - heroHeight - 30 });
  await feed(page).evaluate((list) => list.scrollTo(0, list.scrollHeight));
  await expect(hero).toHaveCSS('opacity', '0');
  await page.getByRole('button', { name: 'Check for $220.00' }).click();
  await expect(page.getByText('7 check issues')).toBeVisible();
  await page.waitForTimeout(1000);
  await expect(hero).toHaveCSS('opacity', '0');
});

test('the balance is back in sight once a long feed has become short', async ({ page }) => {
  const owner = aPerson('owner', 'short');
  await signIn(page, owner, 'Lindqvist Prints');
  await expect(page.getByText('8 check issues')).toBeVisible();
  const scrollDown = () => feed(page).evaluate((list) => list.scrollTo(0, list.scrollHeight));
  const offset = () => feed(page).evaluate((list) => list.scrollTop);
  await scrollDown();
  await expect.poll(offset).toBeGreaterThan(100);

  await control(page, owner, { nowFeed: 'empty' });
  await page.evaluate(() => {
    deviceSimulator.appState.set('background');
    deviceSimulator.appState.set('active');
  });
  await expect(page.getByText("You're all caught up!")).toBeVisible();
  await expect.poll(offset).toBe(0);
  await scrollDown();
  expect(await offset()).toBe(0);
});

const setAppState = (page: Page, state: 'active' | 'background') =>
  page.evaluate((next) => deviceSimulator.appState.set(next), state);
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

for (const [end, leave, comeBack] of [
  ['screen_blurred', (page) => openTab(page, 'Wallet'), (page) => openTab(page, 'Now')],
  [
    'app_backgrounded',
    (page) => setAppState(page, 'background'),
    (page) => setAppState(page, 'active'),
  ],
] as [string, (page: Page) => Promise<void>, (page: Page) => Promise<void>][])
  test(`reports say how long a card was visible: ${end}`, async ({ page }) => {
    const views: Record<string, unknown>[] = [];
    page.on('request', (request) => {
      if (!request.url().endsWith('/v1/produce')) return;
      const { schema_id, payload } = request.postDataJSON();
      if (schema_id === 'ledgora_mobile_now_feed_item_view_session/1.0') views.push(payload);
    });
    await signIn(page, aPerson('owner', end), 'Harbor Roastery');
    // A card counts as seen after a second, which the screen doesn't show.
    await expect(async () => {
      await comeBack(page);
      await expect(page.getByText('Order your physical card')).toBeVisible();
      await page.waitForTimeout(1500);
      await leave(page);
      const view = expect.objectContaining({ analytics_key: 'physical_card', end_reason: end });
      await expect.poll(() => views, { timeout: 1000 }).toContainEqual(view);
    }).toPass();
    for (const { duration_ms } of views) expect(duration_ms).toBeGreaterThanOrEqual(1000);
  });
