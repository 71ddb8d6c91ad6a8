import { Glyph } from '@ledgora/design-kit';
import { Observability } from '@ledgora/observability';
import { deviceSimulator, monotonicClock } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Image } from 'react-native';
import { navigationRef } from '#core/navigation';
import { holdTimers, openInApp, press } from '#testing';

type App = Awaited<ReturnType<typeof openInApp>>;

afterEach(() => jest.restoreAllMocks());

/** Finds the newest transaction with that title, and its business. */
function find({ service }: Pick<App, 'service'>, title: string) {
  for (const name of ['rare', 'owner']) {
    const person = service.world.person(`${name}@harbor.example`);
    for (const business of person ? service.world.bank.businessesOf(person) : []) {
      const entry = business.ledger.entries.find((entry) => entry.title === title);
      if (entry) return { entry, business };
    }
  }
  throw new Error(`Nothing is called ${title}`);
}

/** Opens the details above the current screen. */
async function open(app: App, title: string) {
  const { entry } = find(app, title);
  await act(async () =>
    navigationRef.navigate('TransactionDetails', {
      transactionId: entry.id,
      bankAccountId: entry.accountId,
    }),
  );
  return entry;
}

/** All texts in the sheet, from top to bottom. */
const words = () =>
  screen
    .getAllByText(/./)
    .map(({ props }) => [props.children].flat().join(''))
    .join(' | ');
const DAY_MS = 24 * 60 * 60 * 1000;
/**
 * Replaces dates by their distance from today, so that the test works on any day: "Dec 21" becomes
 * "(-3)" on the 24th.
 */
const contents = () =>
  words().replace(/([A-Z][a-z]{2} \d{1,2})(?:, (\d{4}))?/g, (_, day, year) => {
    const today = Math.floor(Date.now() / DAY_MS);
    const thisYear = new Date().getUTCFullYear();
    const daysUntil = (year: number) => Date.parse(`${day}, ${year} UTC`) / DAY_MS - today;
    // A date without a year is always in the past.
    const days = daysUntil(year ?? (daysUntil(thisYear) > 0 ? thisYear - 1 : thisYear));
    return days > 0 ? `(+${days})` : `(${days})`;
  });

const main = (day: number) => `Main | (${day}) | ·· 8837`;
const purchase = (day: number, shop: string, card: string) =>
  `${main(day)} | ${shop} | ${card} | Made by | Nina Petrov`;
const waiting = (day: number) =>
  `Dispute submitted | (${day}) | Decision | An advisor will reach out soon.`;

