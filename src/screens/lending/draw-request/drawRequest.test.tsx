import { debouncePresses, deviceSimulator, monotonicClock } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import {
  businessOf,
  changeAnswers,
  holdRequests,
  holdTimers,
  openInApp,
  press,
  returnToApp,
  startAgain,
  tapTwiceSlowly,
} from '#testing';

const button = (name: string | RegExp) => screen.findByRole('button', { name });
async function type(keys: string) {
  await screen.findByTestId('fundara-withdraw-amount');
  for (const key of keys) await fireEvent.press(screen.getByLabelText(key, { exact: true }));
}

type App = Awaited<ReturnType<typeof openInApp>>;
const drawsOf = ({ service }: App, business?: string) =>
  businessOf(service, business).credit?.draws ?? [];
/** The amounts drawn since the app was opened, in cents. */
const newDraws = (app: App) =>
  drawsOf(app)
    .filter(({ funded }) => !funded)
    .map(({ cents }) => cents);

test.each([
  ['999', 'Request at least $1,000', '1000'],
  ['32640.01', 'Request up to $32,640.00', '32640'],
])('%s dollars can’t be drawn (%s), but %s can', async (keys, problem, possible) => {
  await openInApp('FundaraWithdraw');
  expect(await button('Continue')).toBeDisabled();
  expect(screen.queryByRole('button', { name: /^Destination account/ })).not.toBeOnTheScreen();
  await type(possible);
  expect(await button('Continue')).toBeEnabled();
  for (const _ of possible) await fireEvent.press(screen.getByLabelText('Delete'));
  for (const key of keys)
    await fireEvent.press(screen.getByLabelText(key === '.' ? 'Decimal point' : key));
  await screen.findByText(problem);
  expect(await button('Continue')).toBeDisabled();
});

test('the reviewed amount is drawn to the selected account', async () => {
  const business = 'Twin Harbor Boats';
  const app = await openInApp('FundaraWithdraw', undefined, { as: 'rare', business });
  await type('1500');
  await press(/^Destination account/);
  await press('Ledgora, ·· 9964');
  await press('Continue');
  await button('Submit');
  // Screen readers say each step.
  expect(deviceSimulator.screenNames.get()).toEqual(['Draw', 'Add to', 'Review']);
  expect(screen.getByText('·· 9964')).toBeVisible();
  expect(screen.getByTestId('fundara-withdraw-review-amount')).toHaveTextContent('$1,500.00');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(screen.getByText('$1,500.00')).toBeVisible();
  expect(drawsOf(app, business)).toEqual([
    expect.objectContaining({ cents: 1500_00, destinationId: '7400412' }),
  ]);
});

test('a slow second tap on "Continue" draws nothing', async () => {
  await openInApp('FundaraWithdraw');
  await type('1500');
  const submit = await tapTwiceSlowly('Continue', 'Submit');
  expect(await button('Submit')).not.toBeBusy();
  await submit();
  await screen.findByText('Draw submitted');
});

test('a double tap on an account types no digit below it', async () => {
  await openInApp('FundaraWithdraw', undefined, {
    as: 'rare',
    business: 'Twin Harbor Boats',
  });
  await type('1500');
  await press(/^Destination account/);
  await screen.findByRole('button', { name: 'Ledgora, ·· 9964' });
  deviceSimulator.settlingTime.set(1);
  // Stops the clock, so that both taps count as one double tap.
  const clock = jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now() + 10);
  await press('Ledgora, ·· 9964');
  await fireEvent.press(screen.getByLabelText('0', { exact: true }));
  clock.mockRestore();
  expect(screen.getByTestId('fundara-withdraw-amount')).toHaveTextContent(/^\$1,500$/);
});

test('keys that are pressed in quick succession all count', async () => {
  await openInApp('FundaraWithdraw');
  await type('1');
  const zero = screen.getByLabelText('0', { exact: true });
  await act(async () => {
    for (const _ of '000') void fireEvent.press(zero);
  });
  expect(screen.getByTestId('fundara-withdraw-amount')).toHaveTextContent(/1,000/);
});

const failure = 'Fundara Line draw could not be submitted right now.';
const refusal = 'We couldn’t do this right now. Try again later.';
const mayBeMade =
  '\nYour draw may still have gone through. Look at your draws before you request another one.';
