import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { aPerson, browserOf, control, fillIn, hold, holdTimers, setNetwork, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

/**
 * The web view of the current screen. The screens below only keep pictures, and one more view is
 * loaded ahead.
 */
const shownView = (page: Page) =>
  page.locator('iframe:not([srcdoc], [title="Sign in"])').filter({ visible: true });
const inside = (page: Page) => shownView(page).contentFrame();
const follow = (page: Page, text: string) =>
  inside(page).getByRole('link', { name: text, exact: true }).click();
const press = (page: Page, name: string) =>
  inside(page).getByRole('button', { name, exact: true }).click();
const isTitled = (page: Page, title: string) =>
  expect(page.getByRole('heading', { name: title, exact: true })).toBeVisible();
const openLink = (page: Page, path: string) =>
  page.evaluate((link) => deviceSimulator.links.follow(link), `com.vendrix.banking://${path}`);
const goBack = (page: Page) => page.evaluate(() => deviceSimulator.backButton.press());

const pullDown = async (page: Page) => {
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, -400);
};

/** Stops the app's timeouts: after one, the test could pass although the page never loaded. */
const neverGiveUp = (page: Page) => holdTimers(page, 5000, 10_000);

/** Opens a link before the login, when no web view has been signed in yet. */
async function openTerms(page: Page, name: string) {
  await page.goto('/terms/cardholder');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, aPerson('owner', name));
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  await expect(inside(page).getByText('The card belongs to')).toBeVisible();
}
async function openStore(page: Page, name: string, ...links: string[]) {
  await openTerms(page, name);
  for (const link of ['To your store', ...links]) await follow(page, link);
}

test('the web view that was loaded ahead takes the name of its first page', async ({ page }) => {
  await signIn(page, aPerson('owner', 'named'), 'Harbor Coffee');
  for (const name of ['Settings', 'Info', 'Terms of service'])
    await page.getByRole('button', { name }).click();
  await expect(shownView(page)).toHaveAttribute('title', /terms of service$/);
});

test('a page that a link far down leads to is read from its top', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 360 });
  await openTerms(page, 'top');
  const scrolled = () =>
    inside(page)
      .locator('html')
      .evaluate(() => scrollY);
  await inside(page).getByRole('link', { name: 'To your store' }).scrollIntoViewIfNeeded();
  expect(await scrolled()).toBeGreaterThan(0);
  await follow(page, 'To your store');
  await isTitled(page, 'Home');
  expect(await scrolled()).toBe(0);
});