test('each kind of transaction shows its details', async () => {
  const app = await openInApp('Main', undefined, { as: 'rare' });
  // There it is still the day before until 11:00 UTC; transactions keep the bank's date.
  await act(async () => deviceSimulator.timeZone.set('Pacific/Pago_Pago'));
  const { entry: wire } = find(app, 'Turntable Repair Co.');
  // Over a weekend the transfer would take longer.
  wire.settles = wire.date;
  // All open in the same sheet, which must not keep anything of the previous transaction.
  for (const [title, expected] of [
    [
      'Thames Street Café',
      `Card purchase | -$23.40 | Pending | ${purchase(0, 'Thames Street Café', 'Physical card | ·· 2046')} | This transaction is still being processed. The final amount may differ from what's shown here.`,
    ],
    [
      'Neon Outlet',
      `Card purchase | -$64.00 | ${purchase(-3, 'Neon Outlet', 'Virtual card | ·· 1107')} | Dispute submitted | (-2) | Decision | A decision will be shared by (+88). If you notice any other unauthorized transactions like this one, report them within 24 hours. | Card ending 1107 has been canceled. | View new virtual card | ····4402`,
    ],
    [
      'TicketZone',
      `Card purchase | -$149.00 | ${purchase(-4, 'TicketZone', 'Virtual card | ·· 1838')} | ${waiting(-3)} Card ending 1838 has been canceled. | View new virtual card | ····5015`,
    ],
    [
      'GearBarn',
      `Card purchase | -$35.50 | ${purchase(-5, 'GearBarn', 'Physical card | ·· 2569')} | ${waiting(-4)} | Card ending 2569 has been canceled and new card is on the way.`,
    ],
    [
      'StudioLights',
      `Card purchase | -$212.00 | ${purchase(-52, 'StudioLights', 'Virtual card | ·· 7719')} | Submitted | (-51) | Dispute denied | (-49) | Contact the vendor for any additional questions.`,
    ],
    [
      'FrameFactory',
      `Card purchase | -$35.00 | ${purchase(-70, 'FrameFactory', 'Virtual card | ·· 7719')}`,
    ],
    [
      'Paper Planet',
      `Reversal | $89.00 | Paper Planet | ${main(-29)} | Dispute credited on (-29). The original transaction was reported on (-32).`,
    ],
    ['Folk Festival', `Inbound transfer | $320.00 | FF | Folk Festival | ·· 9020 | ${main(-15)}`],
    ['To Savings', `Internal transfer | -$300.00 | ${main(-18)} | Savings | (-18) | ·· 9904`],
    ['From Main', `Internal transfer | $300.00 | ${main(-18)} | Savings | (-18) | ·· 9904`],
    [
      'Newport Jazz Fund',
      `Inbound transfer | $640.00 | NF | Newport Jazz Fund | (-19) | ·· 5108 | ${main(-19)} | Method | U.S. domestic wire`,
    ],
    [
      'Turntable Repair Co.',
      `Wire transfer | -$275.00 | ${main(-28)} | TC | Turntable Repair Co. | (-28) | ·· 4417 | Method | U.S. domestic wire | Reference | September stock | Related transactions | Transfer fee | -$10.00 | Fee reversal | $10.00`,
    ],
    [
      'Wire transfer fee',
      `Transfer fee | -$10.00 | ${main(-26)} | Method | U.S. domestic wire | View related transfer`,
    ],
    [
      'Wire transfer fee refund',
      `Fee reversal | $10.00 | ${main(-25)} | Method | U.S. domestic wire | Related transactions | Wire transfer | -$275.00 | Transfer fee | -$10.00`,
    ],
    [
      'Cash back',
      `Rewards | $19.50 | Cash back | ${main(-37)} | 2% cashback | Shipping labels | $2.00 | Themes | $2.50 | 1% cashback | Lumen Ads | $1.50 | 1.5% cashback | Apps | $3.00 | 3% cashback | Domains | $3.50 | 5% cashback | Electronics | $4.00 | 0.5% cashback | General | $3.00 | View rewards categories`,
    ],
    [
      'Interest',
      `Rewards | $11.20 | Interest | ${main(-39)} | Rates | Earnings rate | 3.45% | Period | (-69) - (-55) | Earnings rate | 3.20% | Period | (-54) - (-40) | How do Earnings rate rewards work?`,
    ],
  ] as const) {
    await open(app, title);
    await waitFor(() => expect(contents()).toBe(expected));
    // Screen readers would call it disabled.
    for (const fact of screen.queryAllByText('Made by')) expect(fact).toBeEnabled();
  }

  await open(app, 'Wire transfer fee');
  await press('View related transfer');
  await screen.findByText('Groove Distribution');
});

test('a wire shows whether it has settled, is pending or has failed', async () => {
  const app = await openInApp('Main', undefined, { as: 'rare' });
  // In New York it is still the day before.
  await act(async () => deviceSimulator.timeZone.set('America/New_York'));
  const { entry } = find(app, 'Groove Distribution');
  for (const [facts, badge, arrow, arrival, hasReceipt] of [
    [{ settles: new Date('2024-03-03T02:00Z') }, '', 'arrow-down', ' | Mar 3, 2024', true],
    [
      { settles: new Date('2099-04-05T02:00Z') },
      ' | Pending',
      'arrow-down',
      ' | Apr 5, 2099',
      false,
    ],
    [{ ended: 'FAILED' }, ' | Failed', 'minus-circle', '', false],
    [{ ended: 'VOID' }, ' | Void', 'minus-circle', '', true],
  ] as const) {
    Object.assign(entry, { date: new Date('2024-02-27T02:00Z') }, facts);
    await open(app, 'Groove Distribution');
    await waitFor(() =>
      expect(words()).toContain(
        `Wire transfer | -$480.00${badge} | Main | Feb 27, 2024 | ·· 8837 | GD | Groove Distribution${arrival} | ·· 4417 |`,
      ),
    );
    const direction = within(screen.getByTestId('transfer-direction-icon'));
    expect(direction.UNSAFE_getByType(Glyph).props.name).toBe(arrow);
    expect(screen.queryAllByRole('button', { name: 'Info' })).toHaveLength(hasReceipt ? 1 : 0);
    await act(async () => navigationRef.goBack());
  }
});

