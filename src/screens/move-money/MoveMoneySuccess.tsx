import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { FittingText } from '#components/fitting-text';
import { HeaderTitle, ScreenHeader, useStageName } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import type { MoveMoneySuccessState } from '#components/transfers';
import { useUnreadResult } from '#core/submission';
import { moveMoneyStrings } from './strings';

interface MoveMoneySuccessProps {
  successState: MoveMoneySuccessState;
  onMakeAnotherTransfer: () => void;
}

/** The transfer that was made, when it arrives, and a button for another one. */
export function MoveMoneySuccess({ successState, onMakeAnotherTransfer }: MoveMoneySuccessProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const { spacing } = useValtrioTheme();
  useUnreadResult();
  const { amount, subtitle, ctaLabel, onCta, ctaTrackingName } = successState;
  const title = successState.title ?? i18n.translate('MoveMoneySuccess.title');
  useStageName(title);
  return (
    <Box gap="600" style={{ paddingBottom: useBottomInset() }}>
      <ScreenHeader sheet middle={<HeaderTitle variant="body+">{title}</HeaderTitle>} />
      <Box alignItems="center" gap="100" paddingHorizontal="400">
        {/* The sheet has margins of its own. */}
        <FittingText variant="numberLarge" margins={2 * (spacing['200'] + spacing['400'])}>
          {amount}
        </FittingText>
        <Text variant="body" color="text-secondary" textAlign="center">
          {subtitle}
        </Text>
      </Box>
      <Box paddingHorizontal="400">
        <Button
          emphasis="medium"
          debouncesLonger
          trackingName={ctaTrackingName ?? 'MoveMoneyMakeAnotherTransferButton'}
          onPress={onCta ?? onMakeAnotherTransfer}
        >
          {ctaLabel ?? i18n.translate('MoveMoneySuccess.makeAnotherTransfer')}
        </Button>
      </Box>
    </Box>
  );
}
