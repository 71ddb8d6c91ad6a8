import { Box, Text, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { Card } from '#components/card';
import { Icon } from '#components/icons';
import { ListItem } from '#components/list';
import { parseGid, TransactionDirection, TransactionRelation } from '#core/schema';
import { formatMediumDate, isCheckDepositReversalMetadata } from '#screens/transactions';
import { getLinkedTransactions } from './getLinkedTransactions';
import { Steps } from './Steps';
import { reversalStatusSectionStrings } from './strings';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

const reversals: readonly TransactionRelation[] = [
  TransactionRelation.Reverses,
  TransactionRelation.ReversedBy,
];

/**
 * A returned check: when it was added, when the money was taken back, and a link to the other of
 * the two transactions.
 */
export function ReversalStatusSection({ transaction }: { transaction: TransactionV3Fragment }) {
  const [i18n] = useI18n(reversalStatusSectionStrings);
  const { formatMoney } = useCurrency();
  const navigation = useNavigation();
  const { metadata, date, display, financialAccountId } = transaction;
  if (!isCheckDepositReversalMetadata(metadata)) return null;
  const other = getLinkedTransactions(metadata).find(({ relation }) =>
    reversals.includes(relation),
  )?.transaction;
  if (!other) return null;

  const isDeposit = display.direction === TransactionDirection.Inbound;
  const [added, reversed] = isDeposit ? [date, other.date] : [other.date, date];
  const label = i18n.translate(isDeposit ? 'viewReversalTransaction' : 'viewOriginalTransaction');
  const amount = formatMoney(other.amount, 2);
  return (
    <Card variant="fill">
      <Box padding="400" paddingBottom="200" gap="400">
        <Steps
          steps={[
            {
              state: 'added',
              label: i18n.translate('checkAdded'),
              date: formatMediumDate(i18n, added),
            },
            {
              state: 'approved',
              label: i18n.translate('reversalPosted'),
              date: formatMediumDate(i18n, reversed),
            },
          ]}
        />
        <Text variant="bodySmall" color="text-secondary">
          {i18n.translate('reversalCopy')}
        </Text>
      </Box>
      <ListItem
        hideDivider
        accessibilityLabel={`${label}, ${amount}`}
        trackingName="ReversalStatusViewTransactionListItem"
        onPress={() =>
          navigation.navigate('TransactionDetails', {
            transactionId: other.id,
            bankAccountId: parseGid(financialAccountId),
          })
        }
      >
        <ListItem.Content>
          <ListItem.Title title={label} />
        </ListItem.Content>
        <ListItem.Trailing>
          <Text variant="body+">{amount}</Text>
          <Icon type="chevron-right" color="icon-secondary" />
        </ListItem.Trailing>
      </ListItem>
    </Card>
  );
}
