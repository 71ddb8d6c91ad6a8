import {
  CurrencyCode,
  TrancheFailureReason,
  TrancheRepaymentStatus,
  TrancheStatus,
  TransactionDirection,
  TransactionDisplayType,
} from '#core/schema';
import {
  computeProgress,
  type FundaraRates,
  type LineOfCreditAccount,
  type LineOfCreditTranche,
  type Money,
} from './lineOfCreditAccount';

// Sample lines of credit, with which internal builds show what the server doesn't send yet.

export const mockMoney = (
  amount: string,
  currencyCode: CurrencyCode = CurrencyCode.Usd,
): Money => ({
  amount,
  currencyCode,
});

export function mockRateLabel(monthlyRate: string): string {
  const rate = Number(monthlyRate);
  return monthlyRate && Number.isFinite(rate) && rate !== 0
    ? `${(rate * 100).toFixed(2)}% /mo`
    : 'Fixed fee';
}

export const mockFundaraRates = (overrides: Partial<FundaraRates> = {}): FundaraRates => ({
  current: { rate: '0.016', effectiveOn: '2026-06-01' },
  previous: { rate: '0.018', effectiveOn: '2026-01-01' },
  nextReviewDate: '2026-07-14',
  ...overrides,
});

function addMonths(day: string, months: number): string {
  const date = new Date(day);
  date.setUTCMonth(date.getUTCMonth() + months);
  return date.toISOString().slice(0, 10);
}

/** Creates a draw, by default one that is being repaid. */
export function mockTranche(overrides: Partial<LineOfCreditTranche> = {}): LineOfCreditTranche {
  const { startDate = '2025-11-12', monthlyRate = '0.018' } = overrides;
  const draw = {
    id: 'gid://vendrix/FundaraTranche/1',
    name: 'Tranche 1',
    startDate,
    accrualStartDate: startDate,
    monthlyRate,
    rateLabel: mockRateLabel(monthlyRate),
    drawAmount: mockMoney('20000.00'),
    failureReason: null,
    fundedAt: `${startDate}T00:00:00.000Z`,
    outstandingBalance: mockMoney('14532.00'),
    pendingBalance: mockMoney('0.00'),
    interestAccrued: mockMoney('0.00'),
    payInFull: overrides.outstandingBalance ?? mockMoney('14532.00'),
    totalInterestCharged: mockMoney('0.00'),
    progress: 0.25,
    status: TrancheStatus.Unpaid,
    repaidAt: null,
    repaymentPeriodEndDate: addMonths(startDate, 4),
    ...overrides,
  };
  const isRepaying = draw.status === TrancheStatus.Unpaid && draw.fundedAt && !draw.failureReason;
  return {
    ...draw,
    repaymentStatus:
      overrides.repaymentStatus ?? (isRepaying ? TrancheRepaymentStatus.Repaying : null),
  };
}

const defaultLimits: Record<number, number> = {
  4: 40_000,
  5: 40_000,
  6: 50_000,
  12: 70_000,
  15: 80_000,
  18: 90_000,
  24: 120_000,
};

/** Returns the limit for each repayment rate from 4 to 24 %. */
export const mockAccountScenarios = (
  currencyCode: CurrencyCode = CurrencyCode.Usd,
  { baseLimit, limitStep }: { baseLimit?: number; limitStep?: number } = {},
): LineOfCreditAccount['accountScenarios'] =>
  Array.from({ length: 21 }, (_, i) => {
    const rate = i + 4;
    const limit =
      baseLimit !== undefined && limitStep !== undefined
        ? baseLimit + i * limitStep
        : (defaultLimits[rate] ?? 30_000 + (rate * 10_000) / 3);
    return {
      remittanceRate: (rate / 100).toFixed(2),
      limit: mockMoney(limit.toFixed(2), currencyCode),
    };
  });

export const mockLineOfCreditAccount = (
  overrides: Partial<LineOfCreditAccount> = {},
): LineOfCreditAccount => ({
  rates: mockFundaraRates(),
  remittanceRate: { min: '0.04', max: '0.24', current: '0.15' },
  accountScenarios: mockAccountScenarios(),
  outstandingBalance: mockMoney('41362.00'),
  outstandingBalanceIfPaidNow: mockMoney('40800.00'),
  pendingBalance: mockMoney('0.00'),
  availableBalance: mockMoney('8638.00'),
  lendingPartners: { loan: 'Webbank' },
  tranches: { nodes: [mockTranche()] },
  ...overrides,
});

const trancheId = (number: number) => `gid://vendrix/FundaraTranche/${number}`;
const owes = (drawn: string, outstanding: string) => ({
  drawAmount: mockMoney(drawn),
  outstandingBalance: mockMoney(outstanding),
  progress: computeProgress(drawn, outstanding),
});
const notFunded = (drawn: string) => ({ ...owes(drawn, '0.00'), fundedAt: null, progress: 0 });

