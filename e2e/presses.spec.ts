import type { DeviceSimulator } from '@ledgora/platform';
import { type CDPSession, expect, type Locator, type Page, test } from '@playwright/test';
import type { Pages } from '../src/app/simulator/pages.web';
import { aPerson, browserOf, control, fillIn, holdTimers, setNetwork, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;
declare const pages: Pages;

const openGallery = async (page: Page, section: string) => {
  await page.goto(`/gallery?section=${section}`);
  await expect(page.getByRole('heading', { name: section })).toBeVisible();
};
/** The same time as on a phone. */
const settlingTime = 400;
/** For tests whose steps must all fall within it. */
const longSettlingTime = 3000;
/** Waits until the page accepts presses. */
async function waitLikePeople(page: Page, time = settlingTime) {
  await page.evaluate((time) => deviceSimulator.settlingTime.set(time), time);
  await page.waitForTimeout(time);
}

const centreOf = async (element: Locator) => {
  const box = await element.boundingBox();
  if (!box) throw new Error('It is not on the screen');
  return [box.x + box.width / 2, box.y + box.height / 2] as const;
};
/**
 * Taps without waiting until the element is ready, unlike `tap()`. The app uses the time in the
 * events, as a busy machine may deliver them late.
 */
async function tapAt(page: Page, element: Locator, time = Date.now()) {
  const [x, y] = await centreOf(element);
  await sendTap(await page.context().newCDPSession(page), x, y, time);
}
const sendTap = (finger: CDPSession, x: number, y: number, time: number) => {
  const touch = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: time / 1000 });
  return Promise.all([touch('touchStart', [{ x, y }]), touch('touchEnd', [])]);
};
/** The time between the two taps of a double tap. */
const TAP_INTERVAL = 150;

/** Taps as if right after the first tap, however long the test took to find the new element. */
async function tapAgainAt(page: Page, element: Locator, firstTap: number) {
  const time = Date.now();
  await page.evaluate((time) => deviceSimulator.settlingTime.set(time), time - firstTap);
  await tapAt(page, element, time);
  await page.waitForTimeout(settlingTime);
}

async function doubleTap(page: Page, element: Locator) {
  const [x, y] = await centreOf(element);
  const finger = await page.context().newCDPSession(page);
  const time = Date.now();
  const first = sendTap(finger, x, y, time);
  await page.waitForTimeout(TAP_INTERVAL);
  await Promise.all([first, sendTap(finger, x, y, time + TAP_INTERVAL)]);
}

test('a double tap neither sends an unread review nor sends twice', async ({ page }) => {
  // The time that the payment takes.
  const answer = await holdTimers(page, 600);
  await openGallery(page, 'Presses');
  await waitLikePeople(page);

  // The page is busy rendering the review, and gets the second tap only after the debounce time.
  const busyTime = 3 * settlingTime;
  await page.evaluate((time) => {
    const beBusy = () => {
      const end = performance.now() + time;
      while (performance.now() < end);
    };
    const options = { once: true, capture: true };
    document.addEventListener('click', () => setTimeout(beBusy), options);
  }, busyTime);
  await doubleTap(page, page.getByRole('button', { name: 'Review' }));
  await page.waitForTimeout(busyTime);
  await expect(page.getByText('Payments sent: 0')).toBeVisible();

  const send = page.getByRole('button', { name: 'Send' });
  await doubleTap(page, send);
  await expect(send).toHaveAttribute('aria-busy', 'true');
  await answer();
  await expect(page.getByText('Payments sent: 1')).toBeVisible();
  await tapAt(page, send);
  await page.waitForTimeout(800);
  await expect(page.getByText('Payments sent: 1')).toBeVisible();
});

test('Enter presses once, however long it is held', async ({ page }) => {
  await openGallery(page, 'Presses');
  await page.getByRole('button', { name: 'Review' }).focus();
  // Each further `down` is a repeated key event, as from a key that is held down.
  for (const _repetition of [1, 2, 3]) await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  // Read only once: a payment that was sent by mistake would be over a moment later.
  const isSending = await page.getByRole('button', { name: 'Send' }).getAttribute('aria-busy');
  expect(isSending).not.toBe('true');

  await page.keyboard.press('Enter');
  await expect(page.getByText('Payments sent: 1')).toBeVisible();
});