/** How long a toast is shown. */
const toastMs = 3500;
/** The draw succeeds, but its answer gets lost and the list of draws doesn't load. */
const silence = {
  operations: { FundaraLineCreateDrawRequest: 'answerLost', FundaraLineAccountOverview: 500 },
} as const;
const allIsWell = { operations: {} };
async function readThatItMayBeMade(reason = failure) {
  await screen.findByText(reason + mayBeMade);
  await press('OK');
}

async function review(app: App, amount: string, next: Parameters<App['change']>[0] = {}) {
  await type(amount);
  await press('Continue');
  await button('Submit');
  app.change(next);
}
async function retype(amount: string) {
  await press('Back');
  await button('Continue');
  for (const _ of '0000') await fireEvent.press(screen.getByLabelText('Delete'));
  await type(amount);
}

test('a draw whose answer got lost is confirmed, and a link waits until the user has read that', async () => {
  const app = await openInApp('FundaraWithdraw');
  await review(app, '1500', { operations: { FundaraLineCreateDrawRequest: 'answerLost' } });
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(newDraws(app)).toEqual([1500_00]);

  // A user who pressed Back while the bank was slow may press it once more. That must not close the
  // confirmation.
  await act(() => new Promise((resolve) => setTimeout(resolve, 1100)));
  const start = monotonicClock.now() - 900;
  const now = jest.spyOn(monotonicClock, 'now').mockReturnValue(start);
  deviceSimulator.settlingTime.set(400);
  debouncePresses();
  now.mockReturnValue(start + 900);
  await act(async () => deviceSimulator.backButton.press());
  now.mockRestore();
  deviceSimulator.settlingTime.set(0);
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://settings'));
  expect(navigationRef.getCurrentRoute()?.name).toBe('FundaraWithdraw');
  await press('Draw details');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Settings'));
});

test('a user who tries a smaller amount after a lost answer is told that the first draw succeeded', async () => {
  const app = await openInApp('FundaraWithdraw');
  holdTimers(toastMs);
  await review(app, '5000', silence);
  await press('Submit');
  await readThatItMayBeMade();

  // Until the result of the first draw is known, no other draw is sent.
  await retype('4000');
  await press('Continue');
  await screen.findByText(failure);
  await button('Close draw request form');

  app.change(allIsWell);
  await press('Continue');
  await screen.findByText('Draw submitted');
  expect(screen.getByText('$5,000.00')).toBeVisible();
  expect(newDraws(app)).toEqual([5000_00]);
});

test('a draw that the network sent twice is found before a smaller one, though the second was refused', async () => {
  const app = await openInApp('FundaraWithdraw');
  holdTimers(toastMs);
  await review(app, '5000');
  deviceSimulator.network.connect(async (request) => {
    if (request.url.includes('FundaraLineCreateDrawRequest')) {
      await app.service.fetch(request.clone());
      app.change({ operations: { FundaraLineCreateDrawRequest: ['userError'] } });
    }
    return app.service.fetch(request);
  });
  await press('Submit');
  await screen.findByText(refusal);
  await retype('4000');
  await press('Continue');
  await screen.findByText('Draw submitted');
  expect(screen.getByText('$5,000.00')).toBeVisible();
  expect(newDraws(app)).toEqual([5000_00]);
});

test('a refused draw that the bank lists as failed is not shown as submitted', async () => {
  const app = await openInApp('FundaraWithdraw');
  await review(app, '5000', { operations: { FundaraLineCreateDrawRequest: ['userError'] } });
  await press('Submit');
  await screen.findByText(refusal);
  const [draw] = drawsOf(app);
  if (draw)
    drawsOf(app).push({ ...draw, id: 'refused', cents: 5000_00, failure: 'ACCOUNT_CLOSED' });
  await retype('4000');
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(screen.getByText('$4,000.00')).toBeVisible();
});

test('a draw whose answer got lost, and which was refused later, can be requested again', async () => {
  const app = await openInApp('FundaraWithdraw');
  await review(app, '1500', silence);
  await press('Submit');
  await readThatItMayBeMade();
  for (const draw of drawsOf(app)) if (!draw.funded) draw.failure = 'ACCOUNT_CLOSED';

  app.change(allIsWell);
  await press('Back');
  await press('Continue');
  await press('Submit');
  await screen.findByText(failure);
  expect(navigationRef.getCurrentRoute()?.name).toBe('Now');
  // The message counts as read after a second.
  await act(() => new Promise((resolve) => setTimeout(resolve, 1100)));
  await act(async () => navigationRef.navigate('FundaraWithdraw'));
  await review(app, '1500');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(newDraws(app)).toEqual([1500_00, 1500_00]);
});

