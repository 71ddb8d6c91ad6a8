import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Page, test } from '@playwright/test';
import { createDice } from '../src/testing/dice';
import { aPerson, control, enlarge, hold, signIn, truncatedNumbers } from './app';

declare const deviceSimulator: DeviceSimulator;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

interface Kind {
  operation: string;
  /** The buttons that open the form, and the choices that complete it. */
  begin: string[];
  choose: [row: string, ...choices: RegExp[]];
  /** The title of such a transfer in the timeline. */
  title: string;
}
const kinds = {
  'between own accounts': {
    operation: 'IntraLedgoraTransfer',
    begin: ['Transfer'],
    choose: ['Select destination', /^Payroll/],
    title: 'To Payroll',
  },
  'to a recipient': {
    operation: 'OutboundTransfer',
    begin: ['Send'],
    choose: ['Select recipient', /^Andina/, /^Wire transfer/],
    title: 'Andina Green Coffee',
  },
  'from another bank': {
    operation: 'InboundTransfer',
    begin: ['Add', 'Transfer'],
    choose: ['Select account', /^First Coast Bank/],
    title: 'First Coast Bank',
  },
} satisfies Record<string, Kind>;

async function typeAmount(page: Page, amount: string) {
  for (const key of amount)
    await page
      .getByLabel(key === '.' ? 'Decimal point' : key, { exact: true })
      .last()
      .click();
}

/** Opens the review of a transfer from the tabs. */
async function review(page: Page, kind: Kind, amount: string) {
  await button(page, 'Move money').click();
  for (const [i, name] of kind.begin.entries()) {
    const choice = page.getByRole('button', { name, exact: true });
    await choice.click();
    // Waits until one pane has faded into the next.
    if (i < kind.begin.length - 1) await expect(choice).toHaveCount(0);
  }
  await fillIn(page, kind, amount);
}
async function fillIn(page: Page, { choose }: Kind, amount: string) {
  const [row, ...choices] = choose;
  await button(page, row).click();
  const sheet = page.getByRole('dialog', { name: /^Select / });
  for (const choice of choices) await sheet.getByRole('button', { name: choice }).click();
  await expect(sheet).toHaveCount(0);
  await typeAmount(page, amount);
  await button(page, 'Review').click();
}

const send = (page: Page) => page.getByRole('button', { name: 'Send', exact: true }).click();

async function finish(page: Page) {
  await expect(page.getByText('Transfer initiated')).toBeVisible();
  await button(page, 'Dismiss move money').click({ position: { x: 200, y: 100 } });
  await expect(page.getByText('Transfer initiated')).toHaveCount(0);
}

const rowsOf = (page: Page, { title }: Kind, amount: string) =>
  button(page, new RegExp(`^${title}, .?\\$${amount}`));
async function expectOnce(page: Page, kind: Kind, amount: string, story?: unknown[]) {
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect(rowsOf(page, kind, amount), JSON.stringify(story)).toHaveCount(1);
}

const networkError =
  'Network error occurred. Check your connection and try again. Your transfer may still have gone through.';
const bankError = 'We couldn’t do this right now. Try again later.';
/**
 * Either failure dialog: when the browser itself repeats a failed request, the app only gets the
 * second answer.
 */
const failureOn = (page: Page) =>
  page.getByRole('alertdialog', { name: /Transfer failed|Something went wrong/ });

/**
 * The position of each button, and whether a press there would hit it and not something above it.
 */
const buttonsOf = (page: Page) =>
  page.locator('button:visible, [role=button]:visible').evaluateAll((buttons) =>
    buttons.flatMap((one) => {
      const { x, y, width, height } = one.getBoundingClientRect();
      const hit = document.elementFromPoint(x + width / 2, y + height / 2);
      // Skips the buttons of the page below the form.
      if (!one.contains(hit) && one.closest('[aria-hidden=true], [inert]')) return [];
      const name = one.getAttribute('aria-label') ?? one.textContent;
      return { name, place: [x, y, width, height].map(Math.round), isHit: one.contains(hit) };
    }),
  );