test('a double click on the button that signs in denies nothing', async ({ page }) => {
  await page.setViewportSize({ width: 412, height: 736 });
  await page.goto('/');
  const logIn = page.getByRole('button', { name: 'Log in with Vendrix' });
  await logIn.waitFor();
  await waitLikePeople(page);
  const place = await centreOf(logIn);
  // The page ignores presses during an animation, which is slowed down here until after the second
  // click.
  const browser = await page.context().newCDPSession(page);
  await browser.send('Animation.enable');
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0.001 });
  await page.mouse.click(...place);
  const deny = browserOf(page).getByRole('button', { name: 'Deny' });
  const { y, height } = (await deny.boundingBox()) ?? { y: 0, height: 0 };
  expect(Math.abs(y + height / 2 - place[1])).toBeLessThan(height / 2);
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 });
  // Browsers select text on a double click, which would highlight the whole page here.
  expect(await page.evaluate(() => getSelection()?.type)).not.toBe('Range');
  await fillIn(page, aPerson('solo', 'double-click'));
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});

test('a dialog is not answered by the tap after the one that opened it', async ({ page }) => {
  await openGallery(page, 'Presses');
  await waitLikePeople(page);
  const asked = Date.now();
  await page.getByRole('button', { name: 'Ask', exact: true }).tap();
  const discard = page.getByRole('button', { name: 'Discard' });
  await discard.waitFor();
  await tapAgainAt(page, discard, asked);
  await expect(page.getByText('Answer: none')).toBeVisible();
  await waitLikePeople(page);
  await tapAt(page, discard);
  await expect(page.getByText('Answer: go')).toBeVisible();
});

test('a double tap on a menu chooses nothing there, nor in the menu below it', async ({ page }) => {
  await openGallery(page, 'Menus');
  await waitLikePeople(page);
  const cell = page.getByRole('button', { name: 'Repeat' });
  await doubleTap(page, cell);
  await page.waitForTimeout(settlingTime);
  await doubleTap(page, page.getByRole('menuitem', { name: 'Every month' }));
  await page.waitForTimeout(settlingTime);
  await tapAt(page, page.getByRole('menuitemradio', { name: 'On the last day' }));
  await expect(cell).toHaveAccessibleName('Repeat, On the last day of the month');
});

test('a double tap opens a sheet, a tray or a menu, and it stays open', async ({ page }) => {
  const opened: [section: string, button: string, text: string][] = [
    ['Overlays', 'Open sheet', 'You earn 3.45% on every dollar, paid out each month.'],
    ['Overlays', 'Open tray', 'Sales tax'],
    ['Buttons', 'More', 'Copy account number'],
  ];
  for (const [section, button, text] of opened) {
    await openGallery(page, section);
    await waitLikePeople(page);
    const name = page.getByRole('button', { name: button, exact: true });
    await name.scrollIntoViewIfNeeded();
    await doubleTap(page, name);
    await page.waitForTimeout(settlingTime);
    await expect(page.getByText(text)).toBeInViewport();
  }
});

test('nothing is chosen by the tap after the one that opened the choices', async ({ page }) => {
  await openGallery(page, 'Overlays');
  await waitLikePeople(page);
  const opened = Date.now();
  await tapAt(page, page.getByRole('button', { name: 'Open tray' }));
  const option = page.getByRole('radio', { name: 'Sales tax' });
  // Waits until the tray has stopped moving.
  await option.hover();
  await tapAgainAt(page, option, opened);
  await expect(option).not.toBeChecked();
  await waitLikePeople(page);
  await tapAt(page, option);
  await expect(option).toBeHidden();
});

test('a double tap on a date opens its dialog, which stays', async ({ page }) => {
  await openGallery(page, 'Pickers');
  await waitLikePeople(page);
  const dialog = page.getByRole('dialog', { name: 'Date' });
  // This date lies outside the dialog that it opens, where a second tap would close the dialog.
  await doubleTap(page, page.getByRole('button', { name: 'Mar 4, 2026', exact: true }).last());
  await page.waitForTimeout(settlingTime);
  await tapAt(page, dialog.getByRole('button', { name: 'Cancel' }));
  await expect(dialog).toBeHidden();
});

test('a double tap presses nothing on the next screen, nor on the one below', async ({ page }) => {
  await signIn(page, aPerson('owner', 'presses'), 'Harbor Coffee');
  await waitLikePeople(page);
  const opened = Date.now();
  await tapAt(page, page.getByRole('button', { name: 'Settings' }));
  const back = page.getByRole('button', { name: 'Back' });
  await back.waitFor();
  await tapAgainAt(page, back, opened);
  await expect(back).toBeVisible();
  await waitLikePeople(page);

  // The button that switches businesses is below the back button.
  await doubleTap(page, back);
  await page.waitForTimeout(settlingTime);
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();

  // This button isn't covered by the sheet that it opens, so a second tap would close the sheet.
  await doubleTap(page, page.getByRole('button', { name: /^Earns/ }));
  await page.waitForTimeout(settlingTime);
  await expect(page.getByRole('dialog', { name: 'Earnings rate' })).toBeVisible();
});

