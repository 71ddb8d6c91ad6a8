import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { Icon } from '#components/icons';
import { useStageName, withAlpha } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import { scanCheckStrings } from './strings';
import { useCameraPermissions } from './useCameraPermissions';

/** Not translated: the bank reads this text on the check. */
const mobileDepositEndorsement = 'For mobile deposit only at Vendrix Ledgora';
const CIRCLE_SIZE = 112;

/** Explains how to prepare a check before photographing it. */
export function MoveMoneyScanCheck({ onScanCheckPress }: { onScanCheckPress(): Promise<void> }) {
  const [i18n] = useI18n(scanCheckStrings);
  const { colors } = useValtrioTheme();
  const { checkPermission } = useCameraPermissions();
  const title = i18n.translate('MoveMoneyScanCheck.title');
  useStageName(title);
  return (
    <Box
      alignItems="center"
      gap="600"
      paddingTop="1400"
      paddingHorizontal="400"
      style={{ paddingBottom: useBottomInset() }}
    >
      <Box
        width={CIRCLE_SIZE}
        height={CIRCLE_SIZE}
        borderRadius="full"
        alignItems="center"
        justifyContent="center"
        backgroundColor="text-highlight"
        style={{ boxShadow: `0 0 40px ${withAlpha(colors['text-highlight'], 0.4)}` }}
      >
        <Icon type="camera-filled" size={64} color="icon-inverse" fontScaling={false} />
      </Box>
      <Box alignItems="center" gap="200">
        <Text variant="titleLarge+" textAlign="center" accessibilityRole="header">
          {title}
        </Text>
        <Text variant="body" color="text-secondary" textAlign="center">
          {i18n.translate('MoveMoneyScanCheck.subtitle', { mobileDepositEndorsement })}
        </Text>
      </Box>
      <Button
        emphasis="high"
        size="large"
        trackingName="MoveMoneyScanCheckButton"
        // Not returned: the button would show a spinner behind the camera.
        onPress={() => void checkPermission(onScanCheckPress)}
      >
        {i18n.translate('MoveMoneyScanCheck.scanCheck')}
      </Button>
    </Box>
  );
}
