import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { parseGid, TransactionRelation } from '#core/schema';
import { getLinkedTransactions } from './getLinkedTransactions';
import { linkedTransactionsStrings, transactionDetailsStrings } from './strings';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

/** The labels of the buttons that lead from a wire to its fee, the refund of the fee, and back. */
const buttonLabels = {
  [TransactionRelation.FeeReversal]: 'viewTransferFeeReversal',
  [TransactionRelation.WireTransfer]: 'viewRelatedTransfer',
  [TransactionRelation.WireTransferFee]: 'viewTransferFeeDetails',
} as const;
const isShown = (relation: TransactionRelation): relation is keyof typeof buttonLabels =>
  relation in buttonLabels;

export type LinkedTransactionAction = ReturnType<typeof useLinkedTransactions>[number];

/** The transactions that are related to a wire, each with a function that opens it. */
export function useLinkedTransactions({ metadata, financialAccountId }: TransactionV3Fragment) {
  const [i18n] = useI18n(linkedTransactionsStrings);
  const [names] = useI18n(transactionDetailsStrings);
  const navigation = useNavigation();
  if (!useIsDomesticUSWiresEnabled()) return [];

  return getLinkedTransactions(metadata).flatMap(({ relation, transaction }, position) => {
    if (!transaction || !isShown(relation)) return [];
    return {
      id: `${relation}-${transaction.id}-${position}`,
      label: names.translate(`TransactionDisplayTypes.${relation}`),
      amount: transaction.amount,
      secondaryActionLabel: i18n.translate(buttonLabels[relation]),
      onPress: () =>
        navigation.navigate('TransactionDetails', {
          transactionId: transaction.id,
          bankAccountId: parseGid(financialAccountId),
          displayTypeKey: relation,
        }),
    };
  });
}
