import { TrancheFailureReason, TrancheRepaymentStatus, TrancheStatus } from '#core/schema';
import type { LineOfCreditAccount, LineOfCreditTranche } from './lineOfCreditAccount';

export type TrancheDisplayState =
  'denied' | 'failed' | 'repaid' | 'pending' | 'repaying' | 'to_be_paid';

type Draw = Pick<LineOfCreditTranche, 'status' | 'fundedAt' | 'failureReason' | 'repaymentStatus'>;

/** Returns the state that a draw is shown in. A failure takes precedence. */
export function getTrancheDisplayState(draw: Draw): TrancheDisplayState {
  const { status, fundedAt, failureReason, repaymentStatus } = draw;
  if (failureReason === TrancheFailureReason.RejectedByPartner) return 'denied';
  if (failureReason) return 'failed';
  if (status === TrancheStatus.Paid) return 'repaid';
  if (!fundedAt) return 'pending';
  return repaymentStatus === TrancheRepaymentStatus.Repaying ? 'repaying' : 'to_be_paid';
}

/** Whether the draw was repaid, denied or failed. */
export const isPastDrawTranche = (draw: Draw): boolean =>
  ['repaid', 'denied', 'failed'].includes(getTrancheDisplayState(draw));

/** Whether the draw hasn't been paid out. */
export const isRequestedDrawTranche = (draw: Draw): boolean =>
  ['pending', 'denied', 'failed'].includes(getTrancheDisplayState(draw));

/** The data of the page with a draw's details. */
export interface CashTrancheDetails
  extends Omit<LineOfCreditTranche, 'monthlyRate' | 'rateLabel' | 'pendingBalance' | 'progress'> {
  /** Despite its name, the monthly rate in percent; "0" if it isn't known. */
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
