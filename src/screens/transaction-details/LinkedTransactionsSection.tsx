import { Box, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { Card } from '#components/card';
import { CompactList } from '#components/compact-list';
import { linkedTransactionsSectionStrings } from './strings';
import type { LinkedTransactionAction } from './useLinkedTransactions';

/** Shows a single related transaction as a button, and several as a list. */
export function LinkedTransactionsSection({
  actions,
}: {
  actions: readonly LinkedTransactionAction[];
}) {
  const [i18n] = useI18n(linkedTransactionsSectionStrings);
  const { formatMoney } = useCurrency();
  const [only, ...others] = actions;
  if (!only) return null;
  if (others.length === 0)
    return (
      <Button
        emphasis="medium"
        icon="arrow-up-right"
        iconPosition="trailing"
        trackingName="TransactionDetailsLinkedTransactionButton"
        onPress={only.onPress}
      >
        {only.secondaryActionLabel}
      </Button>
    );
  return (
    <Card variant="fill">
      <Box padding="400">
        <CompactList
          title={i18n.translate('title')}
          labelVariant="body"
          rows={actions.map(({ label, amount, onPress }) => {
            const value = formatMoney(amount, 2);
            return {
              label,
              value,
              accessibilityLabel: `${label}, ${value}`,
              trackingName: 'TransactionDetailsRelatedTransactionListItem',
              onPress,
            };
          })}
        />
      </Box>
    </Card>
  );
}
