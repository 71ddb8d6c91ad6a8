import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Locator, test } from '@playwright/test';
import type { Pages } from '../src/app/simulator/pages.web';
import { aPerson, control, holdTimers, signIn, triggerEvent } from './app';

declare const deviceSimulator: DeviceSimulator;
declare const pages: Pages;

for (const [name, viewport] of [
  ['upright', { width: 412, height: 915 }],
  ['on its side', { width: 915, height: 412 }],
] as const)
  test(`a merchant scrolls through past cash flow and returns to today, on a phone ${name}`, async ({
    page,
  }) => {
    await page.setViewportSize(viewport);
    await signIn(page, aPerson('owner', `cashflow-${viewport.width}`), 'Harbor Coffee');
    await page.getByRole('tab', { name: 'Timeline' }).click();
    const chart = page.getByRole('img', { name: 'Cash' });
    await expect(chart).toBeVisible();
    await expect(page.getByRole('heading', { name: 'Today' })).toBeVisible();

    // Scrolls over several pages, beyond the start of the chart.
    const today = page.getByRole('button', { name: 'Today' });
    await page.mouse.move(200, 300);
    await expect(async () => {
      await page.mouse.wheel(0, 3000);
      await expect(today).toBeInViewport({ timeout: 100 });
    }).toPass();
    await expect(chart).toHaveCount(0);

    await today.click();
    await expect(chart).toBeVisible();
    await expect(
      page.getByRole('button', { name: /^City of Portland Parking/ }).first(),
    ).toBeInViewport();
  });

