import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { parseGid, TransactionRelation } from '#core/schema';
import { getLinkedTransactions } from './getLinkedTransactions';
import { linkedTransactionsStrings, transactionDetailsStrings } from './strings';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

/** What a wire, its fee and that fee's way back are called on the buttons between them. */
const buttonLabels = {
  [TransactionRelation.FeeReversal]: 'viewTransferFeeReversal',
  [TransactionRelation.WireTransfer]: 'viewRelatedTransfer',
  [TransactionRelation.WireTransferFee]: 'viewTransferFeeDetails',
} as const;
const isShown = (relation: TransactionRelation): relation is keyof typeof buttonLabels =>
  relation in buttonLabels;

export type LinkedTransactionAction = ReturnType<typeof useLinkedTransactions>[number];

/** The transactions that belong to a wire, each with the way to it. */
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