test.describe('with motion', () => {
  test.use({ contextOptions: { reducedMotion: 'no-preference' } });

  test('the buttons of a form and its review stay in their places', async ({ page }) => {
    test.slow();
    await page.clock.install();
    await signIn(page, aPerson('owner', 'motion'), 'Harbor Coffee');
    /** Animated views are cleaned up a few seconds after they have come to rest. */
    async function expectToStay(step: string) {
      await page.waitForTimeout(1000);
      let before = await buttonsOf(page);
      // On a busy machine the animations take longer.
      await expect(async () => {
        await page.waitForTimeout(300);
        const earlier = before;
        before = await buttonsOf(page);
        expect(before).toEqual(earlier);
      }).toPass();
      await page.clock.fastForward(3500);
      expect(await buttonsOf(page), step).toEqual(before);
      expect(
        before.filter(({ isHit }) => !isHit),
        step,
      ).toEqual([]);
    }
    for (const [way, kind] of Object.entries(kinds)) {
      await review(page, kind, '25');
      await expectToStay(`the review ${way}`);
      await button(page, 'Back').click();
      await expectToStay(`the form ${way}`);
      await button(page, 'Close').click();
      await expect(button(page, 'Review')).toHaveCount(0);
    }
  });

  test('the sheet’s last pane does not reappear above the form', async ({ page }) => {
    await signIn(page, aPerson('owner', 'no-ghost'), 'Harbor Coffee');
    await button(page, 'Move money').click();
    await page.getByRole('button', { name: 'Transfer', exact: true }).click();
    const comesBack = page.evaluate(async () => {
      const isOnSheet = () =>
        !!document.querySelector('[data-testid=MoveMoneySheetPaneTransition]');
      const isThere = () => !!document.querySelector('[data-testid=MoveMoneySheetActivePane]');
      const nextFrame = () => new Promise(requestAnimationFrame);
      while (isOnSheet()) await nextFrame();
      for (let frame = 0; frame < 5; frame++) {
        if (isThere()) return true;
        await nextFrame();
      }
      return false;
    });
    expect(await comesBack).toBe(false);
  });
});

test('on small phones the keypad doesn’t cover the recipient', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn(page, aPerson('owner', 'low'), 'Harbor Coffee');
  await page.evaluate(() => deviceSimulator.insets.set({ top: 24, bottom: 48, left: 0, right: 0 }));
  await button(page, 'Move money').click();
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  const payee = button(page, 'Select recipient');
  const end = await payee.evaluate((row) => row.getBoundingClientRect().bottom);
  const key = await page.getByLabel('1', { exact: true }).last().boundingBox();
  expect(end).toBeLessThanOrEqual(key?.y ?? 0);
  // Includes its border and shadow, which are drawn outside of it.
  const room = await payee.evaluate((row) => {
    let list: Element | null = row;
    while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement;
    return list?.getBoundingClientRect().bottom ?? 0;
  });
  expect(room).toBeGreaterThanOrEqual(end + 4);
});

test('in landscape the whole form can be reached', async ({ page }) => {
  await page.setViewportSize({ width: 800, height: 360 });
  await signIn(page, aPerson('owner', 'lying'), 'Harbor Coffee');
  await button(page, 'Move money').click();
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  await typeAmount(page, '5');
  await expect(page.getByTestId('move-money-content-amount-display')).toBeInViewport({ ratio: 1 });
  await button(page, 'Select recipient').click();
  await expect(page.getByRole('dialog', { name: 'Select recipient' })).toBeVisible();
});

test('with large texts the amount is visible while it is typed', async ({ page }) => {
  await signIn(page, aPerson('owner', 'typing'), 'Harbor Coffee');
  await enlarge(page);
  await button(page, 'Move money').click();
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  const amount = page.getByTestId('move-money-content-amount-display');
  await button(page, 'Select recipient').hover();
  await page.mouse.wheel(0, 500);
  await expect(amount).not.toBeInViewport({ ratio: 1 });
  await typeAmount(page, '5');
  await expect(amount).toBeInViewport({ ratio: 1 });
});

test('with large texts no amount is cut off', async ({ page }) => {
  await signIn(page, aPerson('owner', 'large'), 'Harbor Coffee');
  await enlarge(page);
  await review(page, kinds['to a recipient'], '1234.56');
  await expect(page.getByText('Wire transfer to ·· 5518')).toBeVisible();
  expect(await truncatedNumbers(page)).toEqual([]);
  await send(page);
  await expect(page.getByText('Transfer initiated')).toBeVisible();
  expect(await truncatedNumbers(page)).toEqual([]);
});

