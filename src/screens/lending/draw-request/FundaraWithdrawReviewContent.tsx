import { Box, type GlyphName, Text, useNormalizeNumber } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { ScrollView } from 'react-native';
import { Icon } from '#components/icons';
import { AmountInputDisplay, useIsKeypadBeside } from '#components/numeric-keypad';
import { useStageName } from '#components/screen';
import { monthlyRateDigits } from '../line/rates';
import type { FundaraWithdrawDestination } from './drawEligibility';
import { withdrawStrings } from './strings';
import { useDestinationNames } from './useDestinationNames';

interface FundaraWithdrawReviewContentProps {
  amount: string;
  monthlyRate: string | null;
  drawName: string;
  destination: FundaraWithdrawDestination;
}

export function FundaraWithdrawReviewContent({
  amount,
  monthlyRate,
  drawName,
  destination,
}: FundaraWithdrawReviewContentProps) {
  const [i18n] = useI18n(withdrawStrings);
  useStageName(i18n.translate('FundaraWithdraw.reviewTitle'));
  const { spacing } = useValtrioTheme();
  const isKeypadBeside = useIsKeypadBeside();
  const { formatPercentage } = useNormalizeNumber();
  const { inText } = useDestinationNames();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        flexGrow: 1,
        gap: spacing[isKeypadBeside ? '200' : '600'],
        paddingHorizontal: spacing['400'],
      }}
    >
      <Box alignItems="center" gap="100" paddingVertical={isKeypadBeside ? '100' : '800'}>
        <AmountInputDisplay
          value={amount}
          accessibilityLabel={i18n.translate('FundaraWithdraw.amountAccessibilityLabel')}
          testID="fundara-withdraw-review-amount"
          isLow={isKeypadBeside}
        />
        {monthlyRate && (
          <Text variant="body" color="text-secondary" textAlign="center">
            {i18n.translate('FundaraWithdraw.monthlyFee', {
              rate: formatPercentage(Number(monthlyRate), monthlyRateDigits),
            })}
          </Text>
        )}
      </Box>
      <Box gap="050">
        <Box zIndex={1}>
          <FundaraWithdrawReviewRow icon="flower" title={drawName} />
          <FundaraWithdrawReviewTransferDirection />
        </Box>
        <FundaraWithdrawReviewRow
          icon="bank"
          title={inText(destination)}
          description={destination.accountNumber}
        />
      </Box>
      <Box flexGrow={1} justifyContent="flex-end" paddingVertical="200">
        <Text variant="bodySmall" color="text-secondary" textAlign="center">
          {i18n.translate('FundaraWithdraw.legalPrefix')}
        </Text>
        <Text variant="bodySmall" color="text-secondary" textAlign="center">
          {i18n.translate('FundaraWithdraw.agreementLink')}
        </Text>
      </Box>
    </ScrollView>
  );
}

interface ReviewRowProps {
  icon: GlyphName;
  title: string;
  description?: string;
}

const FundaraWithdrawReviewRow = ({ icon, title, description }: ReviewRowProps) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="300"
    padding="300"
    minHeight={68}
    borderRadius="rounded-md"
    backgroundColor="surface-elevated-strong"
  >
    <Box
      width={44}
      height={44}
      alignItems="center"
      justifyContent="center"
      borderRadius="rounded-sm"
      backgroundColor="surface-sunken"
    >
      <Icon type={icon} fontScaling={false} />
    </Box>
    <Box flex={1}>
      <Text variant="body+">{title}</Text>
      {description && (
        <Text variant="bodySmall" color="text-secondary">
          {description}
        </Text>
      )}
    </Box>
  </Box>
);

/** Overlaps the border between its row and the next one. */
const FundaraWithdrawReviewTransferDirection = () => (
  <Box
    position="absolute"
    bottom={-14}
    left={0}
    right={0}
    alignItems="center"
    style={{ pointerEvents: 'none' }}
  >
    <Box
      width={28}
      height={28}
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      backgroundColor="surface-base"
    >
      <Icon type="arrow-down" size="small" fontScaling={false} />
    </Box>
  </Box>
);
