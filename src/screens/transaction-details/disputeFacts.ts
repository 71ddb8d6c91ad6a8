import { isLessThanOneWeekAgo } from '@ledgora/i18n';
import { isDateTodayOrPast } from '#components/dates';
import { CardDeliveryStatus, CardDisputeStatus, CardKind, CardStatus } from '#core/schema';
import type { MetadataOf } from './useTransactionDetailsScreenQuery';

export type Dispute = NonNullable<MetadataOf<'CardTransactionMetadata'>['dispute']>;
type ReplacementCard = NonNullable<Dispute['replacementCard']>;

const { Unsubmitted, Submitted, Won, Lost, Expired } = CardDisputeStatus;
const isDenied = (status: CardDisputeStatus) => status === Lost || status === Expired;

export function getSubmittedStep(status: CardDisputeStatus) {
  const isDecided = status === Won || isDenied(status);
  return {
    state: isDecided ? 'complete' : 'active',
    labelKey: isDenied(status) ? 'Steps.submitted' : 'Steps.disputeSubmitted',
  } as const;
}

export function getDecisionStep(status: CardDisputeStatus) {
  if (status === Won) return { state: 'approved', labelKey: 'Steps.disputeApproved' } as const;
  if (isDenied(status)) return { state: 'denied', labelKey: 'Steps.disputeDenied' } as const;
  return { state: 'pending', labelKey: 'Steps.decision' } as const;
}

const dateOfFirst = ({ statusTransitions }: Dispute, ...statuses: CardDisputeStatus[]) =>
  statusTransitions.find(({ toStatus }) => statuses.includes(toStatus))?.createdAt;

export const getSubmissionDate = (dispute: Dispute) => dateOfFirst(dispute, Unsubmitted, Submitted);
export const getDecisionDate = (dispute: Dispute) => dateOfFirst(dispute, Won, Lost, Expired);

const DECISION_DAYS = 90;
/** The bank has to decide within `DECISION_DAYS` of the report. */
export function getDecisionDeadline(submittedAt: string) {
  const deadline = new Date(submittedAt);
  deadline.setUTCDate(deadline.getUTCDate() + DECISION_DAYS);
  return deadline;
}

/**
 * Whether a new virtual card can be viewed, or a new physical card is on its way. Only within a
 * week of its creation.
 */
export function getReplacement(card: ReplacementCard | null) {
  if (!card || !isLessThanOneWeekAgo(new Date(card.createdAt))) return 'none';
  if (card.kind === CardKind.Virtual) return 'virtual';
  return isOnItsWay(card) ? 'onItsWay' : 'none';
}

function isOnItsWay({ status, deliveryDetails }: ReplacementCard) {
  if (status === CardStatus.Active || status === CardStatus.Canceled) return false;
  if (deliveryDetails?.status === CardDeliveryStatus.Pending) return true;
  if (deliveryDetails?.status !== CardDeliveryStatus.Shipped) return false;
  const { expectedArrivalDate } = deliveryDetails;
  return !expectedArrivalDate || !isDateTodayOrPast(expectedArrivalDate);
}