test('the user reads that a draw may have been made, even if no other draw is possible now', async () => {
  const app = await openInApp('FundaraWithdraw');
  await review(app, '1500', silence);
  let isWithoutPrice = false;
  changeAnswers(app.service, 'FundaraLineWithdrawAvailableInfo', ({ data }) => {
    data.toravelAccount.price.apr = null;
    isWithoutPrice = true;
  });
  await press('Submit');
  await waitFor(() => expect(isWithoutPrice).toBe(true));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  await readThatItMayBeMade();
  await screen.findByText('Fundara Line draw is unavailable right now.');
  expect(navigationRef.getCurrentRoute()?.name).toBe('Now');
});

test.each(['2100', '2200'])(
  'a user who opens the sheet again after a lost answer to a draw of $2,100 is told that it succeeded (%s)',
  async (amount) => {
    const app = await openInApp('FundaraWithdraw');
    await review(app, '2100', silence);
    await press('Submit');
    await readThatItMayBeMade();
    await press('Back');
    await press('Close draw request form');
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));

    app.change(allIsWell);
    navigationRef.navigate('FundaraWithdraw');
    await type(amount);
    await press('Continue');
    await screen.findByText('Draw submitted');
    expect(screen.getByText('$2,100.00')).toBeVisible();
    await press('Draw details');
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));
    expect(newDraws(app)).toEqual([2100_00]);

    // The user has read the result, so the same amount now means another draw.
    navigationRef.navigate('FundaraWithdraw');
    await review(app, '2100');
    await press('Submit');
    await screen.findByText('Draw submitted');
    expect(newDraws(app)).toEqual([2100_00, 2100_00]);
  },
);

test('a draw whose result the user missed is not made twice, even after refusals', async () => {
  const app = await openInApp('FundaraWithdraw');
  await review(app, '2300');
  // A success counts as read after a second.
  holdTimers(1000, toastMs);
  await press('Submit');
  await screen.findByText('Draw submitted');

  await startAgain();
  await button('Settings');
  await act(async () => navigationRef.navigate('FundaraWithdraw'));
  await review(app, '2300');
  for (const noes of [1, 2]) {
    const answers = Array.from({ length: noes }, () => 'userError' as const);
    app.change({ operations: { FundaraLineCreateDrawRequest: answers } });
    await press('Submit');
    await readThatItMayBeMade(refusal);
    await button('Submit');
  }
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(newDraws(app)).toEqual([2300_00]);
});

test('another amount can be drawn once it is known that the first draw failed', async () => {
  const app = await openInApp('FundaraWithdraw');
  await review(app, '5000', { operations: { FundaraLineCreateDrawRequest: 'cut' } });
  for (const _ of ['once', 'once more']) {
    await press('Submit');
    await waitFor(async () => expect(await button('Submit')).not.toBeBusy());
    await screen.findByText(failure);
  }
  expect(screen.queryByText(failure + mayBeMade)).not.toBeOnTheScreen();
  app.change(allIsWell);
  await retype('4000');
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(newDraws(app)).toEqual([4000_00]);
});

test('a draw is not mistaken for a failed one to another account', async () => {
  const business = 'Twin Harbor Boats';
  const app = await openInApp('FundaraWithdraw', undefined, { as: 'rare', business });
  await review(app, '1500', { operations: { FundaraLineCreateDrawRequest: 'cut' } });
  await press('Submit');
  await screen.findByText(failure);
  app.change(allIsWell);
  await press('Back');
  await press(/^Destination account/);
  await press('Ledgora, ·· 9964');
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
  await press('Draw details');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));

  navigationRef.navigate('FundaraWithdraw');
  await review(app, '2000');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(screen.getByText('$2,000.00')).toBeVisible();
  expect(drawsOf(app, business).map(({ cents }) => cents)).toEqual([2000_00, 1500_00]);
});

const refused = { ...silence.operations, FundaraLineCreateDrawRequest: 'userError' } as const;
test.each([
  ['refused, then lost', refused, silence.operations],
  ['lost, then refused', silence.operations, refused],
] as const)('a draw that was %s is not drawn twice', async (_case, first, second) => {
  const app = await openInApp('FundaraWithdraw');
  await review(app, '1700', { operations: first });
  await press('Submit');
  if (first === refused) await screen.findByText(refusal);
  else await readThatItMayBeMade();
  app.change({ operations: second });
  await press('Submit');
  await readThatItMayBeMade(second === refused ? refusal : failure);
  expect(newDraws(app)).toEqual([1700_00]);

  app.change(allIsWell);
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(newDraws(app)).toEqual([1700_00]);
});

