import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { accountContentStrings } from '#components/accounts';
import { Icon } from '#components/icons';
import { type CardFacts, deliveryProgress } from '#components/wallet-card';

const looks = {
  onTheWay: { icon: 'delivery', text: 'card.replacementShipped' },
  arrived: { icon: 'check-circle', text: 'card.replacementDelivered' },
} as const;

/** Shown below a card's row: where its replacement is. */
export function ReplacementCardFooter({ card }: { card: Pick<CardFacts, 'deliveryDetails'> }) {
  const [i18n] = useI18n(accountContentStrings);
  const progress = deliveryProgress(card.deliveryDetails);
  if (!progress) return null;
  const { icon, text } = looks[progress];
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="200"
      paddingHorizontal="400"
      paddingVertical="300"
    >
      <Icon type={icon} size="small" color="icon-brand" />
      <Text variant="bodySmall+" color="text-brand" flex={1}>
        {i18n.translate(text)}
      </Text>
    </Box>
  );
}