export const repayingAccount = mockLineOfCreditAccount({
  pendingBalance: mockMoney('100.00'),
  tranches: {
    nodes: [
      mockTranche({
        name: 'Spring inventory',
        ...owes('20000.00', '14532.00'),
        progress: 0.27,
        interestAccrued: mockMoney('204.18'),
        payInFull: mockMoney('14736.18'),
      }),
      mockTranche({
        id: trancheId(2),
        name: 'Shop fittings',
        monthlyRate: '0',
        ...owes('8700.00', '8700.00'),
        repaymentStatus: TrancheRepaymentStatus.Upcoming,
      }),
      mockTranche({
        id: trancheId(3),
        name: 'Packaging',
        monthlyRate: '0.016',
        ...owes('8700.00', '8700.00'),
        repaymentStatus: TrancheRepaymentStatus.Upcoming,
      }),
      mockTranche({ id: trancheId(4), name: 'Second store', ...notFunded('20000.00') }),
      mockTranche({
        id: trancheId(5),
        name: 'Delivery van',
        ...notFunded('20000.00'),
        status: TrancheStatus.Paid,
        failureReason: TrancheFailureReason.RejectedByPartner,
      }),
      mockTranche({
        id: trancheId(6),
        name: 'Trade fair',
        ...notFunded('8500.00'),
        status: TrancheStatus.Paid,
        failureReason: TrancheFailureReason.AccountClosed,
      }),
      mockTranche({
        id: trancheId(7),
        name: 'Winter stock',
        ...owes('12000.00', '0.00'),
        interestAccrued: mockMoney('240.00'),
        totalInterestCharged: mockMoney('240.00'),
        status: TrancheStatus.Paid,
        repaidAt: '2026-02-08T00:00:00.000Z',
      }),
    ],
  },
});

export const singleActiveTranche = mockLineOfCreditAccount({
  remittanceRate: { min: '0.04', max: '0.24', current: '0.10' },
  accountScenarios: mockAccountScenarios(CurrencyCode.Usd, { baseLimit: 5000, limitStep: 1500 }),
  outstandingBalance: mockMoney('4200.00'),
  outstandingBalanceIfPaidNow: mockMoney('4200.00'),
  availableBalance: mockMoney('5800.00'),
  tranches: { nodes: [mockTranche({ monthlyRate: '0.016', ...owes('5000.00', '4200.00') })] },
});

export const manyTranches = mockLineOfCreditAccount({
  outstandingBalance: mockMoney('34200.00'),
  outstandingBalanceIfPaidNow: mockMoney('34200.00'),
  availableBalance: mockMoney('5800.00'),
  tranches: {
    nodes: [1, 2, 3, 4, 5].map((number) =>
      mockTranche({
        id: trancheId(number),
        name: `Tranche ${number}`,
        ...owes('10000.00', '6840.00'),
      }),
    ),
  },
});

export const largeOutstanding = mockLineOfCreditAccount({
  outstandingBalance: mockMoney('1250000.00'),
  outstandingBalanceIfPaidNow: mockMoney('1250000.00'),
  availableBalance: mockMoney('350000.00'),
  tranches: { nodes: [mockTranche(owes('1500000.00', '1250000.00'))] },
});

const nothingOwed = {
  outstandingBalance: mockMoney('0.00'),
  outstandingBalanceIfPaidNow: mockMoney('0.00'),
  tranches: { nodes: [] },
};
export const paidInFullPending = mockLineOfCreditAccount({
  ...nothingOwed,
  pendingBalance: mockMoney('500.00'),
  availableBalance: mockMoney('9500.00'),
});
export const emptyAccount = mockLineOfCreditAccount({
  ...nothingOwed,
  availableBalance: mockMoney('10000.00'),
});

export const SCENARIO_FIXTURES = {
  repaying: repayingAccount,
  singleActiveTranche,
  manyTranches,
  largeOutstanding,
  paidInFullPending,
  empty: emptyAccount,
};
export type ScenarioKey = keyof typeof SCENARIO_FIXTURES;

export interface RecentTransaction {
  id: string;
  title: string;
  category: string;
  date: string;
  amount: Money;
  displayType: TransactionDisplayType;
  direction: TransactionDirection;
}

export const mockRecentTransactions: readonly RecentTransaction[] = [
  {
    id: 'interest-charge',
    title: 'March interest charge',
    category: 'Interest',
    date: '2026-04-01',
    amount: mockMoney('101.22'),
    displayType: TransactionDisplayType.Credit,
    direction: TransactionDirection.Inbound,
  },
  {
    id: 'sales-repayment',
    title: 'Line repayment from sales',
    category: 'Repayment',
    date: '2026-03-31',
    amount: mockMoney('-734.88'),
    displayType: TransactionDisplayType.Transfer,
    direction: TransactionDirection.Outbound,
  },
];
