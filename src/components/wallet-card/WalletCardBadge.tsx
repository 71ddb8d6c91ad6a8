import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { type CardFacts, TRANSLATION_KEY } from './cardModel';
import { walletCardStrings } from './strings';
import { useBadgeState } from './useBadgeState';

const paddings = { row: { paddingHorizontal: '200', paddingVertical: '100' } } as const;

interface WalletCardBadgeProps {
  card: CardFacts;
  size: keyof typeof paddings;
  deactivated?: boolean;
}

/** A card's state in a word; nothing for a card that simply works. */
export function WalletCardBadge({ card, size, deactivated }: WalletCardBadgeProps) {
  const [i18n] = useI18n(walletCardStrings);
  const { effectStyles } = useValtrioTheme();
  const state = useBadgeState(card, deactivated);
  if (!state) return null;
  return (
    <Box
      {...paddings[size]}
      alignSelf="center"
      borderRadius="rounded-full"
      backgroundColor="surface-elevated-strong"
      style={effectStyles['borders-subtle']}
    >
      <Text variant="bodySmall+" numberOfLines={1}>
        {i18n.translate(TRANSLATION_KEY[state])}
      </Text>
    </Box>
  );
}
