import { AppRefreshControl } from '@ledgora/design-kit';
import type { Service } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import {
  businessOf,
  changeAnswers,
  holdRequests,
  holdTimers,
  openInApp,
  startAgain,
} from '#testing';
import { HeroSnapList } from './HeroSnapList';

const now = { screen: 'Now' };
const balance = () => screen.findByLabelText(/^Your balance is/);
const refreshControl = (name: string) =>
  screen.UNSAFE_getAllByType(AppRefreshControl).find(({ props }) => props.trackingName === name);
const pull = (name = 'NowScreenPullToRefresh') =>
  fireEvent(refreshControl(name) as never, 'refresh');

/** Changes the business in the bank's answers. */
const changeAnswer = (service: Service, change: (business: any) => void) =>
  changeAnswers(service, 'GetNowScreen', ({ data }) => change(data.business));

/** Money arrives that the app hasn't requested. */
const payDraws = (service: Service) =>
  service.fetch(
    new Request('http://ledgora.localhost/__dev/happen', {
      method: 'POST',
      body: JSON.stringify({ person: 'owner@harbor.example', event: 'payDraws' }),
    }),
  );

/** The feed's reports that the event pipeline has received, the oldest first. */
async function reports(service: Service, event: string): Promise<Record<string, any>[]> {
  const answer = await service.fetch(new Request('http://events.ledgora.localhost/'));
  const received: {
    schema_id: string;
    payload: Record<string, unknown>;
    metadata: { event_created_at_ms: number };
  }[] = await answer.json();
  return received
    .filter(({ schema_id }) => schema_id === `ledgora_mobile_now_feed_${event}/1.0`)
    .filter(({ metadata }) => metadata.event_created_at_ms >= began)
    .map(({ payload }) => payload);
}
/** Reports that an earlier test could not send may arrive during a later one. */
let began = 0;
beforeEach(() => {
  began = Date.now();
});
afterEach(() => jest.restoreAllMocks());

test('without a balance the screen shows an error with a retry, not an empty feed', async () => {
  const { service, change } = await openInApp('Main', now, {
    prepare: ({ change }) => change({ operations: { GetNowScreen: 500 } }),
  });
  await screen.findByText('Unable to load content');

  change({ operations: {} });
  changeAnswer(service, (business) => {
    business.aggregateBankAccountsBalance = null;
  });
  const retry = { name: 'Retry', busy: false };
  await fireEvent.press(await screen.findByRole('button', retry));
  expect(await screen.findByRole('button', retry)).toBeOnTheScreen();
  expect(screen.queryByText(/caught up|Add funds|\$0\.00/)).not.toBeOnTheScreen();

  deviceSimulator.network.connect(service.fetch);
  await fireEvent.press(await screen.findByRole('button', retry));
  expect(await balance()).toBeOnTheScreen();
});

test('each load is reported once, and a failed pull leaves the feed as it was', async () => {
  const { service, change } = await openInApp('Main', now, { business: 'Harbor Roastery' });
  await screen.findByText('Order your physical card');

  await pull();
  await waitFor(async () => expect(await reports(service, 'loaded')).toHaveLength(2));
  change({ operations: { GetNowScreen: 500 } });
  await pull();
  expect(await screen.findByText(/^Couldn't refresh/)).toBeOnTheScreen();
  expect(screen.getByText('Order your physical card')).toBeOnTheScreen();

  const loads = await reports(service, 'loaded');
  expect(loads.map((load) => [load.is_refetch, load.had_error, load.item_count])).toEqual([
    [false, false, expect.any(Number)],
    [true, false, loads[0]?.item_count],
    [true, true, 0],
  ]);
  expect(new Set(loads.map((load) => load.feed_request_identifier)).size).toBe(3);

  // The failed load isn't on screen: a press is reported with the load before it.
  await fireEvent.press(screen.getByText('Order your physical card'));
  await waitFor(async () =>
    expect(await reports(service, 'item_interaction')).toEqual([
      expect.objectContaining({
        interaction_type: 'press',
        action: 'order_card',
        feed_request_identifier: loads[1]?.feed_request_identifier,
      }),
    ]),
  );
});

test('a refetch that another screen has started is reported, too', async () => {
  const { service } = await openInApp('Main', now);
  await balance();
  await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  await screen.findByText('Today');
  await waitFor(async () => expect(await reports(service, 'loaded')).toHaveLength(1));
  // `fireEvent` would delay all rendering until the response has arrived.
  const { onRefresh } = refreshControl('TransactionListPullToRefresh')?.props ?? {};
  await act(async () => void onRefresh());
  await waitFor(async () => expect(await reports(service, 'loaded')).toHaveLength(2));
});

test('a refetch by another screen during the first load is no failure', async () => {
  let letGo = () => {};
  await openInApp('Main', now, {
    prepare({ service }) {
      letGo = holdRequests(service, 'operation=GetNowScreen').letGo;
    },
  });
  await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  await screen.findByText('Today');
  const { onRefresh } = refreshControl('TransactionListPullToRefresh')?.props ?? {};
  await act(async () => void onRefresh());
  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));
  expect(screen.getByTestId('now-screen-skeleton')).toBeOnTheScreen();
  letGo();
  expect(await balance()).toBeOnTheScreen();
});

