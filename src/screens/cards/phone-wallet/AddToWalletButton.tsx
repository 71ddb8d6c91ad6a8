import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { answerWithin } from '@ledgora/platform';
import { Icon, Spinner } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import { addToWalletButtonStrings } from './strings';
import { getWalletBadge } from './walletBadges';

const HEIGHT = 55;
/**
 * The wallet's own screens cover the app. If the user sees this button again after that time, the
 * wallet has closed without an answer, so the button works again.
 */
const LOCKED_FOR_MS = 10_000;

interface AddToWalletButtonProps {
  /**
   * If it returns a promise, the button ignores presses until that settles, or for ten seconds at
   * most.
   */
  onPress: () => unknown;
  loading?: boolean;
}

/** The wallet's badge, as a button that adds a card. */
export function AddToWalletButton({ onPress, loading = false }: AddToWalletButtonProps) {
  const [i18n] = useI18n(addToWalletButtonStrings);
  return (
    <Box testID="addToWalletButton" alignItems="center" justifyContent="center" height={HEIGHT}>
      {/* The pressable stays mounted while loading, so that it keeps ignoring second presses. */}
      <SinglePressable
        accessibilityLabel={i18n.translate('addToGoogleWallet')}
        accessibilityState={{ busy: loading, disabled: loading }}
        disabled={loading}
        trackingName="AddToGoogleWalletButton"
        onPress={() => answerWithin(LOCKED_FOR_MS, onPress())}
      >
        {loading ? <Spinner /> : <Badge words={getWalletBadge(i18n.locale)} />}
      </SinglePressable>
    </Box>
  );
}

/** The badge is a drawing, so its text doesn't grow with the phone's text size. */
const Badge = ({ words }: { words: string }) => (
  <Box
    height={HEIGHT}
    flexDirection="row"
    alignItems="center"
    gap="300"
    paddingHorizontal="500"
    borderRadius="rounded-full"
    backgroundColor="bg-surface-inverse"
  >
    <Icon type="wallet-filled" size="regular" color="text-inverse" fontScaling={false} />
    <Text variant="bodySmall+" color="text-inverse" allowFontScaling={false}>
      {words}
    </Text>
  </Box>
);