test('the chart shows the balance on the day of the first row below it', async ({ page }) => {
  await page.goto('/');
  const answer = page.waitForResponse(/operation=GetCashflowTimelineChart/);
  await signIn(page, aPerson('owner', 'day'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  const { points } = (await (await answer).json()).data.business.balanceGraph;
  const amounts = new Map<string, string>(
    points.map(({ date, availableBalance }: any) => [
      new Date(date).toLocaleDateString('en', { month: 'short', day: 'numeric', timeZone: 'UTC' }),
      Number(availableBalance.amount).toLocaleString('en', { style: 'currency', currency: 'USD' }),
    ]),
  );

  const chart = page.getByRole('img', { name: 'Cash' });
  const heading = page.getByRole('heading', { name: /^[A-Z][a-z]{2} \d+$/ }).first();
  const room = async () => {
    const [above, below] = [await chart.boundingBox(), await heading.boundingBox()];
    return Math.floor((below?.y ?? 0) - (above?.y ?? 0) - (above?.height ?? 0));
  };
  await page.mouse.move(200, 600);
  // At first today's last row is still visible above the next heading, then it isn't.
  const days = [[...amounts.keys()].at(-1), await heading.innerText()];
  for (const [i, left] of [90, 0].entries()) {
    await page.mouse.wheel(0, (await room()) - left);
    await expect.poll(room).toBe(left);
    await expect(chart.locator('..')).toContainText(amounts.get(days[i] ?? '') ?? '?');
  }
});

test('a drag that begins on the chart scrolls the list', async ({ page }) => {
  await signIn(page, aPerson('owner', 'drag'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  const chart = await page.getByRole('img', { name: 'Cash' }).boundingBox();
  const heading = page.getByRole('heading', { name: 'Today' });
  await expect(heading).toBeInViewport();
  await page.mouse.move((chart?.x ?? 0) + 100, (chart?.y ?? 0) + 20);
  await page.mouse.wheel(0, 500);
  await expect(heading).not.toBeInViewport();
});

test('rows show the new name of an account that was renamed elsewhere', async ({ page }) => {
  await page.addInitScript(() => {
    const { fetch } = window;
    window.fetch = async (...request) => {
      const answer = await fetch(...request);
      const { newName } = document.documentElement.dataset;
      if (!newName || !answer.url.includes('/graphql')) return answer;
      return new Response((await answer.text()).replaceAll('"Payroll"', `"${newName}"`), answer);
    };
  });
  await signIn(page, aPerson('owner', 'renamed'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await page.getByRole('heading', { name: 'Today' }).waitFor();
  await page.mouse.move(200, 600);
  const row = (account: string) => page.getByText(`· ${account} ···· 0917`).first();
  await expect(async () => {
    await page.mouse.wheel(0, 600);
    await expect(row('Payroll')).toBeInViewport({ timeout: 300 });
  }).toPass();

  await page.evaluate(() => {
    document.documentElement.dataset.newName = 'Wages';
  });
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await page.getByRole('button', { name: /^Wages/ }).waitFor();
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect(row('Wages')).toBeInViewport();
});

test('after midnight yesterday’s transactions are no longer under "Today"', async ({ page }) => {
  await signIn(page, aPerson('owner', 'next-day'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  const today = page.getByRole('heading', { name: 'Today' });
  await expect(today).toBeVisible();
  await page.evaluate(() => {
    deviceSimulator.appState.set('background');
    deviceSimulator.clock.set(new Date(Date.now() + 24 * 60 * 60 * 1000).toISOString());
    deviceSimulator.appState.set('active');
  });
  await expect(today).toHaveCount(0);
});

/** The position of a row on the screen, and how far its list is scrolled. */
const placeOf = (row: Locator) =>
  row.evaluate((element) => {
    let list = element.parentElement;
    while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement;
    return { top: element.getBoundingClientRect().top, scrolled: list?.scrollTop ?? 0 };
  });

test('the list keeps the user’s place after a refresh and after a dispute', async ({ page }) => {
  const person = aPerson('owner', 'place');
  await signIn(page, person, 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await page.getByRole('heading', { name: 'Today' }).waitFor();
  let label = '';
  await page.mouse.move(200, 600);
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(page.getByRole('heading', { name: 'Today' })).toHaveCount(0, { timeout: 300 });
    // A pending purchase can't be disputed.
    const purchase = page.getByRole('button', { name: /^Rising Tide Bakery(?!.*Pending)/ });
    label = await purchase.evaluateAll((rows) => {
      const isInSight = ({ top }: DOMRect) => top > 300 && top < 700;
      const row = rows.find((one) => isInSight(one.getBoundingClientRect()));
      return row?.ariaLabel ?? '';
    });
    expect(label).not.toBe('');
  }).toPass();
  const row = page.getByLabel(label, { exact: true });
  const before = await placeOf(row);

  // A new row appears at the top, and another tab refreshes all data.
  await triggerEvent(page, person, 'returnTransfer');
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await page.getByRole('button', { name: /^Payroll/ }).waitFor();
  await page.mouse.move(200, 600);
  const refresh = page.waitForRequest(/operation=GetTimelineV3/);
  await page.mouse.wheel(0, -400);
  await refresh;
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect.poll(async () => (await placeOf(row)).scrolled).toBeGreaterThan(before.scrolled);
  const after = await placeOf(row);
  expect(after.top).toBe(before.top);

  await row.click();
  await page.getByRole('button', { name: 'More options' }).click();
  await page.getByRole('menuitem', { name: 'Dispute transaction' }).click();
  const asked = page.waitForResponse(/operation=GetTimelineV3/);
  await page.frameLocator('iframe').last().getByRole('button', { name: 'Submit dispute' }).click();
  await asked;
  await page.getByText('Dispute submitted').waitFor();
  await page.getByRole('button', { name: 'Close' }).click();
  // Long enough for a list that was mounted again to show its top.
  await page.waitForTimeout(500);
  await expect.poll(() => placeOf(row)).toEqual(after);
});

test('a search finds transactions, loads pages, recovers from a failure and can be closed', async ({
  page,
}) => {
  const person = aPerson('busy', 'search');
  await signIn(page, person);
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await page.getByRole('button', { name: 'Search' }).click();
  const field = page.getByRole('textbox', { name: 'Search' });
  await expect(field).toBeFocused();
  await field.fill('payments');
  await field.press('Enter');
  const found = page.getByRole('button', { name: /payments/i });
  await expect(found.first()).toBeVisible();

  const pages: string[] = [];
  page.on('request', (request) => {
    if (!request.url().includes('operation=SearchTimelineV3')) return;
    pages.push(request.postDataJSON().variables.description);
  });
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    expect(pages.length).toBeGreaterThan(1);
  }).toPass();
  expect(new Set(pages)).toEqual(new Set(['payments']));
  await expect(found.first()).toBeVisible();

  await control(page, person, { operations: { SearchTimelineV3: 500 } });
  await field.fill('nobody knows this');
  await field.press('Enter');
  await page.getByRole('button', { name: 'Retry' }).waitFor();
  await control(page, person, { operations: {} });
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByText('No transactions to show')).toBeVisible();

  await page.getByRole('button', { name: 'Close search' }).click();
  await expect(page.getByRole('img', { name: 'Cash' })).toBeVisible();
  await expect(field).toHaveCount(0);
});

test('no line breaks within an amount', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, aPerson('owner', 'breaks'), 'Harbor Coffee');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  // Firefox would break the line after the minus sign; Chromium only does so with this style.
  await page.addStyleTag({ content: '* { word-break: break-all; }' });
  const heightOf = async (text: string) =>
    (await page.getByText(text, { exact: true }).boundingBox())?.height;
  expect(await heightOf('-$840.00')).toBe(await heightOf('Northeast Espresso Repair'));
});

test('a message leaves the search field free', async ({ page }) => {
  // The time for which the message is shown.
  await holdTimers(page, 3500);
  const owner = aPerson('owner', 'message');
  await signIn(page, owner, 'Harbor Coffee');
  await control(page, owner, { operations: { BankingLockCard: ['userError'] } });
  await page.evaluate(() => pages.open('Card', { cardId: '8841207' }));
  await page.getByRole('button', { name: 'Lock' }).tap();
  const message = page
    .locator('#root')
    .getByText('We couldn’t do this right now. Try again later.');
  await expect(message).toBeVisible();
  await page.goBack();
  await page.getByRole('tab', { name: 'Timeline' }).tap();
  await page.getByRole('button', { name: 'Search' }).tap();
  const field = page.getByRole('textbox', { name: 'Search' });
  for (const keyboardHeight of [0, 300]) {
    await page.evaluate((height) => deviceSimulator.keyboardHeight.set(height), keyboardHeight);
    await expect
      .poll(async () => {
        const [above, below] = [await message.boundingBox(), await field.boundingBox()];
        return !!above && !!below && above.y + above.height <= below.y;
      })
      .toBe(true);
  }
});