test('an error of one business is not shown for the next', async () => {
  const { change } = await openInApp('Main', now);
  await balance();
  change({ operations: { GetNowScreen: 500 } });
  await pull();
  await screen.findByText(/^Couldn't refresh/);
  change({ operations: {} });
  await fireEvent.press(screen.getByRole('button', { name: 'Harbor Coffee' }));
  await fireEvent.press(await screen.findByRole('button', { name: /^Harbor Roastery/ }));
  expect(await screen.findByLabelText('Your balance is $0.00')).toBeOnTheScreen();
  expect(screen.queryByText(/^Couldn't refresh/)).not.toBeOnTheScreen();
});

test.each([
  [{}, '0.034599', ['Add funds · Earns 3.45%']],
  [{}, '0.0000', ['Add funds']],
  [{ verification: 'active' }, '0.0345', ['Earns 3.45%']],
  [{ verification: 'pending' }, '0.0345', ['Earns 3.45%']],
  [{ ACH_PULL_TRANSACTION: 'disabled' }, '0.0000', []],
] as const)(
  'an empty account of which the bank says %j and a rate of %s offers %j',
  async (controls, apyRate, offers) => {
    await openInApp('Main', now, {
      business: 'Harbor Roastery',
      prepare({ service, change }) {
        change(controls);
        changeAnswer(service, (business) => {
          business.currentApyRate.apyRate = apyRate;
        });
      },
    });
    await balance();
    const pills = screen.queryAllByText(/Add funds|Earns/);
    expect(pills.map(({ props }) => props.children)).toEqual(offers);
  },
);

test('"Add funds" opens the form for adding money', async () => {
  await openInApp('Main', now, { business: 'Harbor Roastery' });
  await fireEvent.press(await screen.findByRole('button', { name: /^Add funds/ }));
  await waitFor(() =>
    expect(navigationRef.getCurrentRoute()).toMatchObject({
      name: 'MoveMoneySheet',
      params: { initialAction: 'add' },
    }),
  );
});

test('a request for more information leads to the page for it', async () => {
  await openInApp('Main', now, {
    business: 'Lindqvist Prints',
    prepare: ({ change }) => change({ verification: 'active' }),
  });
  for (const [card, page] of [
    ['Verify your identity', 'account'],
    ['Update your business details', 'profile-assessment/remediation'],
  ] as const) {
    await fireEvent.press(await screen.findByLabelText(new RegExp(`^${card}, .`)));
    await waitFor(() =>
      expect(deviceSimulator.links.opened.get().at(-1)).toMatch(
        new RegExp(`/store/lindqvist-prints/vendrix-ledgora/${page}$`),
      ),
    );
  }
});

test('a week in which more went out than came in says so, without cents from a thousand on', async () => {
  let net = '-1250.41';
  await openInApp('Main', now, {
    prepare({ service, change }) {
      // In New York it is still the day before.
      deviceSimulator.timeZone.set('America/New_York');
      change({ nowFeed: 'withHoliday' });
      changeAnswer(service, ({ nowFeed }) => {
        const holiday = nowFeed.find((item: any) => item.__typename === 'BankingHolidayFeedItemV1');
        holiday.date = '2026-07-03';
        const week = nowFeed.find(
          (item: any) => item.__typename === 'TransactionInsightFeedItemV1',
        );
        const total = (category: string, amount: string) => ({
          ...week.debitCategories[0],
          category,
          categoryLabel: category,
          totalAmount: { ...week.netAmount, amount },
        });
        week.periodStart = '2026-04-14';
        week.periodEnd = '2026-04-20';
        week.creditTotal.amount = '999.99';
        week.debitTotal.amount = '2250.40';
        week.netAmount.amount = net;
        week.creditCategories = [total('REWARDS', '999.99')];
        week.debitCategories = [total('TAXES', '1000.00'), total('FOOD', '1250.40')];
      });
    },
  });
  const card = await screen.findByLabelText(
    'View transaction insights, Apr 14 - Apr 20, $1,250 net, In $999.99, Out $2,250',
  );
  const words = within(card)
    .getAllByText(/./)
    .map(({ props }) => props.children);
  expect(words.join(' ')).toBe(
    'Apr 14 - Apr 20 $1,250 net In $999.99 Out $2,250 Money in REWARDS $999.99 Money out TAXES $1,000 FOOD $1,250',
  );
  expect(screen.getByText(/Friday, July 3/)).toBeOnTheScreen();

  net = '1250.41';
  await pull();
  expect(await screen.findByText('+$1,250 net')).toBeOnTheScreen();
});

test('a card is offered for the wallet until it is there, with the account that it spends from', async () => {
  const { service } = await openInApp('Main', now, {
    prepare({ service }) {
      for (const card of businessOf(service).cards) Object.assign(card, { accountId: '7242039' });
    },
  });
  const offer = { name: /^Pay with your phone/ };
  const steps = async () =>
    (await reports(service, 'item_interaction')).map(({ interaction_type }) => interaction_type);
  await fireEvent.press(await screen.findByRole('button', offer));
  expect(await screen.findByText('Payroll')).toBeOnTheScreen();
  await fireEvent.press(await screen.findByRole('button', { name: 'Close' }));
  await waitFor(async () => expect(await steps()).toEqual(['press', 'action_cancelled']));

  await fireEvent.press(screen.getByRole('button', offer));
  await fireEvent.press(await screen.findByRole('button', { name: 'Add to Google Wallet' }));
  await waitFor(() => expect(screen.queryByRole('button', offer)).not.toBeOnTheScreen());
  await waitFor(async () => expect((await steps()).at(-1)).toBe('action_success'));
});

test('only a card that stays visible counts as seen, also after a look at another tab', async () => {
  const { service } = await openInApp('Main', now, { business: 'Lindqvist Prints' });
  await balance();
  const { data, onViewableItemsChanged } = screen.UNSAFE_getByType(HeroSnapList).props;
  const [passed, last] = data.filter(({ analyticsItem }: any) => analyticsItem);
  const second = holdTimers(1000);
  for (const item of [passed, last])
    onViewableItemsChanged({ viewableItems: [{ item, index: 0, isViewable: true }] });
  const openTab = async (name: string) => fireEvent.press(screen.getByRole('tab', { name }));
  await openTab('Wallet');
  expect(second.areWaiting()).toBe(false);
  await openTab('Now');
  await waitFor(() => expect(second.areWaiting()).toBe(true));
  second.letGo();
  await openTab('Wallet');
  const seen = async () =>
    (await reports(service, 'item_view_session')).map(({ item_id }) => item_id);
  await waitFor(async () => expect(await seen()).toEqual([last.item.id]));
});

test('a feed that arrives after a switch to another business is not reported', async () => {
  const { service } = await openInApp('Main', now, { business: 'Harbor Coffee' });
  await balance();
  let answerLate = () => {};
  const isLate = new Promise<void>((resolve) => {
    answerLate = resolve;
  });
  let heldBack: Promise<Response> | undefined;
  deviceSimulator.network.connect(async (request) => {
    const answer = service.fetch(request);
    if (heldBack || !request.url.includes('GetNowScreen')) return answer;
    heldBack = answer;
    await isLate;
    return answer;
  });
  void pull();
  await waitFor(() => expect(heldBack).toBeDefined());
  await fireEvent.press(screen.getByRole('button', { name: 'Harbor Coffee' }));
  await fireEvent.press(await screen.findByRole('button', { name: /^Harbor Roastery/ }));
  await screen.findByText('Order your physical card');
  answerLate();
  // No further report may follow.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  const loads = await reports(service, 'loaded');
  expect(loads.map((load) => [load.business_id, load.had_error])).toEqual([
    ['5101', false],
    ['5102', false],
  ]);
});

test.each([
  ['Now', 'NowScreenPullToRefresh'],
  ['Timeline', 'TransactionListPullToRefresh'],
])(
  'a pull-to-refresh on %s shows newly arrived money on all tabs',
  async (pulled, trackingName) => {
    const { service } = await openInApp('Main', now, { business: 'Lindqvist Prints' });
    const open = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));
    expect(await screen.findByLabelText('Your balance is $9,480.15')).toBeOnTheScreen();
    await open('Wallet');
    expect(await screen.findByText('$9,480.15')).toBeOnTheScreen();
    await open('Timeline');
    await screen.findByText('Today');

    await payDraws(service);
    await open(pulled);
    await pull(trackingName);
    await open('Now');
    expect(await screen.findByLabelText('Your balance is $9,980.15')).toBeOnTheScreen();
    await open('Wallet');
    expect(await screen.findByText('$9,980.15')).toBeOnTheScreen();
    await open('Timeline');
    expect(await screen.findByText('$500.00')).toBeOnTheScreen();
  },
);

test.each([
  ['Wallet', '$9,980.15'],
  ['Timeline', '$500.00'],
])('money that the %s tab has loaded first is in the balance, too', async (first, news) => {
  const { service } = await openInApp('Main', now, { business: 'Lindqvist Prints' });
  const open = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));
  expect(await screen.findByLabelText('Your balance is $9,480.15')).toBeOnTheScreen();
  await payDraws(service);
  await open(first);
  expect(await screen.findByText(news)).toBeOnTheScreen();
  await open('Now');
  expect(await screen.findByLabelText('Your balance is $9,980.15')).toBeOnTheScreen();
});

