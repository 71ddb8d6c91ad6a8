import type { DeviceSimulator } from '@ledgora/platform';
import { expect, test } from '@playwright/test';
import { aPerson, browserOf, control, fillIn, setNetwork, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

test('an owner chooses a business, looks around and changes to another one', async ({ page }) => {
  await signIn(page, aPerson('owner', 'tour'), 'Harbor Coffee');
  await expect(page.getByLabel(/^Your balance is \$\d\d,\d{3}\.\d\d$/)).toBeVisible();
  await expect(page.getByText('Earns 3.45%')).toBeVisible();

  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect(
    page.getByRole('button', { name: 'Northeast Espresso Repair, -$840.00, Pending' }),
  ).toBeVisible();
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await expect(page.getByText('Payroll')).toBeVisible();

  await page.getByRole('tab', { name: 'Now' }).click();
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  const sheet = page.getByRole('dialog', { name: 'Switch profile' });
  await expect(sheet.getByRole('button', { name: 'Lindqvist Consulting' })).toBeDisabled();
  await sheet.getByRole('button', { name: 'Harbor Roastery' }).click();
  await expect(sheet).toHaveCount(0);
  await expect(page.getByLabel('Your balance is $0.00')).toBeVisible();
  await expect(page.getByText('Harbor Coffee')).toHaveCount(0);
});

test('the user can open their profile before choosing a business', async ({ page }) => {
  const owner = aPerson('owner', 'profile');
  await page.goto('/');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, owner);
  await page.getByRole('button', { name: 'Open profile menu' }).click();
  const opened = page.waitForEvent('popup');
  await page.getByRole('menuitem', { name: 'View profile' }).click();
  await expect((await opened).getByText(owner)).toBeVisible();
});

test('a user with one business doesn’t have to choose it, also after a restart', async ({
  page,
}) => {
  await signIn(page, aPerson('solo', 'straight'));
  await expect(page.getByRole('button', { name: 'Okafor Studio' })).toBeVisible();

  await page.reload();
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await expect(page.getByRole('button', { name: 'Okafor Studio' })).toBeVisible();
});

test('a user without a business reads why they can’t log in, and can go back', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, aPerson('guest', 'tour'));
  await expect(page.getByText("You can't log in to Vendrix Ledgora")).toBeVisible();
  await page.getByRole('button', { name: 'Back to login' }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByText('Bank on your ambition')).toBeVisible();
});

test('a logout deletes the user’s data from the phone', async ({ page, context }) => {
  const owner = aPerson('owner', 'leaving');
  await signIn(page, owner, 'Harbor Coffee');
  const stored = () =>
    page.evaluate(async () => {
      const databases = await indexedDB.databases();
      const contents = await Promise.all(
        databases.map(
          ({ name }) =>
            new Promise((resolve) => {
              const request = indexedDB.open(name ?? '');
              request.onsuccess = () => {
                const stores = [...request.result.objectStoreNames];
                if (stores.length === 0) return resolve([]);
                const keys = stores.map(
                  (store) =>
                    new Promise((done) => {
                      const all = request.result.transaction(store).objectStore(store).getAllKeys();
                      all.onsuccess = () => done(all.result);
                    }),
                );
                Promise.all(keys).then(resolve);
              };
            }),
        ),
      );
      return JSON.stringify([{ ...localStorage }, { ...sessionStorage }, contents]);
    });
  expect(await stored()).toMatch(/STORED_BUSINESS/);

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByText('Bank on your ambition')).toBeVisible();
  await expect.poll(stored).not.toMatch(/STORED_BUSINESS|owner|Accounts"|RefreshTokens/);

  // The sign-in browser keeps its cookie, but it no longer gives access.
  const cookies = await context.cookies();
  expect(cookies.filter(({ value, domain }) => value && !domain.startsWith('identity.'))).toEqual(
    [],
  );
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await expect(browserOf(page).getByLabel('Password')).toBeVisible();
});

test('a lost connection is shown, and the screen loads once it is back', async ({ page }) => {
  const owner = aPerson('owner', 'offline');
  await signIn(page, owner, 'Harbor Coffee');
  await expect(page.getByLabel(/^Your balance is/)).toBeVisible();
  await setNetwork(page, 'off');
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect(page.getByText("Couldn't connect")).toBeVisible();
  await setNetwork(page, 'on');
  await expect(page.getByRole('heading', { name: 'Today' })).toBeVisible();

  await control(page, owner, { bank: 500 });
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await expect(page.getByText('Unable to load content')).toBeVisible();
});

test('a list whose next page failed can be continued', async ({ page }) => {
  const owner = aPerson('owner', 'pages');
  await signIn(page, owner, 'Harbor Coffee');
  await control(page, owner, { operations: { GetTimelineV3: ['ok', 500] } });
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect(page.getByRole('heading', { name: 'Today' })).toBeVisible();

  const rows = page.getByRole('button', { name: /\$/ });
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 5000);
  await expect(page.getByText("Couldn't load more")).toBeInViewport();
  const last = await rows.last().getAttribute('aria-label');
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByText("Couldn't load more")).toHaveCount(0);
  await page.mouse.wheel(0, 5000);
  await expect(rows.last()).not.toHaveAccessibleName(last ?? '');
});

