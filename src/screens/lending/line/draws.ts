import { TrancheFailureReason, TrancheRepaymentStatus, TrancheStatus } from '#core/schema';
import type { LineOfCreditAccount, LineOfCreditTranche } from './lineOfCreditAccount';

export type TrancheDisplayState =
  'denied' | 'failed' | 'repaid' | 'pending' | 'repaying' | 'to_be_paid';

type Draw = Pick<LineOfCreditTranche, 'status' | 'fundedAt' | 'failureReason' | 'repaymentStatus'>;

/** What a draw is shown as. A failure counts more than what else is known of it. */
export function getTrancheDisplayState(draw: Draw): TrancheDisplayState {
  const { status, fundedAt, failureReason, repaymentStatus } = draw;
  if (failureReason === TrancheFailureReason.RejectedByPartner) return 'denied';
  if (failureReason) return 'failed';
  if (status === TrancheStatus.Paid) return 'repaid';
  if (!fundedAt) return 'pending';
  return repaymentStatus === TrancheRepaymentStatus.Repaying ? 'repaying' : 'to_be_paid';
}

/** Nothing more is going to happen with it. */
export const isPastDrawTranche = (draw: Draw): boolean =>
  ['repaid', 'denied', 'failed'].includes(getTrancheDisplayState(draw));

/** No money has come from it. */
export const isRequestedDrawTranche = (draw: Draw): boolean =>
  ['pending', 'denied', 'failed'].includes(getTrancheDisplayState(draw));

/** A draw as its details show it. */
export interface CashTrancheDetails
  extends Omit<LineOfCreditTranche, 'monthlyRate' | 'rateLabel' | 'pendingBalance' | 'progress'> {
  /** By the month and in percent, in spite of its name; "0" also when it isn't known. */
  apr: { current: string; isKnown: boolean };
  partner: string | null;
  displayState: TrancheDisplayState;
}

export function buildCashTrancheDetails(
  { lendingPartners }: Pick<LineOfCreditAccount, 'lendingPartners'>,
  draw: LineOfCreditTranche,
): CashTrancheDetails {
  const { monthlyRate, rateLabel, pendingBalance, progress, ...shown } = draw;
  const rate = Number.parseFloat(monthlyRate);
  const isKnown = Number.isFinite(rate);
  return {
    ...shown,
    apr: { current: isKnown ? (rate * 100).toFixed(3) : '0', isKnown },
    partner: lendingPartners.loan,
    displayState: getTrancheDisplayState(draw),
  };
}