test('a check issue disappears after a look at its details, unless the user still has to act', async () => {
  const { service, change } = await openInApp('Main', now, { business: 'Lindqvist Prints' });
  await screen.findByText('8 check issues');
  const failed = () => screen.queryAllByText('This check couldn’t be added');
  const before = failed().length;
  expect(before).toBeGreaterThan(1);
  const open = async (check: unknown) => {
    await fireEvent.press(check as never);
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('TransactionDetails'));
  };
  const close = () => act(async () => navigationRef.goBack());

  // A link takes the user elsewhere before the details have come.
  const details = holdRequests(service, 'GetTransactionV3');
  await open(failed()[0]);
  await waitFor(() => expect(details.count()).toBe(1));
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://timeline'));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Timeline'));
  details.letGo();
  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));

  change({ operations: { GetTransactionV3: 'cut' } });
  await open(failed()[0]);
  const retry = await screen.findByText('Retry');
  expect(screen.getByText('8 check issues', { includeHiddenElements: true })).toBeOnTheScreen();
  change({ operations: {} });
  await fireEvent.press(retry);
  await screen.findByText('Failed');
  await close();
  expect(await screen.findByText('7 check issues')).toBeOnTheScreen();

  await open(screen.getAllByText('Take new photos to add this check')[0]);
  await screen.findByText('Failed');
  await close();
  expect(await screen.findByText('7 check issues')).toBeOnTheScreen();
  await waitFor(async () =>
    expect(
      (await reports(service, 'item_interaction')).map(({ interaction_type }) => interaction_type),
    ).toEqual(['press', 'press', 'dismiss', 'press']),
  );

  // The dismissal still holds days later.
  const today = Date.now();
  jest.spyOn(Date, 'now').mockReturnValue(today + 3 * 24 * 60 * 60 * 1000);
  await startAgain();
  expect(await screen.findByText('7 check issues')).toBeOnTheScreen();
});