/** Each fault with the message that the user reads, and what they do then. */
const faults: [
  name: string,
  fault: string | number | string[],
  message: string,
  retry?: typeof logOut,
][] = [
  ['the request is lost', 'cut', networkError],
  ['the answer is lost', 'answerLost', networkError],
  ['the server breaks', 500, networkError],
  ['the bank refuses', 'userError', bankError, reviewAgain],
  ['the bank refuses, and names a transfer', 'userErrorBesideId', bankError, reviewAgain],
  ['the answer is lost, and the person goes back first', 'answerLost', networkError, goBackFirst],
  ['the answer is lost, and the form is filled in anew', 'answerLost', networkError, tryAgainLater],
  [
    'the connection breaks, the bank refuses what the browser sends again, and the form is filled in anew',
    ['answerLost', 'userError'],
    bankError,
    refuseAndTryLater,
  ],
  ['the answer is lost, and the app starts again', 'answerLost', networkError, restart],
  ['the answer is lost, and the bank refuses', 'answerLost', networkError, getRefused],
  ['the answer is lost, and an hour passes', 'answerLost', networkError, waitForAnHour],
  ['the answer is lost, and a description is added', 'answerLost', networkError, describe],
  ['the answer is lost, and the person logs out', 'answerLost', networkError, logOut],
];

/** A refused recipient takes the form back to editing, so it has to be reviewed again. */
async function reviewAgain(page: Page, { begin }: Kind) {
  if (begin.includes('Send')) await button(page, 'Review').click();
}
async function goBackFirst(page: Page) {
  await button(page, 'Back').click();
  await button(page, 'Review').click();
}
async function tryAgainLater(page: Page, kind: Kind, amount: string) {
  await button(page, 'Back').click();
  await button(page, 'Close').click();
  await expect(button(page, 'Review')).toHaveCount(0);
  // The same amount, typed differently.
  await review(page, kind, amount.replace(/0$/, ''));
}
async function refuseAndTryLater(page: Page, kind: Kind, amount: string) {
  await reviewAgain(page, kind);
  await tryAgainLater(page, kind, amount);
}
async function restart(page: Page, kind: Kind, amount: string) {
  await page.reload();
  await button(page, 'Log in with Vendrix').click();
  await review(page, kind, amount);
}
async function getRefused(page: Page, kind: Kind, _amount: string, person: string) {
  await control(page, person, { operations: { [kind.operation]: 'userError' } });
  await send(page);
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await control(page, person, { operations: {} });
  await reviewAgain(page, kind);
}
async function waitForAnHour(page: Page) {
  await page.evaluate(() => {
    deviceSimulator.appState.set('background');
    deviceSimulator.clock.set(new Date(Date.now() + 61 * 60_000).toISOString());
    deviceSimulator.appState.set('active');
  });
}
async function describe(page: Page, { begin }: Kind) {
  if (begin.includes('Transfer') && begin.length === 1) return;
  await button(page, 'Add description').click();
  await page.getByLabel('Description', { exact: true }).fill('Rent');
  await button(page, 'Save').click();
  await expect(button(page, 'Rent')).toBeVisible();
}
async function logOut(page: Page, kind: Kind, amount: string, person: string) {
  await button(page, 'Back').click();
  await button(page, 'Close').click();
  await page.getByRole('tab', { name: 'Now' }).click();
  await button(page, 'Settings').click();
  await button(page, 'Log out').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log out' }).click();
  await signIn(page, person, 'Harbor Coffee');
  await review(page, kind, amount);
}

for (const [name, fault, message, retry] of faults)
  test(`money moves once when ${name}`, async ({ page }) => {
    test.slow();
    const person = aPerson('owner', `fault-${name.replace(/\W/g, '')}`);
    await signIn(page, person, 'Harbor Coffee');

    for (const [i, [way, kind]] of Object.entries(kinds).entries())
      await test.step(way, async () => {
        const amount = `1${i}.50`;
        await review(page, kind, amount);
        await control(page, person, { operations: { [kind.operation]: fault } });
        await send(page);
        const dialog = failureOn(page);
        await expect(dialog).toContainText(message);
        await dialog.getByRole('button', { name: 'OK' }).click();
        await control(page, person, { operations: {} });

        await retry?.(page, kind, amount, person);
        await send(page);
        await finish(page);
        await expectOnce(page, kind, amount);
      });
  });

/** The outcomes of the next requests. Later requests succeed. */
const courses = [
  [],
  ['slow'],
  ['userError'],
  ['userErrorBesideId'],
  ['answerLost'],
  ['cut', 'answerLost'],
  ['answerLost', 'cut'],
  ['answerLost', 'userError'],
  ['missingPermission', 'missingPermission'],
  ['answerLost', 'missingPermission'],
  [500, 503],
];

