import type { BadgeVariant } from '#components/badge';
import { TrancheFailureReason, TrancheRepaymentStatus } from '#core/schema';
import type { CashTrancheDetails, TrancheDisplayState } from './draws';
import { computeProgress, type Money } from './lineOfCreditAccount';

interface DisplayStateConfig {
  /** The amount that is shown large at the top. */
  amountSource: 'drawAmount' | 'outstandingBalance' | 'repaymentTotal';
  badgeVariant: BadgeVariant;
  descriptionKey?: 'pendingDescription' | 'deniedDescription' | 'toBePaidDescription';
  headerAccessory: 'none' | 'repaymentProgress';
  rowMode: 'requestedDraw' | 'toBePaidDraw' | 'repayingDraw' | 'fundedDraw';
}

/** What the details of a draw show in each state. */
export const DRAW_DETAILS_DISPLAY_STATE_CONFIG: Record<TrancheDisplayState, DisplayStateConfig> = {
  pending: {
    amountSource: 'drawAmount',
    badgeVariant: 'neutral',
    descriptionKey: 'pendingDescription',
    headerAccessory: 'none',
    rowMode: 'requestedDraw',
  },
  denied: {
    amountSource: 'drawAmount',
    badgeVariant: 'criticalSubtle',
    descriptionKey: 'deniedDescription',
    headerAccessory: 'none',
    rowMode: 'requestedDraw',
  },
  failed: {
    amountSource: 'drawAmount',
    badgeVariant: 'criticalSubtle',
    headerAccessory: 'none',
    rowMode: 'requestedDraw',
  },
  to_be_paid: {
    amountSource: 'repaymentTotal',
    badgeVariant: 'neutral',
    descriptionKey: 'toBePaidDescription',
    headerAccessory: 'repaymentProgress',
    rowMode: 'toBePaidDraw',
  },
  repaying: {
    amountSource: 'outstandingBalance',
    badgeVariant: 'highlightSubtle',
    headerAccessory: 'repaymentProgress',
    rowMode: 'repayingDraw',
  },
  repaid: {
    amountSource: 'repaymentTotal',
    badgeVariant: 'highlightSubtle',
    headerAccessory: 'none',
    rowMode: 'fundedDraw',
  },
};

/** A missing amount counts as zero. */
const numberOf = ({ amount }: Money) => (amount ? Number(amount) : 0);

const withInterest = ({ drawAmount, totalInterestCharged }: CashTrancheDetails) =>
  numberOf(drawAmount) + numberOf(totalInterestCharged);

export function getHeroAmount(tranche: CashTrancheDetails): Money {
  const { amountSource } = DRAW_DETAILS_DISPLAY_STATE_CONFIG[tranche.displayState];
  if (amountSource !== 'repaymentTotal') return tranche[amountSource];
  const total = withInterest(tranche);
  return Number.isFinite(total)
    ? { ...tranche.drawAmount, amount: total.toFixed(2) }
    : tranche.drawAmount;
}

/** Returns how much of the draw and its interest has been repaid, from 0 to 1. */
export const getRepaymentProgress = (tranche: CashTrancheDetails): number =>
  tranche.repaymentStatus === TrancheRepaymentStatus.Repaying
    ? computeProgress(withInterest(tranche), tranche.outstandingBalance.amount || '0')
    : 0;

/**
 * Returns the note below the details, if there is one. The note about a refusal names the partner,
 * so it requires a known one.
 */
export function getDescriptionKey({ displayState, failureReason, partner }: CashTrancheDetails) {
  const { descriptionKey } = DRAW_DETAILS_DISPLAY_STATE_CONFIG[displayState];
  return descriptionKey !== 'deniedDescription' ||
    (partner && failureReason === TrancheFailureReason.RejectedByPartner)
    ? descriptionKey
    : undefined;
}
