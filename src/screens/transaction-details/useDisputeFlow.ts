import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import { useAdminCardPage } from '#components/card-rows';
import { useDialog } from '#components/dialogs';
import { useResultNavigation } from '#core/navigation';
import { parseGid } from '#core/schema';
import { disputeFlowStrings } from './strings';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

interface DisputeFlowInput {
  transaction?: TransactionV3Fragment;
  refetch: () => unknown;
}

/** Opens the admin's page for disputing a card payment, and explains a partial failure. */
export function useDisputeFlow({ transaction, refetch }: DisputeFlowInput) {
  const [i18n] = useI18n(disputeFlowStrings);
  const { navigateWithResult } = useResultNavigation();
  const { showDialog, hideDialog } = useDialog();
  const openAdminPage = useAdminCardPage();
  const [disputeSubmitted, setDisputeSubmitted] = useState(false);

  async function launchDispute() {
    if (!transaction) return;
    const result = await navigateWithResult('DisputeTransaction', {
      bankAccountId: parseGid(transaction.financialAccountId),
      transactionId: transaction.id,
    });
    // Also without a result: the dispute may have been submitted and only its answer lost.
    void refetch();
    if (!result) return;
    setDisputeSubmitted(result.status !== 'disputeFailed');
    if (result.status === 'disputeFailed') tellDisputeFailed(result.replacementCardLast4);
    if (result.status === 'cardReplacementFailed') tellCardReplacementFailed();
  }

  function tell(title: string, body: string, label: string, act: () => unknown) {
    const button = (label: string, onPress?: () => unknown) => ({
      label,
      variant: 'tertiary' as const,
      onPress() {
        hideDialog();
        void onPress?.();
      },
    });
    const cancel = button(i18n.translate('partialFailure.cancel'));
    showDialog({ title, body, layout: 'vertical', actions: [button(label, act), cancel] });
  }

  const tellDisputeFailed = (last4?: string) =>
    tell(
      i18n.translate('partialFailure.disputeFailedTitle'),
      last4
        ? i18n.translate('partialFailure.disputeFailedBody', { last4 })
        : i18n.translate('partialFailure.disputeFailedBodyNoCard'),
      i18n.translate('partialFailure.tryAgain'),
      launchDispute,
    );

  const tellCardReplacementFailed = () =>
    tell(
      i18n.translate('partialFailure.cardReplacementFailedTitle'),
      i18n.translate('partialFailure.cardReplacementFailedBody'),
      i18n.translate('partialFailure.replaceCard'),
      replaceCard,
    );

  function replaceCard() {
    const metadata = transaction?.metadata;
    const cardId = metadata?.__typename === 'CardTransactionMetadata' && metadata.card?.id;
    if (cardId) openAdminPage(cardId, 'replace');
  }

  return { launchDispute, disputeSubmitted };
}