test('each page of the admin has its own screen, and none is loaded again', async ({ page }) => {
  await openTerms(page, 'pages');
  await isTitled(page, 'Card agreement');
  await inside(page)
    .locator('body')
    .evaluate(() => Object.assign(window, { isKept: true }));

  await follow(page, 'To your store');
  await isTitled(page, 'Home');
  await follow(page, 'Orders');
  await follow(page, '#1002: Pour-over kettle');
  await isTitled(page, 'Order #1002');
  await goBack(page);
  await isTitled(page, 'Orders');

  await follow(page, '#1003: Paper filters');
  await follow(page, 'Home');
  await isTitled(page, 'Home');
  await expect(inside(page).getByText('Best seller')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(inside(page).getByText('The card belongs to')).toBeVisible();
  expect(
    await inside(page)
      .locator('body')
      .evaluate(() => 'isKept' in window),
  ).toBe(true);

  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});

test('pressing outside a web page does not count as returning to the app', async ({ page }) => {
  await openTerms(page, 'beside');
  // With a fingerprint, as the app ignores a return to the foreground right after the sign-in
  // browser has closed.
  await page.goto('/terms/cardholder');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await expect(inside(page).getByText('The card belongs to')).toBeVisible();

  const questions: string[] = [];
  page.on('request', (request) => questions.push(request.url()));
  await inside(page).getByText('The card belongs to').click();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();

  const asked = page.waitForResponse(/=GetBusinessScope/);
  await page.evaluate(() => deviceSimulator.focus.emit());
  await asked;
  expect(questions.filter((url) => url.includes('=GetBusinessScope'))).toHaveLength(1);
});

test('a page makes room for the keyboard', async ({ page }) => {
  await openTerms(page, 'keyboard');
  const heightOf = async () => (await shownView(page).boundingBox())?.height;
  const height = (await heightOf()) ?? 0;
  await page.evaluate(() => deviceSimulator.keyboardHeight.set(300));
  await expect.poll(heightOf).toBe(height - 300);
});

test('the bars of a phone cover nothing of a page of another site', async ({ page }) => {
  await openStore(page, 'covered');
  const bars = { top: 24, right: 48, bottom: 32, left: 16 };
  await page.evaluate((bars) => deviceSimulator.insets.set(bars), bars);
  const { width, height } = page.viewportSize() ?? { width: 0, height: 0 };
  const sides = async () => {
    const box = await shownView(page).boundingBox();
    return box && [box.x, width - box.x - box.width, height - box.y - box.height];
  };
  await follow(page, 'A page of somebody else');
  await expect.poll(sides).toEqual([bars.left, bars.right, bars.bottom]);
  // Pages of the admin keep clear of the bars by themselves.
  await goBack(page);
  await expect.poll(sides).toEqual([0, 0, 0]);
});

test('the spinner disappears before the retry is offered', async ({ page }) => {
  await page.clock.install();
  // The time after which the app offers a retry.
  await holdTimers(page, 10_000);
  await openStore(page, 'loader', 'Orders');
  // The order's page never loads.
  await page.route('**/orders/1002', () => {});
  await follow(page, '#1002: Pour-over kettle');
  const loader = page.getByRole('progressbar');
  await expect(loader).toBeVisible();
  // Time stops five seconds later, so a spinner that lasts longer stays.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 5000);
  await expect(loader).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Try again' })).toBeHidden();
});

test('a user who leaves a slow page can use the previous one at once', async ({ page }) => {
  await neverGiveUp(page);
  await openStore(page, 'slow', 'Orders');
  // The order's page never loads.
  await page.route('**/orders/1002', () => {});
  await follow(page, '#1002: Pour-over kettle');
  await expect(page.getByRole('progressbar')).toBeVisible();
  await goBack(page);
  await isTitled(page, 'Orders');
  const link = inside(page).getByRole('link', { name: '#1003: Paper filters' });
  await link.click();
  await isTitled(page, 'Order #1003');
});

test('a page that never loaded is loaded at once when it is opened again', async ({ page }) => {
  await openTerms(page, 'stalled');
  const isReady = page.waitForResponse('**/cached-web-view');
  await goBack(page);
  await isReady;
  await control(page, aPerson('owner', 'stalled'), { files: { adminPage: ['stalled'] } });
  const isAskedFor = page.waitForRequest('**/terms/cardholder');
  await openLink(page, 'terms/cardholder');
  await isAskedFor;
  await goBack(page);
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
  await openLink(page, 'terms/cardholder');
  await expect(inside(page).getByText('The card belongs to')).toBeVisible();
});

test('a modal of a page can be closed by the page and by the app', async ({ page }) => {
  await openStore(page, 'modals', 'What pages can do in the app');
  const isClosed = async () => {
    await isTitled(page, 'Bench');
    await expect(inside(page).getByText('The modal is closed')).toBeVisible();
  };
  await press(page, 'A modal');
  await isTitled(page, 'Step 1');
  await press(page, 'Done');
  await isClosed();

  await press(page, 'A modal of three pages');
  await press(page, 'Next');
  await isTitled(page, 'Step 2');
  await press(page, 'Next');
  await isTitled(page, 'Step 3');
  await goBack(page);
  await expect(inside(page).getByText('Step 2 of 3')).toBeVisible();
  await press(page, 'Done');
  await isClosed();

  await press(page, 'A modal');
  await page.getByRole('button', { name: 'Close' }).click();
  await isClosed();
});

test('a page with something unsaved asks before it is left', async ({ page }) => {
  await openStore(page, 'unsaved', 'What pages can do in the app');
  const note = inside(page).getByLabel('Note');
  await note.fill('two ovens');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(inside(page).getByText('Saved: two ovens')).toBeVisible();

  await note.fill('three ovens');
  await expect(page.getByRole('button', { name: 'Cancel' })).toBeVisible();
  await goBack(page);
  await page.getByRole('button', { name: 'Keep editing' }).click();
  for (const leave of [() => follow(page, 'Orders'), () => pullDown(page)]) {
    await leave();
    await page.getByRole('button', { name: 'Keep editing' }).click();
  }
  await expect(note).toHaveValue('three ovens');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Discard' }).click();
  await isTitled(page, 'Home');

  // The page still works when the user opens it again.
  await follow(page, 'What pages can do in the app');
  await press(page, 'A title that is no text');
  await press(page, 'Another title');
  await isTitled(page, 'Another title');
});

test('pull-to-refresh reloads a page', async ({ page }) => {
  await openStore(page, 'pulled');
  await isTitled(page, 'Home');
  // The spinner shows until the page has loaded.
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  const isLoaded = page.waitForRequest((request) => request.isNavigationRequest());
  await pullDown(page);
  expect((await isLoaded).url()).toContain('/store/harbor-coffee/home');
  await expect(inside(page).getByText('Best seller')).toBeVisible();

  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await setNetwork(page, 'off');
  await pullDown(page);
  const retry = page.getByRole('button', { name: 'Try again' });
  await expect(retry).toBeVisible();
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await setNetwork(page, 'on');
  await retry.click();
  await expect(inside(page).getByText('Best seller')).toBeVisible();

  // The page's own requests go through the phone's network, too.
  await setNetwork(page, 'off');
  await follow(page, 'Orders');
  await expect(retry).toBeVisible();
});

const home = ['Home', 'Best seller'] as const;
const orders = ['Orders', '#1003: Paper filters'] as const;
const order = ['Order #1002', 'Paid'] as const;
const product = ['Pour-over kettle', 'Price'] as const;

for (const [way, act, shown, before] of [
  ['a link', (page: Page) => follow(page, 'Pour-over kettle'), product, order],
  ['Back', goBack, orders, home],
  ['a pull', pullDown, order, orders],
] as const)
  test(`${way} leads on where the web session has ended meanwhile`, async ({ page }) => {
    await neverGiveUp(page);
    await openStore(page, way.replace(' ', '-'), 'Orders', '#1002: Pour-over kettle');
    const stands = async ([title, text]: readonly [string, string]) => {
      await expect(inside(page).getByText(text)).toBeVisible();
      await isTitled(page, title);
      await expect(page.getByRole('progressbar')).toHaveCount(0);
    };
    await stands(order);
    await page.context().clearCookies({ name: 'admin_session' });
    const isSignedIn = page.waitForResponse('**/login/webview?*');
    await act(page);
    await isSignedIn;
    await stands(shown);
    await goBack(page);
    await stands(before);
  });

test('files of the admin open in the app, also where the web session has ended', async ({
  page,
}) => {
  await openStore(page, 'files', 'What pages can do in the app');
  await inside(page).getByLabel('Note').fill('half a sentence');
  for (const [link, type] of [
    ['Sales as a table', 'text/csv'],
    ['Sales on paper', 'application/pdf'],
  ] as const) {
    await follow(page, link);
    await expect(page.getByText(`A phone shows it here: ${type}`)).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    await page.context().clearCookies({ name: 'admin_session' });
  }
  await expect(inside(page).getByLabel('Note')).toHaveValue('half a sentence');
  await page.route('**/bench/sales.csv', (route) => route.abort());
  await follow(page, 'Sales as a table');
  await expect(page.getByText("Couldn't download the file").first()).toBeVisible();
});

test('a file opens above the page, whether the page creates it or a link leads to it', async ({
  page,
}) => {
  await openStore(page, 'made', 'What pages can do in the app');
  const isShown = async (what: string) => {
    await expect(page.getByText(`A phone shows it here: ${what}`)).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
  };
  // As on most pages, the link is never added to the document, and its URL is revoked right after
  // the click. The content policy forbids to fetch it.
  await inside(page)
    .locator('body')
    .evaluate(() => {
      const policy = document.createElement('meta');
      policy.httpEquiv = 'Content-Security-Policy';
      policy.content = "connect-src 'self'";
      document.head.append(policy);
      const link = document.createElement('a');
      link.href = URL.createObjectURL(new Blob(['day,amount'], { type: 'text/csv' }));
      link.download = 'Days.csv';
      link.click();
      URL.revokeObjectURL(link.href);
    });
  await isShown('text/csv, 10 bytes');
  await follow(page, 'in place of a page');
  await isShown('application/pdf');
  await isTitled(page, 'Bench');
  const note = inside(page).getByLabel('Note');
  await note.evaluate((field) => Object.assign(field, { value: 'half a sentence' }));
  await follow(page, 'an export');
  await isShown('text/csv');
  await isTitled(page, 'Bench');
  await expect(note).toHaveValue('half a sentence');
  await press(page, 'Another title');
  await isTitled(page, 'Another title');
  await goBack(page);
  await isTitled(page, 'Home');
});

test('a user who discards changes to reload the page is asked only once', async ({ page }) => {
  const questions: string[] = [];
  page.on('dialog', (dialog) => {
    questions.push(dialog.type());
    void dialog.dismiss();
  });
  await openStore(page, 'once', 'What pages can do in the app');
  const note = inside(page).getByLabel('Note');
  await note.evaluate(() =>
    addEventListener('beforeunload', (event) => {
      event.preventDefault();
    }),
  );
  await note.fill('two ovens');
  await pullDown(page);
  await page.getByRole('button', { name: 'Discard' }).click();
  await expect(note).toHaveValue('');
  expect(questions).toEqual([]);
});

test('pages of other sites load, but can’t send messages to the app or show dialogs', async ({
  page,
}) => {
  page.on('dialog', (dialog) => dialog.accept('yes'));
  const ask = () => [confirm('Delete this product?'), prompt('Your PIN?')];
  await openStore(page, 'strangers');
  const isUnheard = async () => {
    // By then the page has asked for a new sign-in and for a page that only the admin may open.
    await page.waitForTimeout(500);
    await expect(page.locator('iframe[title="Sign in"]')).toHaveCount(0);
  };
  await follow(page, 'A page with somebody else’s inside');
  const guest = inside(page).frameLocator('iframe').getByText("Somebody else's page");
  await expect(guest).toBeVisible();
  expect(await guest.evaluate(ask)).toEqual([false, null]);
  await isUnheard();
  await goBack(page);
  await follow(page, 'A page of somebody else');
  const stranger = inside(page).getByText("Somebody else's page");
  await expect(stranger).toBeVisible();
  expect(await stranger.evaluate(ask)).toEqual([false, null]);
  await isUnheard();
});

test('a page of another site shows its own name, can only load pages, and can be left', async ({
  page,
}) => {
  await openStore(page, 'borders');
  const visit = async () => {
    await follow(page, 'A page of somebody else');
    await isTitled(page, 'evil.localhost');
  };
  const isBack = async () => {
    await isTitled(page, 'Home');
    await expect(inside(page).getByText('Best seller')).toBeVisible();
  };
  const downloads: unknown[] = [];
  page.on('download', (download) => downloads.push(download));
  // Dismissing the browser's question would keep the user on the page.
  page.on('dialog', (dialog) => dialog.dismiss());
  await visit();
  for (const link of ['A prize', 'A file', 'Another app', 'A letter', 'A call'])
    await follow(page, link);
  await page.getByRole('button', { name: 'OK' }).click();
  await press(page, 'Letters without end');
  await page.waitForTimeout(500);
  await follow(page, 'A sign-in');
  await isBack();
  await visit();
  // The app doesn't sign the user in for a form from another site: the page opens as if by a link.
  await press(page, 'In your name');
  await expect(inside(page).getByText('Your account is in good standing.')).toBeVisible();
  await goBack(page);
  await isBack();
  await visit();
  await press(page, 'Never let go');
  await goBack(page);
  await isBack();
  await visit();
  await press(page, 'Screens without end');
  await expect(page.getByRole('heading', { name: /^Order #/ })).toBeVisible();
  await goBack(page);
  await isBack();
  const { opened, file } = await page.evaluate(() => ({
    opened: deviceSimulator.links.opened.get(),
    file: deviceSimulator.previewedFile.get(),
  }));
  expect([opened, file, downloads]).toEqual([
    ['mailto:help@evil.localhost', 'tel:+12075550142', 'mailto:1@evil.localhost'],
    null,
    [],
  ]);
});

test('Back leads from another site to the page before, and no further', async ({ page }) => {
  await neverGiveUp(page);
  await openStore(page, 'visits');
  for (const leave of [
    () => goBack(page),
    async () => {
      // A double press long after the page has loaded.
      await page.evaluate(() => deviceSimulator.settlingTime.set(1000));
      await page.waitForTimeout(1000);
      await page.getByRole('button', { name: 'Back' }).dblclick();
    },
  ]) {
    await follow(page, 'App store');
    await expect(inside(page).getByText('Apps that do more')).toBeVisible();
    await leave();
    await expect(inside(page).getByText('Best seller')).toBeVisible();
    await isTitled(page, 'Home');
  }
  await follow(page, 'Orders');
  await isTitled(page, 'Orders');
  // The page's own history would lead back through the other site.
  await goBack(page);
  await isTitled(page, 'Home');
  await goBack(page);
  await expect(inside(page).getByText('The card belongs to')).toBeVisible();
});

test('a link to a page of the older admin opens it once, however often it is pressed', async ({
  page,
}) => {
  await openStore(page, 'older');
  await inside(page).getByRole('link', { name: 'An order, by its old address' }).dblclick();
  await isTitled(page, 'Order #1002');
  await goBack(page);
  await isTitled(page, 'Home');

  await follow(page, 'Orders');
  await follow(page, '#1002: Pour-over kettle');
  await isTitled(page, 'Order #1002');
  const old = inside(page).getByRole('link', { name: 'Home' });
  await old.evaluate((link) => link.setAttribute('href', '/admin/orders/1002'));
  await old.click();
  // By then a new screen would have opened.
  await page.waitForTimeout(500);
  await goBack(page);
  await isTitled(page, 'Orders');
});

test('a page can ask the user to sign in again, and gets the result', async ({ page }) => {
  await openStore(page, 'again', 'What pages can do in the app');
  const domain = 'admin.ledgora.localhost';
  await page.context().addCookies([{ name: 'theme', value: 'dark', domain, path: '/' }]);
  await press(page, 'Sign in once more');
  await fillIn(page, aPerson('owner', 'again'));
  await expect(inside(page).getByText('Sign-in: success')).toBeVisible();
  // The page keeps its other cookies.
  expect(await page.context().cookies()).toContainEqual(expect.objectContaining({ name: 'theme' }));
});

test('a page that requires two-step authentication opens once the user has set it up', async ({
  page,
}) => {
  await signIn(page, aPerson('solo', 'step'));
  await openLink(page, 'terms/banking');
  await follow(page, 'To your store');
  await follow(page, 'People with access');
  await browserOf(page).getByRole('button', { name: 'Turn on' }).click();
  await isTitled(page, 'People with access');
});

test('web views belong to the user who is signed in now', async ({ page }) => {
  // Holds back the first user's sign-in of the web views until another user has signed in.
  const letThrough = await hold(page, '**/login/webview?*');
  await page.goto('/terms/cardholder');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, aPerson('owner', 'former'));
  await page.getByRole('button', { name: 'Harbor Coffee' }).click();
  await isTitled(page, 'Card agreement');
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log out' }).click();

  await signIn(page, aPerson('solo', 'present'));
  letThrough();
  await page.evaluate(() => deviceSimulator.links.follow('com.vendrix.banking://terms/cardholder'));
  await expect(inside(page).getByText('The card belongs to')).toBeVisible();
});

test('after a switch to another store, its own pages open', async ({ page }) => {
  await openStore(page, 'stores');
  await page.evaluate(() =>
    deviceSimulator.push.open({
      data: {
        type: 'low_balance',
        shopDomain: 'harbor-roastery.shops.ledgora.localhost',
        businessId: 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c',
      },
    }),
  );
  await expect(page.getByRole('button', { name: 'Harbor Roastery' })).toBeVisible();
  await expect(shownView(page)).toHaveCount(0);
});