test("a colleague's new card can't be opened", async () => {
  const app = await openInApp('Main', undefined, {
    as: 'rare',
    prepare(bank) {
      const { entry, business } = find(bank, 'TicketZone');
      const paidWith = entry.details?.kind === 'card' && entry.details.cardId;
      const card = business.cards.find(({ id }) => id === paidWith);
      Object.assign(card ?? {}, { heldBy: 'Priya Raman' });
    },
  });
  const newCard = { name: /^View new virtual card/ };
  await open(app, 'Neon Outlet');
  expect(await screen.findByRole('button', newCard)).toBeOnTheScreen();
  await open(app, 'TicketZone');
  await screen.findByText(/Card ending 1838 has been canceled/);
  expect(screen.queryByRole('button', newCard)).not.toBeOnTheScreen();
});

test('money that a dispute brings back is in the balance once its details show it', async () => {
  const app = await openInApp('Main', { screen: 'Now' }, { as: 'rare' });
  const balance = async () => (await screen.findByLabelText(/^Your balance is/)).props.children;
  const before = await balance();
  const { id: transactionId, accountId: bankAccountId } = await open(app, 'TicketZone');
  await screen.findByText('Dispute submitted');
  await act(async () => navigationRef.goBack());
  expect(await balance()).toBe(before);

  const body = JSON.stringify({ person: 'rare@harbor.example', event: 'winDisputes' });
  await app.service.fetch(
    new Request('http://ledgora.localhost/__dev/happen', { method: 'POST', body }),
  );
  await act(async () =>
    navigationRef.navigate('TransactionDetails', { transactionId, bankAccountId }),
  );
  await screen.findByText('Dispute approved');
  expect(contents()).toContain(' | $149.00 was credited to your account (0).');
  await act(async () => navigationRef.goBack());
  await waitFor(async () => expect(await balance()).not.toBe(before));
});

test("values that the bank has added since the app's release do no harm", async () => {
  const app = await openInApp('Main', undefined, { as: 'rare' });
  const newWords = [
    ['"status":"POSTED"', '"status":"ON_HOLD"'],
    ['"kind":"virtual"', '"kind":"metal"'],
    [/"createdAt":"[^"]*"/g, '"createdAt":"soon"'],
  ] as const;
  deviceSimulator.network.connect(async (request) => {
    const answer = await app.service.fetch(request);
    if (!request.url.includes('GetTransactionV3')) return answer;
    const text = newWords.reduce(
      (text, [old, now]) => text.replaceAll(old, now),
      await answer.text(),
    );
    return new Response(text, answer);
  });
  await open(app, 'Neon Outlet');
  await waitFor(() =>
    expect(contents()).toBe(
      `Card purchase | -$64.00 | ${purchase(-3, 'Neon Outlet', 'metal | ·· 1107')} | Dispute submitted | soon | Decision | If you notice any other unauthorized transactions like this one, report them within 24 hours.`,
    ),
  );
});

test("the user can take new photos of a check that couldn't be read", async () => {
  const app = await openInApp('Main', undefined, { business: 'Lindqvist Prints' });
  await open(app, 'West End Frames');
  await screen.findByText("The payee name on this check doesn't match your account.");
  expect(screen.queryByRole('button', { name: 'Retry check deposit' })).not.toBeOnTheScreen();

  const { details } = await open(app, 'H. Adeyemi');
  await screen.findByText("The back of the check isn't signed. Sign it and then take a new photo.");
  expect(screen.getByText('Failed')).toBeOnTheScreen();
  // The photo of the front covers that of the back.
  const photos = screen.UNSAFE_getAllByType(Image).map(({ props }) => props.source.uri);
  expect(photos).toEqual([expect.stringMatching(/\/back\?/), expect.stringMatching(/\/front\?/)]);
  await press('Retry check deposit');
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'MoveMoneySheet',
    params: {
      initialAction: 'checkDeposit',
      checkDepositId: details?.kind === 'check' && details.check.id,
    },
  });
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual([
    'Main',
    'MoveMoneySheet',
  ]);
});

test('a returned check and its reversal link to each other', async () => {
  const app = await openInApp('Main');
  await open(app, 'Eastern Prom Events');
  const reversal = async (name: string, amount: string) => {
    const button = await screen.findByLabelText(`${name}, ${amount}`);
    expect(contents()).toContain(
      `Check added | (-24) | Reversal posted | (-19) | The sender's bank returned this check and the money was reversed. | ${name} | ${amount}`,
    );
    await fireEvent.press(button);
  };
  await reversal('View original transaction', '$480.00');
  await reversal('View reversal transaction', '-$480.00');
  await screen.findByRole('button', { name: 'View original transaction' });
});