for (const [changes, title] of [
  [{ bank: 402 }, 'Your store needs attention'],
  [{ bank: 'noBankingAccess' }, 'You don’t have access to banking'],
  [{ staffPermission: false }, 'You don’t have access to banking'],
  [{ onboarding: 'initial' }, 'Finish setting up banking'],
] as const)
  test(`the gate: ${JSON.stringify(changes)}`, async ({ page }) => {
    const owner = aPerson('owner', `gate-${JSON.stringify(changes).replace(/\W/g, '')}`);
    await signIn(page, owner, 'Harbor Coffee');
    await control(page, owner, changes);
    await page.reload();
    await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
    await expect(page.getByText(title)).toBeVisible();
    await expect(page.getByRole('button', { name: 'Log out' })).toBeVisible();
  });

test('no data of one business appears in another, however slow the network', async ({ page }) => {
  await signIn(page, aPerson('owner', 'slow'), 'Harbor Coffee');
  const balance = page.getByLabel(/^Your balance is/);
  const shown = await balance.getAttribute('aria-label');
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  const sheet = page.getByRole('dialog', { name: 'Switch profile' });
  await expect(sheet.getByRole('button', { name: 'Harbor Roastery' })).toBeVisible();

  // Records all visible text from the switch on, frame by frame.
  await page.evaluate(() => {
    const seen: string[] = [];
    Object.assign(window, { seen });
    const look = () => {
      const labels = [...document.querySelectorAll('[aria-label]')].map((e) => e.ariaLabel);
      // biome-ignore lint/performance/useDomNodeTextContent: what is hidden can't be read
      const text = document.body.innerText;
      if (!document.querySelector('[role=dialog]')) seen.push(`${text} ${labels}`);
      requestAnimationFrame(look);
    };
    look();
  });
  await setNetwork(page, 'slow');
  await sheet.getByRole('button', { name: 'Harbor Roastery' }).click();
  await expect(sheet).toHaveCount(0);
  await expect(page.getByLabel('Your balance is $0.00')).toBeVisible();
  const seen = await page.evaluate(() => (window as unknown as { seen: string[] }).seen);
  expect(seen.length).toBeGreaterThan(10);
  expect(
    seen.filter((text) => text.includes('Harbor Coffee') || text.includes(`${shown}`)),
  ).toEqual([]);
});

test('a build that is too old only leads to its update', async ({ page }) => {
  await page.route('**/mobile_client_min_version', (route) =>
    route.fulfill({
      json: { android: '99.0.0', ios: '99.0.0' },
      headers: { 'access-control-allow-origin': '*' },
    }),
  );
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Update' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Log in with Vendrix' })).toHaveCount(0);
});

test('the back button keeps a question open, and closes a sheet', async ({ page }) => {
  await signIn(page, aPerson('owner', 'back'), 'Harbor Coffee');
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
  const question = page.getByRole('alertdialog');
  await expect(question).toBeVisible();
  await page.goBack();
  await page.keyboard.press('Escape');
  await question.getByRole('button', { name: 'Cancel' }).click();
  await expect(question).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Log out' })).toBeVisible();

  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  const sheet = page.getByRole('dialog', { name: 'Switch profile' });
  await expect(sheet).toBeVisible();
  await page.goBack();
  await expect(sheet).toHaveCount(0);
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});

test('without the business picker the user chooses a store', async ({ page }) => {
  await page.addInitScript(() =>
    localStorage.setItem(
      'ledgora:DEVICE_FLAG_OVERRIDE_VALUES',
      '{"BUSINESS_ENTITY_PICKER_ENABLED_FLAG":false}',
    ),
  );
  await signIn(page, aPerson('owner', 'stores'), 'Harbor Coffee');
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  const sheet = page.getByRole('dialog', { name: 'Switch store' });
  await sheet.getByRole('button', { name: /Harbor Pop-up/ }).click();
  const opening = page.context().waitForEvent('page');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Open' }).click();
  const admin = await opening;
  await admin.getByRole('button', { name: 'Reactivate' }).click();
  await expect(admin.getByText('Harbor Pop-up is active')).toBeVisible();
  await admin.close();
  await page.evaluate(() => {
    deviceSimulator.appState.set('background');
    deviceSimulator.appState.set('active');
  });
  await expect(sheet.getByText('Inactive stores')).toHaveCount(0);
  await sheet.getByRole('button', { name: /Harbor Pop-up/ }).click();
  await expect(page.getByText('Finish setting up banking')).toBeVisible();

  await page.getByRole('button', { name: 'Harbor Pop-up' }).click();
  await sheet.getByRole('button', { name: /Harbor Roastery/ }).click();
  await expect(sheet).toHaveCount(0);
  await expect(page.getByLabel('Your balance is $0.00')).toBeVisible();
});

test('after a crash in a screen the user can log in again', async ({ page }) => {
  await signIn(page, aPerson('owner', 'fault'), 'Harbor Coffee');
  await page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://gallery'));
  await page.getByRole('button', { name: 'Break' }).click();
  await expect(page.getByText('Your money is safe. Log in again to continue.')).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await expect(page.getByLabel(/^Your balance is/)).toBeVisible();
});

test('the last business can be scrolled clear of the phone’s own bar', async ({ page }) => {
  await page.goto('/');
  await page.evaluate(() => deviceSimulator.insets.set({ top: 32, right: 0, bottom: 24, left: 0 }));
  await signIn(page, aPerson('owner', 'clear'), 'Harbor Coffee');
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  const last = page.getByRole('dialog').getByRole('button', { name: 'Lindqvist Consulting' });
  await last.hover({ force: true });
  await page.mouse.wheel(0, 2000);
  await expect
    .poll(async () => {
      const box = await last.boundingBox();
      return box && box.y + box.height;
    })
    .toBeLessThanOrEqual(915 - 24);
});
