import { Box, Text, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Card } from '#components/card';
import { CardDisputeStatus, CardStatus } from '#core/schema';
import { formatMediumDate } from '#screens/transactions';
import {
  type Dispute,
  getDecisionDate,
  getDecisionDeadline,
  getDecisionStep,
  getReplacement,
  getSubmissionDate,
  getSubmittedStep,
} from './disputeFacts';
import { ReplacementCardLink } from './ReplacementCardLink';
import { Steps } from './Steps';
import { disputeTimelineStrings } from './strings';

interface DisputeTimelineProps {
  dispute: Dispute;
  /** The last digits of the card that was used for the purchase. */
  cancelledCardLast4?: string | null;
  /** Only passed to the owner of that card. */
  onViewVirtualReplacementCard?: (cardId: string) => void;
}

/** The progress of a dispute over a card purchase. */
export function DisputeTimeline({
  dispute,
  cancelledCardLast4,
  onViewVirtualReplacementCard,
}: DisputeTimelineProps) {
  const [i18n] = useI18n(disputeTimelineStrings);
  const { status, replacementCard } = dispute;
  const replacement = getReplacement(replacementCard);
  const message = useStatusMessage(dispute);
  if (status === CardDisputeStatus.Expired) return null;

  const submittedAt = getSubmissionDate(dispute);
  const decidedAt = getDecisionDate(dispute);
  const submitted = getSubmittedStep(status);
  const decision = getDecisionStep(status);
  const isOnItsWay = replacement === 'onItsWay';
  const note =
    cancelledCardLast4 && replacement !== 'none'
      ? i18n.translate(isOnItsWay ? 'cardCanceledOnTheWay' : 'cardCanceled', {
          last4: cancelledCardLast4,
        })
      : undefined;
  const isNoteApart = status === CardDisputeStatus.Unsubmitted || isOnItsWay;
  const paragraphs = isNoteApart ? [message, note] : [[message, note].filter(Boolean).join(' ')];
  const newCard =
    replacement === 'virtual' && replacementCard?.status !== CardStatus.Canceled
      ? replacementCard
      : undefined;

  return (
    <Card variant="fill">
      <Box padding="400" gap="400">
        <Steps
          steps={[
            {
              state: submitted.state,
              label: i18n.translate(submitted.labelKey),
              date: submittedAt && formatMediumDate(i18n, submittedAt),
            },
            {
              state: decision.state,
              label: i18n.translate(decision.labelKey),
              date: decidedAt && formatMediumDate(i18n, decidedAt),
            },
          ]}
        />
        {message &&
          paragraphs.filter(Boolean).map((paragraph) => (
            <Text key={paragraph} variant="bodySmall" color="text-secondary">
              {paragraph}
            </Text>
          ))}
      </Box>
      {newCard?.last4 && onViewVirtualReplacementCard && (
        <ReplacementCardLink
          card={{ id: newCard.id, last4: newCard.last4 }}
          onPress={onViewVirtualReplacementCard}
        />
      )}
    </Card>
  );
}

function useStatusMessage(dispute: Dispute) {
  const [i18n] = useI18n(disputeTimelineStrings);
  const { formatMoney } = useCurrency();
  switch (dispute.status) {
    case CardDisputeStatus.Unsubmitted: {
      const submittedAt = getSubmissionDate(dispute);
      if (!submittedAt) return undefined;
      const deadline = getDecisionDeadline(submittedAt);
      return Number.isNaN(deadline.getTime())
        ? i18n.translate('Messages.unsubmittedUndated')
        : i18n.translate('Messages.unsubmitted', { date: formatMediumDate(i18n, deadline) });
    }
    case CardDisputeStatus.Submitted:
      return i18n.translate('Messages.submitted');
    case CardDisputeStatus.Lost:
      return i18n.translate('Messages.lost');
    case CardDisputeStatus.Won: {
      const credit = dispute.reimbursementBankingTransaction;
      if (!credit) return undefined;
      return i18n.translate('Messages.won', {
        amount: formatMoney(credit.amount),
        date: formatMediumDate(i18n, credit.date),
      });
    }
    default:
      return undefined;
  }
}