/** Makes the next presses count as the taps of one double tap. */
function stopClock() {
  deviceSimulator.settlingTime.set(1);
  jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now());
}

test('a second tap on the back button of a receipt doesn’t close the details', async () => {
  const app = await openInApp('Main', undefined, { as: 'rare' });
  await open(app, 'Blue Note Wholesale');
  await press('Info');
  await screen.findByText('Receipt');
  stopClock();
  await press('Back');
  await press('Close');
  expect(navigationRef.getCurrentRoute()?.name).toBe('TransactionDetails');
});

test('a second tap on the link to a reversal doesn’t lead back', async () => {
  const app = await openInApp('Main');
  await open(app, 'Eastern Prom Events');
  await press('View original transaction, $480.00');
  await press('View reversal transaction, -$480.00');
  await screen.findByRole('button', { name: /^View original transaction/ });
  stopClock();
  await press('View original transaction, $480.00');
  await press('View reversal transaction, -$480.00');
  expect(screen.getByRole('button', { name: /^View reversal transaction/ })).toBeOnTheScreen();
});

test("a receipt opens, and one that doesn't load can be asked for again", async () => {
  const logged = jest.spyOn(Observability.logger, 'error').mockImplementation();
  const app = await openInApp('Main', undefined, {
    as: 'rare',
    prepare: ({ change }) => change({ files: { receipt: [404] } }),
  });
  const entry = await open(app, 'Blue Note Wholesale');
  await press('Info');
  const failure = await screen.findByText("Couldn't load receipt");
  // Screen readers say both as soon as others see them.
  expect(deviceSimulator.screenNames.get().at(-1)).toBe('Receipt');
  expect(failure).toHaveProp('accessibilityLiveRegion', 'polite');
  // Anybody with the whole URL can read the receipt, so it must not be logged.
  const log = JSON.stringify(logged.mock.calls);
  expect(log).toContain('"host":"banking.ledgora.localhost"');
  expect(log).not.toContain(entry.id);

  await press('Try again');
  await waitFor(() => deviceSimulator.webViews.page(`receipts/${entry.id}`));
  await waitFor(() => expect(screen.queryByLabelText('Loading')).not.toBeOnTheScreen());
  expect(screen.queryByText("Couldn't load receipt")).not.toBeOnTheScreen();
  await act(async () => deviceSimulator.backButton.press());
  expect(await screen.findByText('-$410.00')).toBeOnTheScreen();
});

test('the advice on an old transaction can be read to its end', async () => {
  const app = await openInApp('Main', undefined, { as: 'rare' });
  await open(app, 'Needle Exchange Audio');
  await press('More options');
  // The time after which a toast of a few words disappears.
  const usual = holdTimers(3500);
  await fireEvent.press(await screen.findByRole('menuitem', { name: 'About disputes' }));
  await act(async () => usual.letGo());
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(screen.getByText(/Reach out to the vendor/)).toBeOnTheScreen();
});

test("a receipt that doesn't load shows an error after a minute", async () => {
  const app = await openInApp('Main', undefined, {
    as: 'rare',
    prepare: ({ change }) => change({ files: { receipt: ['stalled'] } }),
  });
  await open(app, 'Blue Note Wholesale');
  await screen.findByText('-$410.00');
  // With a faked `performance` clock, presses would be debounced.
  jest.useFakeTimers({ doNotFake: ['performance'] });
  await press('Info');
  await act(async () => jest.advanceTimersByTime(59_000));
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  await act(async () => jest.advanceTimersByTime(1_000));
  expect(screen.getByText("Couldn't load receipt")).toBeOnTheScreen();
  jest.useRealTimers();
});

test('a receipt is only loaded over HTTPS', async () => {
  const app = await openInApp('Main', undefined, {
    as: 'rare',
    prepare(bank) {
      find(bank, 'Eli Marsh').entry.receiptUrl = 'http://receipts.example/eli-marsh';
    },
  });
  await open(app, 'Eli Marsh');
  await press('Info');
  await screen.findByText('Receipt unavailable');
  expect(screen.queryByRole('button', { name: 'Try again' })).not.toBeOnTheScreen();
});

test('an unknown transaction shows an error', async () => {
  await openInApp('TransactionDetails', { bankAccountId: '7242025', transactionId: 'none' });
  await screen.findByText('Unable to load content');
  await press('Retry');
});
