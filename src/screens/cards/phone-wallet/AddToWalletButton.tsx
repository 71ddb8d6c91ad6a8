import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { answerWithin } from '@ledgora/platform';
import { Icon, Spinner } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import { addToWalletButtonStrings } from './strings';
import { getWalletBadge } from './walletBadges';

const HEIGHT = 55;
/** The wallet's own screens lie over the app. Who can press again by then has come back without an answer. */
const LOCKED_FOR_MS = 10_000;

interface AddToWalletButtonProps {
  /** A promise keeps further presses away until it has settled, but not for ever. */
  onPress: () => unknown;
  loading?: boolean;
}

/** The badge of the phone's wallet, which adds a card to it. */
export function AddToWalletButton({ onPress, loading = false }: AddToWalletButtonProps) {
  const [i18n] = useI18n(addToWalletButtonStrings);
  return (
    <Box testID="addToWalletButton" alignItems="center" justifyContent="center" height={HEIGHT}>
      {/* It stays in place while it loads, and with it what it knows of the press before. */}
      <SinglePressable
        accessibilityRole="button"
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

/** A drawing: its texts don't grow with the others. */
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
