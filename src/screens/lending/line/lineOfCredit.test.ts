import { deviceSimulator } from '@ledgora/platform';
import type { FundaraLineAccountOverviewQuery } from '#api';
import {
  CurrencyCode,
  ToravelAccountStatus,
  TrancheFailureReason,
  TrancheRepaymentStatus,
  TrancheStatus,
} from '#core/schema';
import { getDescriptionKey, getHeroAmount, getRepaymentProgress } from './drawDetails';
import { buildCashTrancheDetails, getTrancheDisplayState } from './draws';
import { computeProgress, mapAccountOverview, mergeTranches } from './lineOfCreditAccount';
import { getCalendarDayDifference } from './rates';
import { mockMoney, mockTranche, repayingAccount } from './scenarios';

const { Paid, Unpaid } = TrancheStatus;
const { Repaying, Upcoming } = TrancheRepaymentStatus;
const { AccountClosed, RejectedByPartner, RejectedByWebbank } = TrancheFailureReason;

test.each([
  ['repaying', Unpaid, 'funded', null, Repaying],
  ['to_be_paid', Unpaid, 'funded', null, Upcoming],
  ['to_be_paid', Unpaid, 'funded', null, null],
  ['pending', Unpaid, null, null, Repaying],
  ['pending', Unpaid, '', null, null],
  ['repaid', Paid, 'funded', null, Repaying],
  ['denied', Paid, 'funded', RejectedByPartner, null],
  ['failed', Unpaid, null, AccountClosed, null],
] as const)(
  'a draw is %s: %s, %s, %s, %s',
  (state, status, fundedAt, failureReason, repaymentStatus) => {
    expect(getTrancheDisplayState({ status, fundedAt, failureReason, repaymentStatus })).toBe(
      state,
    );
  },
);

test.each([
  ['20000.00', '14532.00', 0.2734],
  ['100', '120', 0],
  ['100', '-5', 1],
  ['0.00', '0.00', 0],
  ['', '10', 0],
])('of %s, with %s owed, %d is repaid', (first, now, progress) =>
  expect(computeProgress(first, now)).toBeCloseTo(progress, 6),
);

type Overview = NonNullable<FundaraLineAccountOverviewQuery['toravelAccount']>;
type Node = Overview['tranches']['nodes'][number];
const usd = (amount: string) => ({ amount, currencyCode: CurrencyCode.Usd });
const common = {
  status: Unpaid,
  repaymentStatus: null,
  startDate: '2025-11-12',
  accrualStartDate: null,
  outstandingBalance: usd('50.00'),
  pendingBalance: null,
  payInFull: null,
  interestAccrued: null,
  totalInterestCharged: null,
  repaidAt: null,
};
const cash = (id: string): Node => ({
  ...common,
  __typename: 'CashTranche',
  id,
  name: id,
  drawAmount: usd('100.00'),
  fundedAt: null,
  failureReason: RejectedByWebbank,
});
const overview = (nodes: Node[], hasNextPage = false): FundaraLineAccountOverviewQuery => ({
  toravelAccount: {
    id: '1',
    status: ToravelAccountStatus.Active,
    availableBalance: null,
    limit: null,
    outstandingBalance: usd('50.00'),
    outstandingBalanceIfPaidNow: null,
    pendingBalance: null,
    remittanceRate: { current: null, min: null, max: null },
    lendingPartners: { loan: 'WebBank' },
    tranches: { nodes, pageInfo: { hasNextPage, endCursor: null } },
  },
});

test('pages of draws are appended, and a failed page removes nothing', () => {
  const card: Node = { ...common, __typename: 'CardSpendTranche', id: 'card', name: 'card' };
  const first = overview([cash('a'), card], true);
  const both = mergeTranches(first, overview([cash('b')]));
  expect(mapAccountOverview(both.toravelAccount)?.tranches.nodes).toMatchObject([
    { id: 'a', progress: 0.5, failureReason: RejectedByPartner },
    { id: 'b' },
  ]);
  expect(both.toravelAccount?.tranches.pageInfo.hasNextPage).toBe(false);
  expect(mergeTranches(first, { toravelAccount: null })).toBe(first);
  expect(mergeTranches(first, undefined)).toBe(first);
});

const detailsOf = (draw: Parameters<typeof mockTranche>[0]) =>
  buildCashTrancheDetails(repayingAccount, mockTranche(draw));

test.each([
  ['0.0125', '1.250', true],
  ['0', '0.000', true],
  ['', '0', false],
])('a monthly rate of "%s" is %s percent, known: %s', (monthlyRate, current, isKnown) =>
  expect(detailsOf({ monthlyRate }).apr).toEqual({ current, isKnown }),
);

test('interest is part of the repaid amount and of the progress', () => {
  const draw = { totalInterestCharged: mockMoney('240.00') };
  expect(getRepaymentProgress(detailsOf(draw))).toBeCloseTo(1 - 14532 / 20240);
  expect(getHeroAmount(detailsOf(draw)).amount).toBe('14532.00');
  expect(getHeroAmount(detailsOf({ ...draw, status: Paid })).amount).toBe('20240.00');
  const broken = { status: Paid, totalInterestCharged: mockMoney('much') };
  expect(getHeroAmount(detailsOf(broken)).amount).toBe('20000.00');
  expect(getRepaymentProgress(detailsOf({ repaymentStatus: Upcoming }))).toBe(0);
});

test('the note about a refusal is shown only if a known partner refused the draw', () => {
  const refused = detailsOf({ failureReason: RejectedByPartner });
  expect(getDescriptionKey(refused)).toBe('deniedDescription');
  expect(getDescriptionKey({ ...refused, partner: null })).toBeUndefined();
  expect(getDescriptionKey(detailsOf({ failureReason: AccountClosed }))).toBeUndefined();
});

const days = (from: string, to: string) => getCalendarDayDifference(new Date(from), new Date(to));

test('calendar days are counted correctly over a change to daylight saving time', () => {
  deviceSimulator.timeZone.set('America/New_York');
  expect(days('2026-10-31T23:59:00-04:00', '2026-11-01T00:00:00-04:00')).toBe(1);
  expect(days('2026-10-31T12:00:00-04:00', '2026-11-02T00:00:00-05:00')).toBe(2);
  expect(days('2026-11-02T00:00:00-05:00', '2026-11-01T12:00:00-05:00')).toBe(-1);
  deviceSimulator.reset();
});

test('after a flight days are counted in the new time zone, though JavaScript’s dates keep the old one', () => {
  deviceSimulator.timeZone.set('Asia/Tokyo');
  const spies = (['FullYear', 'Month', 'Date'] as const).map((field) =>
    jest.spyOn(Date.prototype, `get${field}`).mockImplementation(function (this: Date) {
      return this[`getUTC${field}`]();
    }),
  );
  expect(days('2026-04-20T23:00:00+09:00', '2026-04-21T00:00:00+09:00')).toBe(1);
  expect(days('2026-04-21T08:00:00+09:00', '2026-04-21T10:00:00+09:00')).toBe(0);
  for (const spy of spies) spy.mockRestore();
  deviceSimulator.reset();
});
