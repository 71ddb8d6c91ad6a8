import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { ScrollView } from 'react-native';
import { AccountSelect } from '#components/account-select';
import { Badge } from '#components/badge';
import { Icon } from '#components/icons';
import { AmountInputDisplay, useIsLow } from '#components/numeric-keypad';
import type { FundaraWithdrawDestination } from './drawEligibility';
import { withdrawStrings } from './strings';
import { useDestinationNames } from './useDestinationNames';

interface FundaraWithdrawContentProps {
  amount: string;
  available: string;
  /** Why this amount can't be drawn. */
  problem?: string;
  destination: FundaraWithdrawDestination;
  /** Undefined if there is only one account. */
  onSelectDestination?: () => void;
}

export function FundaraWithdrawContent({
  amount,
  available,
  problem,
  destination,
  onSelectDestination,
}: FundaraWithdrawContentProps) {
  const [i18n] = useI18n(withdrawStrings);
  const { spacing } = useValtrioTheme();
  const isLow = useIsLow();
  const space = isLow ? '200' : '400';
  const accountName = useDestinationNames().inText(destination);
  const depositTo = i18n.translate('FundaraWithdraw.depositTo', { accountName });
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ flexGrow: 1, gap: spacing[space], paddingBottom: spacing[space] }}
    >
      <Box
        flexGrow={1}
        alignItems="center"
        justifyContent="center"
        gap="200"
        padding={isLow ? '100' : '400'}
      >
        <AmountInputDisplay
          value={amount}
          accessibilityLabel={i18n.translate('FundaraWithdraw.amountAccessibilityLabel')}
          testID="fundara-withdraw-amount"
          isLow={isLow}
        />
        <Box alignItems="center">
          <Badge text={i18n.translate('FundaraWithdraw.availableAmount', { amount: available })} />
        </Box>
        {problem && (
          <Box flexDirection="row" alignItems="center" gap="100" accessibilityLiveRegion="polite">
            <Icon type="info" size="small" color="icon-critical" />
            <Text variant="bodySmall" color="text-critical" flexShrink={1}>
              {problem}
            </Text>
          </Box>
        )}
      </Box>
      <Box paddingHorizontal="400">
        <AccountSelect
          surface="elevated"
          label={depositTo}
          title={depositTo}
          description={destination.accountNumber}
          avatar={{ icon: 'bank', shape: 'rounded', variant: 'highlightSubtle' }}
          accessibilityLabelPrefix={i18n.translate(
            'FundaraWithdraw.destinationAccessibilityPrefix',
          )}
          trackingName="FundaraWithdrawOpenDestinationSelector"
          onPress={onSelectDestination}
        />
      </Box>
    </ScrollView>
  );
}