test('after a refusal the available amount is reloaded before the next draw', async () => {
  const app = await openInApp('FundaraWithdraw');
  await review(app, '30000', {
    operations: {
      FundaraLineCreateDrawRequest: 'userError',
      FundaraLineWithdrawAvailableInfo: 500,
    },
  });
  await press('Submit');
  await screen.findByText(refusal);
  // Another user draws money at the same time.
  const [draw] = drawsOf(app);
  if (draw) drawsOf(app).push({ ...draw, id: 'other', cents: 10_000_00, repaidCents: 0 });

  await press('Back');
  await press('Continue');
  await screen.findByText(failure);
  app.change(allIsWell);
  await press('Continue');
  await screen.findByText('Request up to $22,640.00');
  expect(newDraws(app)).toEqual([]);
});

test('an amount stays the same when the phone’s number format changes', async () => {
  const app = await openInApp('FundaraWithdraw');
  await type('1500');
  await fireEvent.press(screen.getByLabelText('Decimal point'));
  await type('2');
  await act(async () =>
    deviceSimulator.numberFormat.set({ decimalSeparator: ',', groupingSeparator: '.' }),
  );
  await type('5');
  expect(screen.getByTestId('fundara-withdraw-amount')).toHaveTextContent(/1,500\.25/);
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(newDraws(app)).toEqual([1500_25]);
});

test.each([
  ['the money is drawn', {}, 'Draw submitted · $1,500.00'],
  ['it may be drawn', silence.operations, failure + mayBeMade],
])(
  'a user who closes the sheet before the answer is still told that %s',
  async (_news, operations, text) => {
    const { change, service } = await openInApp('FundaraWithdraw');
    const { letGo } = holdRequests(service, 'operation=FundaraLineCreateDrawRequest');
    await type('1500');
    await press('Continue');
    // Not awaited: the press ends only with the bank's answer.
    void fireEvent.press(await button('Submit'));
    await press('Back');
    await press('Close draw request form');
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));
    change({ operations });
    letGo();
    await screen.findByText(text);
  },
);

test('a draw can be completed after switching apps without reception', async () => {
  const { change, service } = await openInApp('FundaraWithdraw');
  await type('1500');
  change({ operations: { GetBusinessScope: [500] } });
  let hasFailed = false;
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    if (request.url.includes('GetBusinessScope')) hasFailed = answer.status === 500;
    return answer;
  });
  await returnToApp();
  await waitFor(() => expect(hasFailed).toBe(true));
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
});

test('a typed amount stays after a return, even if the bank can’t read the line of credit', async () => {
  const { service } = await openInApp('FundaraWithdraw');
  await type('1500');
  let answers = 0;
  changeAnswers(service, 'FundaraLineWithdrawAvailableInfo', (answer) => {
    answers += 1;
    answer.data.toravelAccount = null;
    answer.errors = [{ message: 'Unavailable', path: ['toravelAccount'] }];
  });
  for (const expected of [1, 2]) {
    await returnToApp();
    await waitFor(() => expect(answers).toBe(expected));
    await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  }
  expect(screen.getByTestId('fundara-withdraw-amount')).toHaveTextContent('$1,500');
  expect(await button('Continue')).toBeEnabled();
});

test('the bank’s reason for refusing a draw is shown on the review', async () => {
  await openInApp('FundaraWithdraw', undefined, {
    prepare: ({ change }) =>
      change({ operations: { FundaraLineCreateDrawRequest: ['userError'] } }),
  });
  await type('1500');
  await press('Continue');
  await screen.findByText('Monthly fee · 1.25% / mo.');
  await press('Submit');
  await screen.findByText('We couldn’t do this right now. Try again later.');
  await press('Submit');
  await screen.findByText('Draw submitted');
});

test.each([
  ['none', 'Fundara Line draw is unavailable right now.'],
  [500, 'Fundara Line draw could not load right now.'],
] as const)(
  'the sheet closes with a message when no draw is possible (%s)',
  async (reason, text) => {
    await openInApp('FundaraWithdraw', undefined, {
      prepare: ({ change }) =>
        change(
          reason === 'none'
            ? { credit: 'none' }
            : { operations: { FundaraLineWithdrawAvailableInfo: reason } },
        ),
    });
    await screen.findByText(text);
    expect(navigationRef.getCurrentRoute()?.name).toBe('Now');
  },
);