test('without reception, a check issue disappears only if the details that the phone knows are about it', async () => {
  const { service, change } = await openInApp('Main', now, { business: 'Lindqvist Prints' });
  await screen.findByText('8 check issues');
  const { entries } = businessOf(service, 'Lindqvist Prints').ledger;
  const entry = entries.find(
    ({ details }) => details?.kind === 'check' && details.check.status === 'FAILED',
  );
  if (entry?.details?.kind !== 'check') throw new Error('No check has failed');
  const { check } = entry.details;
  const close = () => act(async () => navigationRef.goBack());
  for (const [status, text, issues] of [
    ['PROCESSING', 'Added money', '8 check issues'],
    ['FAILED', 'Failed', '7 check issues'],
  ] as const) {
    check.status = status;
    const address = { transactionId: entry.gid, bankAccountId: entry.accountId };
    await act(async () => navigationRef.navigate('TransactionDetails', address));
    await screen.findByText(text);
    await close();

    check.status = 'FAILED';
    change({ operations: { GetTransactionV3: 'cut' } });
    await fireEvent.press(screen.getByTestId(`CheckDepositIssueFeedItem-check-${check.id}`));
    await screen.findByText(text);
    await close();
    expect(await screen.findByText(issues)).toBeOnTheScreen();
    change({ operations: {} });
  }
});