test('a double tap on a recipient types nothing into the amount below', async ({ page }) => {
  await signIn(page, aPerson('owner', 'types'), 'Harbor Coffee');
  await page.getByRole('button', { name: 'Move money' }).tap();
  for (const name of [/^Send$/, 'Select recipient', /^Andina/])
    await page.getByRole('button', { name }).tap();
  await waitLikePeople(page);
  await doubleTap(page, page.getByRole('button', { name: /^Wire transfer/ }));
  await page.waitForTimeout(settlingTime);
  const amount = page.getByTestId('move-money-content-amount-display');
  await expect(amount).toHaveText('$0');
  await page.getByLabel('8', { exact: true }).tap();
  await expect(amount).toHaveText('$8');
});

test('no digit is lost when the user selects a recipient by Enter and types at once', async ({
  page,
}) => {
  await signIn(page, aPerson('owner', 'enters'), 'Harbor Coffee');
  await page.getByRole('button', { name: 'Move money' }).tap();
  for (const name of [/^Send$/, 'Select recipient', /^Andina/])
    await page.getByRole('button', { name }).tap();
  await waitLikePeople(page, longSettlingTime);
  await page.getByRole('button', { name: /^Wire transfer/ }).focus();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog', { name: 'Select account' })).toBeHidden();
  await page.keyboard.type('852');
  await expect(page.getByTestId('move-money-content-amount-display')).toHaveText('$852');
});

test('no digit is lost when the user repeats their PIN at once', async ({ page }) => {
  await signIn(page, aPerson('owner', 'quick-pin'), 'Harbor Coffee');
  await page.evaluate(() => pages.open('ResetPin', { cardId: '8841207' }));
  const next = page.getByRole('button', { name: 'Continue' });
  const zero = page.getByLabel('0', { exact: true });
  for (const _digit of '0000') await zero.tap();
  await waitLikePeople(page, longSettlingTime);
  await next.tap();
  await page.getByText('Re-enter your PIN').waitFor();
  for (const _digit of '0000') await tapAt(page, zero);
  await expect(next).toBeEnabled();
});

test('no digit is lost while a message says that the form may be out of date', async ({ page }) => {
  await signIn(page, aPerson('owner', 'message-keys'), 'Harbor Coffee');
  await page.getByRole('button', { name: 'Move money' }).tap();
  await page.getByRole('button', { name: 'Send', exact: true }).tap();
  await page.getByRole('button', { name: /^From, Main/ }).waitFor();
  await setNetwork(page, 'off');
  await page.evaluate(() => {
    deviceSimulator.appState.set('background');
    deviceSimulator.appState.set('active');
    deviceSimulator.focus.emit();
  });
  await page.getByText("Couldn't refresh").last().waitFor();
  for (const digit of '1005') await tapAt(page, page.getByLabel(digit, { exact: true }));
  await expect(page.getByTestId('move-money-content-amount-display')).toHaveText('$1,005');
});

test('a double tap on a card that leads out of the app opens one page', async ({ page }) => {
  await signIn(page, aPerson('owner', 'leads-out'), 'Lindqvist Prints');
  await waitLikePeople(page);
  let opened = 0;
  page.on('popup', () => opened++);
  await doubleTap(page, page.getByRole('button', { name: 'Update your business details' }));
  await expect.poll(() => opened).toBeGreaterThan(0);
  await page.waitForTimeout(settlingTime);
  expect(opened).toBe(1);
});

test('a message that asks for a retry does not cover the button', async ({ page }) => {
  const owner = aPerson('owner', 'message');
  await signIn(page, owner, 'Lindqvist Prints');
  await control(page, owner, { operations: { BankingValidateCardLast4: [500] } });
  await page.getByRole('button', { name: 'Activate your physical card' }).first().tap();
  await page.getByRole('button', { name: 'Activate', exact: true }).tap();
  for (const digit of '1234') await page.getByLabel(digit, { exact: true }).tap();
  const button = page.getByRole('button', { name: 'Continue' });
  await button.tap();
  const message = page.getByText("We couldn't verify your card right now.").last();
  await message.waitFor();
  await tapAt(page, button);
  await expect(message).toBeVisible();
  await expect(page.getByText("The digits entered don't match your card")).toBeVisible();
});