/**
 * Interruptions before the user has read the success. Afterwards the same payment is prepared
 * again, and must not be made twice.
 */
const interruptions = {
  'the app ends': restart,
  async 'the phone is put away twice, and the app ends'(page: Page, kind: Kind, amount: string) {
    await page.evaluate(async () => {
      deviceSimulator.appState.set('active');
      await new Promise((resolve) => setTimeout(resolve, 500));
      deviceSimulator.appState.set('background');
      await new Promise((resolve) => setTimeout(resolve, 1500));
    });
    await restart(page, kind, amount);
  },
  /** `kickOut` has ended the session. */
  async 'they are kicked out'(page: Page, kind: Kind, amount: string, person: string) {
    const ok = page.getByRole('alertdialog', { name: /logged out/ }).getByRole('button');
    await ok.waitFor();
    await page.evaluate(() => deviceSimulator.appState.set('active'));
    // The dialog covers the success all this time, so it doesn't count as read.
    await page.waitForTimeout(1500);
    await ok.click();
    await signIn(page, person, 'Harbor Coffee');
    await review(page, kind, amount);
  },
};
/** Ends the session when the app refreshes the balance after a payment. */
const kickOut = { operations: { GetNowScreen: ['invalidToken'] }, nextRefresh: 'invalid_grant' };

const seed = Number(process.env.SEED ?? 20_261_224);
test(`after random failures each payment is made once and shown as made (seed ${seed})`, async ({
  page,
}) => {
  test.slow();
  const pick = createDice(seed);
  const person = aPerson('owner', `random-${seed}`);
  await signIn(page, person, 'Harbor Coffee');
  const confirmation = page.getByText('Transfer initiated');
  const failure = failureOn(page);
  const sending = page.getByRole('button', { name: 'Send', exact: true });

  const payments: [Kind, string][] = [];
  const story: unknown[] = [];
  for (let i = 0; i < 6; i += 1) {
    const kind: Kind = pick(Object.values(kinds));
    const amount = `${11 + i}.${pick(['25', '50', '75'])}`;
    payments.push([kind, amount]);
    await review(page, kind, amount);
    for (let isConfirmed = false, tries = 0; !isConfirmed; tries += 1) {
      const names = Object.keys(interruptions) as (keyof typeof interruptions)[];
      const interruption = tries === 0 && pick([undefined, undefined, ...names]);
      const chosenFaults = tries < 3 && !interruption ? pick(courses) : [];
      const press = pick(['once', 'twice', 'with Back']);
      story.push([amount, kind.operation, chosenFaults, press, interruption]);
      if (interruption === 'they are kicked out') await control(page, person, kickOut);
      else await control(page, person, { operations: { [kind.operation]: chosenFaults } });
      const { x, y } = (await sending.boundingBox()) ?? { x: 0, y: 0 };
      // The next screen must ignore presses that were meant for this one.
      await page.evaluate(() => deviceSimulator.settlingTime.set(400));
      // "Send" ignores presses for longer than other buttons.
      await page.waitForTimeout(1100);
      await page.touchscreen.tap(x + 100, y + 20);
      if (press === 'twice') await page.touchscreen.tap(x + 100, y + 20);
      if (press === 'with Back') await page.evaluate(() => deviceSimulator.backButton.press());
      if (interruption) await page.evaluate(() => deviceSimulator.appState.set('background'));
      await expect(confirmation.or(failure), JSON.stringify(story)).toBeVisible();
      await page.evaluate(() => deviceSimulator.settlingTime.set(0));
      isConfirmed = await confirmation.isVisible();
      if (isConfirmed && interruption) {
        await interruptions[interruption](page, kind, amount, person);
        isConfirmed = false;
        continue;
      }
      if (isConfirmed) break;

      await failure.getByRole('button', { name: 'OK' }).click();
      await expect(failure).toHaveCount(0);
      // Browsers repeat a request when its connection breaks, so that even a refusal may hide a
      // payment.
      const next = pick([goBackFirst, waitForAnHour, describe, tryAgainLater, restart]);
      story.push(next.name);
      // After a refusal the form has gone back to editing by itself.
      await expect(sending.or(button(page, 'Review'))).toBeVisible();
      if (await button(page, 'Review').isVisible()) await button(page, 'Review').click();
      await next(page, kind, amount);
    }
    await finish(page);
  }

  // The list only renders visible rows.
  await page.setViewportSize({ width: 412, height: 2000 });
  for (const [kind, amount] of payments) await expectOnce(page, kind, amount, story);
});

