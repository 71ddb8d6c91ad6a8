import type { FundaraLineAccountOverviewQuery } from '#api';
import {
  CurrencyCode,
  TrancheFailureReason,
  type TrancheRepaymentStatus,
  type TrancheStatus,
} from '#core/schema';

// Rates are fractions as text: "0.016" is 1.6 %. Dates look like "2026-04-20".

export interface Money {
  amount: string;
  currencyCode: CurrencyCode;
}

interface DatedRate {
  /** The monthly rate. */
  rate: string;
  effectiveOn: string;
}

/** The rates of new draws. The server doesn't send them yet, so their texts are empty. */
export interface FundaraRates {
  current: DatedRate;
  previous: DatedRate | null;
  nextReviewDate: string;
}

export interface LineOfCreditAccount {
  rates: FundaraRates;
  /** The share of the sales that goes into repayment. */
  remittanceRate: { current: string; min: string | null; max: string | null };
  /** The limit for each share of the sales that could go into repayment. */
  accountScenarios: { remittanceRate: string; limit: Money }[];
  outstandingBalance: Money;
  outstandingBalanceIfPaidNow: Money;
  pendingBalance: Money;
  availableBalance: Money;
  lendingPartners: { loan: string | null };
  tranches: { nodes: LineOfCreditTranche[] };
}

/** A single draw. */
export interface LineOfCreditTranche {
  id: string;
  name: string;
  startDate: string;
  /** The first day of the repayment. */
  accrualStartDate: string;
  monthlyRate: string;
  rateLabel: string;
  drawAmount: Money;
  failureReason: TrancheFailureReason | null;
  fundedAt: string | null;
  outstandingBalance: Money;
  pendingBalance: Money;
  interestAccrued: Money;
  payInFull: Money;
  totalInterestCharged: Money;
  /** How much has been repaid, from 0 to 1. */
  progress: number;
  status: TrancheStatus;
  repaidAt: string | null;
  repaymentStatus: TrancheRepaymentStatus | null;
  repaymentPeriodEndDate: string | null;
}

type Overview = NonNullable<FundaraLineAccountOverviewQuery['toravelAccount']>;
type OverviewTranche = Overview['tranches']['nodes'][number];
type CashTranche = Extract<OverviewTranche, { __typename: 'CashTranche' }>;

const toMoney = (money: Money | null): Money => ({
  amount: money?.amount ?? '',
  currencyCode: money?.currencyCode ?? CurrencyCode.Usd,
});

export function mapAccountOverview(
  account: Overview | null | undefined,
): LineOfCreditAccount | undefined {
  if (!account) return undefined;
  const { remittanceRate, lendingPartners, tranches } = account;
  return {
    rates: { current: { rate: '', effectiveOn: '' }, previous: null, nextReviewDate: '' },
    remittanceRate: {
      current: remittanceRate.current ?? '',
      min: remittanceRate.min,
      max: remittanceRate.max,
    },
    accountScenarios: [],
    outstandingBalance: toMoney(account.outstandingBalance),
    outstandingBalanceIfPaidNow: toMoney(account.outstandingBalanceIfPaidNow),
    pendingBalance: toMoney(account.pendingBalance),
    availableBalance: toMoney(account.availableBalance),
    lendingPartners: { loan: lendingPartners.loan },
    tranches: { nodes: tranches.nodes.filter(isCash).map(mapTranche) },
  };
}

const isCash = (tranche: OverviewTranche): tranche is CashTranche =>
  tranche.__typename === 'CashTranche';

function mapTranche(tranche: CashTranche): LineOfCreditTranche {
  const drawAmount = toMoney(tranche.drawAmount);
  const outstandingBalance = toMoney(tranche.outstandingBalance);
  return {
    id: tranche.id,
    name: tranche.name ?? '',
    startDate: tranche.startDate ?? '',
    accrualStartDate: tranche.accrualStartDate ?? '',
    monthlyRate: '',
    rateLabel: '',
    drawAmount,
    failureReason: normalizeFailureReason(tranche.failureReason),
    fundedAt: tranche.fundedAt,
    outstandingBalance,
    pendingBalance: toMoney(tranche.pendingBalance),
    interestAccrued: toMoney(tranche.interestAccrued),
    payInFull: toMoney(tranche.payInFull),
    totalInterestCharged: toMoney(tranche.totalInterestCharged),
    progress: computeProgress(drawAmount.amount, outstandingBalance.amount),
    status: tranche.status,
    repaidAt: tranche.repaidAt,
    repaymentStatus: tranche.repaymentStatus,
    repaymentPeriodEndDate: null,
  };
}

/** The server has two names for the partner bank. */
const normalizeFailureReason = (reason: TrancheFailureReason | null) =>
  reason === TrancheFailureReason.RejectedByWebbank
    ? TrancheFailureReason.RejectedByPartner
    : reason || null;

/** Returns how much of a debt has been repaid, from 0 to 1; 0 if the amounts are invalid. */
export function computeProgress(owedAtFirst: string | number, owedNow: string): number {
  const whole = Number.parseFloat(String(owedAtFirst));
  const rest = Number.parseFloat(owedNow);
  if (!(whole > 0) || !Number.isFinite(whole) || !Number.isFinite(rest)) return 0;
  return Math.min(1, Math.max(0, 1 - rest / whole));
}

/** Appends the draws of the next page. The balances are taken from the newer answer. */
export function mergeTranches(
  previous: FundaraLineAccountOverviewQuery,
  next: FundaraLineAccountOverviewQuery | undefined,
): FundaraLineAccountOverviewQuery {
  const [shown, added] = [previous.toravelAccount, next?.toravelAccount];
  if (!added) return previous;
  const nodes = [...(shown?.tranches.nodes ?? []), ...added.tranches.nodes];
  return { toravelAccount: { ...added, tranches: { ...added.tranches, nodes } } };
}