test('two thumbs that overlap type every digit', async ({ page }) => {
  await openGallery(page, 'Inputs');
  const key = (digit: string) => page.getByLabel(digit, { exact: true }).first();
  await key('5').scrollIntoViewIfNeeded();
  const fingers = await page.context().newCDPSession(page);
  const places: { x: number; y: number; id: number }[] = [];
  for (const [id, digit] of [...'12345678'].entries()) {
    const [x, y] = await centreOf(key(digit));
    places.push({ x, y, id });
  }
  /** Sends all fingers that touch the screen; a missing one has been lifted. */
  const hold = (touchPoints: typeof places) =>
    fingers.send('Input.dispatchTouchEvent', {
      type: touchPoints.length ? 'touchStart' : 'touchEnd',
      touchPoints,
    });
  // Each thumb touches the screen before the other one is lifted.
  for (const i of places.keys()) {
    await hold(places.slice(Math.max(0, i - 1), i + 1));
    await hold(places.slice(i, i + 1));
  }
  await hold([]);
  await expect(page.getByTestId('amount')).toHaveText('$12345678');
});

test('a chosen digit of a PIN is corrected', async ({ page }) => {
  await openGallery(page, 'Inputs');
  await page.getByRole('button', { name: 'Choose a PIN' }).click();
  await page.getByRole('button', { name: 'Show PIN' }).click();
  const key = (digit: string) => page.getByLabel(digit, { exact: true }).last();
  const cells = page.locator('input[inputmode=none]');
  for (const digit of '1234') await key(digit).click();
  await cells.nth(1).click();
  await key('8').click();
  await key('9').tap();
  await expect
    .poll(() =>
      cells.evaluateAll((all) => all.map((cell) => (cell as HTMLInputElement).value).join('')),
    )
    .toBe('1894');
});

test('a swipe presses no row, and neither does the tap that closes it', async ({ page }) => {
  await openGallery(page, 'Presses');
  const row = page.getByRole('button', { name: 'Harbor Supplies' });
  const [x, y] = await centreOf(row);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x - 100, y, { steps: 8 });
  await page.mouse.up();
  await expect(page.getByRole('button', { name: 'Delete' })).toBeInViewport();
  await page.waitForTimeout(500);
  await page.mouse.click(x - 60, y);
  await page.waitForTimeout(500);
  await expect(page.getByText('Times opened: 0')).toBeVisible();

  await page.mouse.click(x, y);
  await expect(page.getByText('Times opened: 1')).toBeVisible();
});

test('the delete button behind a row is visible while the keyboard is on it', async ({ page }) => {
  await openGallery(page, 'Presses');
  await page.getByRole('button', { name: 'Another payment' }).focus();
  await page.keyboard.press('Tab');
  const remove = page.getByRole('button', { name: 'Delete' });
  await expect(remove).toBeFocused();
  // The actions behind a closed row are transparent.
  const sight = () =>
    remove.evaluate((button) => button.checkVisibility({ opacityProperty: true }));
  await expect.poll(sight).toBe(true);
  await page.keyboard.press('Tab');
  await expect.poll(sight).toBe(false);
});

test('nothing reaches the app behind a loading toast', async ({ page }) => {
  const answer = await holdTimers(page, 2000);
  await openGallery(page, 'Frames');
  await page.getByRole('button', { name: 'Loading' }).click();
  await expect(page.getByText('Sending…')).toBeVisible();
  for (const _press of [1, 2, 3]) {
    await page.keyboard.press('Tab');
    await expect(page.locator('[role=button]:focus')).toHaveCount(0);
  }
  await page.evaluate(() => deviceSimulator.backButton.press());
  await expect(page.getByText('Sending…')).toBeVisible();
  await answer();
  await expect(page.getByText('Sending…')).toBeHidden();
});

test('two thumbs type in the order of their touches, whichever is lifted first', async ({
  page,
}) => {
  await openGallery(page, 'Inputs');
  const keyOf = (digit: string) => page.getByLabel(digit, { exact: true }).first();
  await keyOf('0').scrollIntoViewIfNeeded();
  const finger = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchEnd', ...touchPoints: object[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: touchPoints as never });
  const [oneX, oneY] = await centreOf(keyOf('1'));
  const [zeroX, zeroY] = await centreOf(keyOf('0'));
  const one = { x: oneX, y: oneY, id: 0 };
  const zero = { x: zeroX, y: zeroY, id: 1 };
  await send('touchStart', one);
  await send('touchStart', one, zero);
  await send('touchEnd', zero);
  await send('touchEnd');
  await expect(page.getByTestId('amount')).toHaveText('$10');
});