test('while the bank is slow, nothing sends a transfer twice or closes the form', async ({
  page,
}) => {
  test.slow();
  const person = aPerson('owner', 'slow-transfer');
  await signIn(page, person, 'Harbor Coffee');
  const sending = page.getByRole('button', { name: 'Send', exact: true });

  for (const [i, [way, kind]] of Object.entries(kinds).entries())
    await test.step(way, async () => {
      const amount = `1${i}.50`;
      await review(page, kind, amount);
      const answer = await hold(page, new RegExp(`operation=${kind.operation}`));
      // At the button's place, without waiting until it is enabled: a finger doesn't wait either.
      const box = await sending.boundingBox();
      const place = [(box?.x ?? 0) + 100, (box?.y ?? 0) + 20] as const;
      await page.touchscreen.tap(...place);
      await page.touchscreen.tap(...place);
      await expect(sending).toHaveAttribute('aria-busy', 'true');
      await page.keyboard.press('Escape');
      await page.evaluate(() => {
        deviceSimulator.backButton.press();
        deviceSimulator.appState.set('background');
        deviceSimulator.appState.set('active');
        deviceSimulator.links.follow('com.vendrix.banking://timeline');
      });
      await expect(sending).toBeVisible();

      answer();
      // The timeline opens once the user has read the success.
      await expect(sending).toHaveCount(0);
      await finish(page);
      await expect(page.getByRole('tab', { name: 'Timeline', selected: true })).toBeVisible();
      await expectOnce(page, kind, amount);
    });
});

test('nothing closes the success of a transfer until the user has read it', async ({ page }) => {
  const person = aPerson('owner', 'unread');
  await signIn(page, person, 'Harbor Coffee');
  const kind = kinds['between own accounts'];
  const news = page.getByText('Transfer initiated');
  const back = () => page.evaluate(() => deviceSimulator.backButton.press());
  async function payAndOpenNotification() {
    const answer = await hold(page, new RegExp(`operation=${kind.operation}`));
    await send(page);
    await page.evaluate(() => {
      deviceSimulator.settlingTime.set(60_000);
      deviceSimulator.push.open({
        data: {
          type: 'low_balance',
          shopDomain: 'harbor-roastery.shops.ledgora.localhost',
          businessId: 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c',
        },
      });
    });
    const answeredAt = Date.now();
    answer();
    await news.waitFor();
    // The user keeps pressing Back, as it did nothing while the bank was slow.
    for (const pause of [1500, 300]) {
      await back();
      await page.keyboard.press('Escape');
      await page.waitForTimeout(pause);
      await expect(news).toBeVisible();
      // By now any other screen would accept presses again, however long the test has taken.
      const time = (Date.now() - answeredAt) / 1.2;
      await page.evaluate((time) => deviceSimulator.settlingTime.set(time), time);
    }
    await page.evaluate(() => deviceSimulator.settlingTime.set(0));
  }

  await review(page, kind, '12');
  await payAndOpenNotification();
  // After the user has gone on to another transfer, the notification no longer opens.
  await button(page, 'Make another transfer').click();
  await fillIn(page, kind, '13');
  await payAndOpenNotification();
  await back();
  await expect(button(page, 'Harbor Roastery')).toBeVisible();
});

test('after a restart the same payment is only made again if the user has read the first success', async ({
  page,
}) => {
  test.slow();
  await signIn(page, aPerson('owner', 'ended'), 'Harbor Coffee');
  const kind = kinds['between own accounts'];
  const news = page.getByText('Transfer initiated');
  await review(page, kind, '12');
  const answer = await hold(page, new RegExp(`operation=${kind.operation}`));
  await send(page);
  await page.evaluate(() => deviceSimulator.appState.set('background'));
  answer();
  await news.waitFor();
  await page.waitForTimeout(1500);

  await restart(page, kind, '12');
  await send(page);
  await finish(page);
  await expectOnce(page, kind, '12');

  // The user closed that success; the next one they read before the app is ended.
  await restart(page, kind, '12');
  await send(page);
  await news.waitFor();
  await page.waitForTimeout(1500);
  await restart(page, kind, '12');
  await send(page);
  await finish(page);
  await page.getByRole('tab', { name: 'Timeline' }).click();
  await expect(rowsOf(page, kind, '12')).toHaveCount(3);
});

