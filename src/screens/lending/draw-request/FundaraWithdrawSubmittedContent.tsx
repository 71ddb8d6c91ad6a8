import { Box, ComponentType, InteractionType, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { StyleSheet } from 'react-native';
import { BottomSheetScreen } from '#components/bottom-sheet-screen';
import { Button } from '#components/button';
import { useStageName } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import { TrackedPressable } from '#components/tracked-pressable';
import { useUnreadResult } from '#core/submission';
import { MoneyText } from '../line/DrawPieces';
import type { Money } from '../line/lineOfCreditAccount';
import { withdrawStrings } from './strings';

interface FundaraWithdrawSubmittedContentProps {
  amount: Money;
  onClose(): void;
}

/** Confirms the draw on a small sheet; the page below stays visible. */
export function FundaraWithdrawSubmittedContent({
  amount,
  onClose,
}: FundaraWithdrawSubmittedContentProps) {
  const [i18n] = useI18n(withdrawStrings);
  useUnreadResult();
  const title = i18n.translate('FundaraWithdraw.submittedTitle');
  useStageName(title);
  return (
    <Box flex={1} justifyContent="flex-end">
      <TrackedPressable
        accessibilityRole="button"
        accessibilityLabel={i18n.translate('FundaraWithdraw.dismissSubmittedSheet')}
        componentType={ComponentType.Sheet}
        interactionType={InteractionType.Dismiss}
        trackingName="FundaraWithdrawSubmittedScrimDismiss"
        onPress={onClose}
        style={StyleSheet.absoluteFill}
      >
        <Box flex={1} backgroundColor="special-scrim" />
      </TrackedPressable>
      <BottomSheetScreen variant="priorityGlow">
        <Box gap="600" padding="600" style={{ paddingBottom: useBottomInset() }}>
          <Box alignItems="center" gap="200">
            <Text variant="body+" accessibilityRole="header">
              {title}
            </Text>
            <MoneyText money={amount} variant="numberLarge" textAlign="center" />
            <Text variant="body" color="text-secondary" textAlign="center">
              {i18n.translate('FundaraWithdraw.submittedDescription')}
            </Text>
          </Box>
          <Button
            emphasis="medium"
            debouncesLonger
            trackingName="FundaraWithdrawDrawDetailsButton"
            onPress={onClose}
          >
            {i18n.translate('FundaraWithdraw.drawDetails')}
          </Button>
        </Box>
      </BottomSheetScreen>
    </Box>
  );
}