test('a check issue also disappears if the bank has decided otherwise since the feed was loaded', async () => {
  const { service } = await openInApp('Main', now, { business: 'Lindqvist Prints' });
  await screen.findByText('8 check issues');
  for (const { details } of businessOf(service, 'Lindqvist Prints').ledger.entries)
    if (details?.kind === 'check') details.check.status = 'PROCESSING';
  await fireEvent.press(screen.getAllByText('This check couldn’t be added')[0] as never);
  await screen.findByText('Added money');
  await act(async () => navigationRef.goBack());
  expect(await screen.findByText('7 check issues')).toBeOnTheScreen();
});

test('invalid data in one feed item leaves the rest of the screen intact', async () => {
  await openInApp('Main', now, {
    business: 'Harbor Roastery',
    prepare: ({ service }) =>
      changeAnswer(service, (business) => {
        business.userCardHolder = null;
        const isInsights = (item: any) => item.__typename === 'TransactionInsightFeedItemV1';
        const insights = business.nowFeed.find(isInsights);
        insights.periodStart = 'last week';
        insights.periodEnd = '2026-04-20';
        insights.netAmount.amount = '-250.40';
      }),
  });
  expect(await screen.findByText('last week - Apr 20')).toBeOnTheScreen();
  expect(screen.getByText('$250.40 net')).toBeOnTheScreen();

  await fireEvent.press(screen.getByText('Order your physical card'));
  expect(await screen.findByText('Something went wrong. Please try again.')).toBeOnTheScreen();
});

test.each(['active', 'locked'])(
  'an outdated feed item opens the %s card instead of ordering another',
  async (status) => {
    await openInApp('Main', now, {
      business: 'Harbor Roastery',
      prepare: ({ service }) =>
        changeAnswer(service, ({ nowFeed }) => {
          const item = nowFeed.find(
            (item: any) => item.__typename === 'PhysicalBankingCardFeedItemV1',
          );
          item.card = {
            __typename: 'BankingCard',
            id: '7',
            status,
            last4: '4417',
            cardHolderName: 'Mara Lindqvist',
            expiresSoon: false,
            cancellationReason: null,
            deliveryDetails: {
              __typename: 'BankingCardDeliveryDetails',
              status: 'delivered',
              expectedArrivalDate: null,
              deliveryAddress: null,
            },
          };
        }),
    });
    await fireEvent.press(await screen.findByText('Activate your physical card'));
    await waitFor(() =>
      expect(navigationRef.getCurrentRoute()).toMatchObject({
        name: 'Card',
        params: { cardId: '7' },
      }),
    );
  },
);

test('two-step authentication that was set up on another screen is no longer asked for', async () => {
  await openInApp('Main', now, { as: 'solo' });
  await screen.findByText('Turn on two-step authentication');
  await act(async () => navigationRef.navigate('AccountDetails', { bankAccountId: '7184503' }));
  await fireEvent.press(await screen.findByRole('button', { name: 'Set up' }));
  await screen.findByText('Routing number');
  await act(async () => navigationRef.goBack());
  await balance();
  await waitFor(() =>
    expect(screen.queryByText('Turn on two-step authentication')).not.toBeOnTheScreen(),
  );
});
