import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { type I18n, useI18n } from '@ledgora/i18n';
import { Card } from '#components/card';
import { formatShortDate } from '#components/dates';
import { TrackedPressable } from '#components/tracked-pressable';
import { TransactionCategory, TransactionDisplayType, TransactionStatus } from '#core/schema';
import { type Transaction, TransactionCell } from '#screens/transactions';
import { mockRecentTransactions, type RecentTransaction, type ScenarioKey } from './scenarios';
import { lineOfCreditStrings } from './strings';

// Parts of the line of credit that only internal builds show.

const buildTransaction = ({
  id,
  title,
  amount,
  date,
  displayType,
  direction,
}: RecentTransaction): Transaction => ({
  __typename: 'TransactionV3',
  id,
  gid: id,
  financialAccountId: 'line-of-credit',
  amount,
  date,
  status: TransactionStatus.Posted,
  display: {
    title,
    direction,
    category:
      displayType === TransactionDisplayType.Credit
        ? TransactionCategory.Credit
        : TransactionCategory.Transfer,
    transactionLabelType: null,
    counterpartyName: null,
    merchantCategoryCode: null,
  },
  metadata: null,
});

export function RecentTransactions() {
  const [i18n] = useI18n(lineOfCreditStrings);
  return (
    <Box gap="400">
      <Text variant="titleLarge+" accessibilityRole="header">
        {i18n.translate('LineOfCreditScreen.recentTransactionsTitle')}
      </Text>
      <Box style={{ marginHorizontal: -useValtrioTheme().spacing['400'] }}>
        {mockRecentTransactions.map((transaction, index) => (
          <TransactionCell
            key={transaction.id}
            transaction={buildTransaction(transaction)}
            subtitle={i18n.translate('LineOfCreditScreen.transactionSubtitle', {
              date: formatShortDate(i18n, transaction.date),
              category: transaction.category,
            })}
            hideDivider={index === mockRecentTransactions.length - 1}
          />
        ))}
      </Box>
    </Box>
  );
}

export type Scenario = 'live' | ScenarioKey;
const scenarios: Record<Scenario, string> = {
  live: 'Live',
  repaying: 'Repaying',
  singleActiveTranche: 'Single draw',
  manyTranches: 'Many draws',
  largeOutstanding: 'Large balance',
  paidInFullPending: 'Paid (pending)',
  empty: 'Empty',
};

interface LineOfCreditDebugControlProps {
  i18n: I18n;
  scenario: Scenario;
  onSelect(scenario: Scenario): void;
}

/** Replaces the line of credit with sample data. */
export const LineOfCreditDebugControl = ({
  i18n,
  scenario,
  onSelect,
}: LineOfCreditDebugControlProps) => (
  <Card padding="400">
    <Box gap="200">
      <Text variant="titleMedium+">{i18n.translate('LineOfCreditScreen.debugTitle')}</Text>
      <Text variant="bodySmall" color="text-secondary">
        {i18n.translate('LineOfCreditScreen.debugScenario')}
      </Text>
      <Box flexDirection="row" flexWrap="wrap" gap="200">
        {(Object.keys(scenarios) as Scenario[]).map((key) => (
          <TrackedPressable
            key={key}
            accessibilityRole="button"
            accessibilityLabel={scenarios[key]}
            accessibilityState={{ selected: key === scenario }}
            disableTracking
            onPress={() => onSelect(key)}
          >
            <Box
              paddingHorizontal="300"
              paddingVertical="200"
              borderRadius="full"
              backgroundColor={key === scenario ? 'surface-sunken' : 'bg-fill-secondary'}
            >
              <Text variant="bodySmall+" color={key === scenario ? 'text' : 'text-secondary'}>
                {scenarios[key]}
              </Text>
            </Box>
          </TrackedPressable>
        ))}
      </Box>
    </Box>
  </Card>
);