test('Escape closes the sheet also after its content has changed', async ({ page }) => {
  await signIn(page, aPerson('owner', 'escape'), 'Harbor Coffee');
  const close = async (shown: string) => {
    await page.getByText(shown).waitFor();
    await page.keyboard.press('Escape');
    await expect(page.getByText(shown)).toHaveCount(0);
  };
  await button(page, 'Move money').click();
  await page.getByRole('button', { name: 'Transfer', exact: true }).click();
  await close('Select destination');
  await review(page, kinds['between own accounts'], '12');
  await send(page);
  await close('Transfer initiated');
});

test('a merchant adds, sends and moves money, and all screens agree', async ({ page }) => {
  test.slow();
  await signIn(page, aPerson('owner', 'transfers'), 'Harbor Coffee');
  // The amount set aside for taxes depends on the day of the week.
  const total = page.getByLabel(/^Your balance is/);
  const balance = async () =>
    Number((await total.getAttribute('aria-label'))?.replace(/[^\d.]/g, ''));
  const before = await balance();

  const byAch = { ...kinds['to a recipient'], choose: ['Select recipient', /^Dana/, /^ACH/] };
  await review(page, byAch as Kind, '100');
  await expect(page.getByText(/^ACH transfer to/)).toBeVisible();
  await send(page);
  await finish(page);

  await review(page, kinds['to a recipient'], '50');
  await expect(page.getByText('$10 Transfer fee charged as a separate transaction')).toBeVisible();
  await send(page);
  await finish(page);

  await review(page, kinds['between own accounts'], '20.5');
  await send(page);
  await expect(page.getByText('$20.50')).toBeVisible();
  await finish(page);
  await expect.poll(balance).toBeCloseTo(before - 160);

  await review(page, kinds['from another bank'], '30');
  await send(page);
  await finish(page);

  await page.getByRole('tab', { name: 'Wallet' }).click();
  await button(page, /^Main, .*\$24,138\.12$/).click();
  await expect(page.getByLabel(/\$24,138\.12/).last()).toBeVisible();
  await expect(button(page, /^Dana Whitfield, -\$100/)).toHaveCount(1);
  await button(page, 'Back').click();
  await page.getByRole('tab', { name: 'Timeline' }).click();
  for (const row of [
    /^Dana Whitfield, -\$100/,
    /^Wire transfer fee, -\$10/,
    /^First Coast Bank, .*\$30/,
  ])
    await expect(button(page, row)).toHaveCount(1);
});

test('the question about an unsaved description opens above its editor', async ({ page }) => {
  await signIn(page, aPerson('owner', 'description'), 'Harbor Coffee');
  await review(page, kinds['to a recipient'], '12');
  await button(page, 'Add description').click();
  const editor = page.getByRole('dialog', { name: 'Description' });
  const pressBeside = () => page.mouse.click(200, 100);
  // The second tap of a double tap was meant for the button.
  await page.evaluate(() => deviceSimulator.settlingTime.set(60_000));
  await pressBeside();
  await page.waitForTimeout(500);
  await expect(editor).toBeVisible();
  await page.evaluate(() => deviceSimulator.settlingTime.set(0));
  await pressBeside();
  await expect(editor).toBeHidden();

  await button(page, 'Add description').click();
  await editor.getByLabel('Description', { exact: true }).fill('Rent');
  // The first one is the area around the card.
  const close = editor.getByRole('button', { name: 'Close' }).last();
  await close.click();
  const question = page.getByRole('alertdialog', { name: 'Unsaved Changes' });
  await question.getByRole('button', { name: 'Keep editing' }).click();
  await close.click();
  await question.getByRole('button', { name: 'Discard' }).click();
  await expect(button(page, 'Add description')).toBeVisible();
});

test('the back button leads from the review to the form, and out', async ({ page }) => {
  await signIn(page, aPerson('owner', 'transfer-back'), 'Harbor Coffee');
  const back = () => page.evaluate(() => deviceSimulator.backButton.press());
  await review(page, kinds['between own accounts'], '12.50');
  await back();
  await expect(button(page, 'Review')).toBeEnabled();
  await back();
  await expect(button(page, 'Review')).toHaveCount(0);

  await button(page, 'Move money').click();
  await expect(page.getByText('Move money', { exact: true })).toBeVisible();
  await back();
  await expect(page.getByText('Move money', { exact: true })).toHaveCount(0);
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});
