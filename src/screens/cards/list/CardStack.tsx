import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { GetCardsListQuery } from '#api';
import { useCardPressNavigation } from '#components/card-rows';
import { useCardLabel, WalletCard } from '#components/wallet-card';
import { CardKind } from '#core/schema';
import { cardStackStrings } from './strings';

type Business = NonNullable<GetCardsListQuery['business']>;
type ListedCard = NonNullable<Business['userCardHolder']>['bankingCards'][number];

/** How far the next card overlaps a card. */
const OVERLAP = 95;

const kindOf = ({ kind }: ListedCard) => (kind === CardKind.Virtual ? 'virtual' : 'physical');

interface CardStackProps {
  cards: readonly ListedCard[];
  cardsDisabled: boolean;
}

/** Shows the cards as an overlapping stack, and their number below. */
export function CardStack({ cards, cardsDisabled }: CardStackProps) {
  const [i18n] = useI18n(cardStackStrings);
  const virtual = cards.filter((card) => kindOf(card) === 'virtual').length;
  const physical = cards.length - virtual;
  const counts = [
    virtual > 0 && i18n.translate('cardCountVirtual', { count: virtual }),
    physical > 0 && i18n.translate('cardCountPhysical', { count: physical }),
  ];

  return (
    <Box alignItems="center" gap="400">
      <Box alignSelf="stretch">
        {cards.map((card, i) => (
          <Box
            key={card.id}
            backgroundColor="surface-elevated-on-base"
            borderRadius="rounded-md"
            style={i > 0 && { marginTop: -OVERLAP }}
          >
            <StackedCard card={card} deactivated={cardsDisabled} />
          </Box>
        ))}
      </Box>
      <Text variant="bodySmall+" color="text-secondary" textAlign="center">
        {counts.filter(Boolean).join(' · ')}
      </Text>
    </Box>
  );
}

function StackedCard({ card, deactivated }: { card: ListedCard; deactivated: boolean }) {
  const [i18n] = useI18n(cardStackStrings);
  const openCard = useCardPressNavigation();
  const kind = kindOf(card);
  const action = i18n.translate('openCard', { kindLabel: i18n.translate(kind) });
  return (
    <WalletCard
      card={card}
      cardHolderName={card.cardHolderName ?? ''}
      deactivated={deactivated}
      hideDisabledStyling
      accessibilityLabel={`${action}, ${useCardLabel(card, deactivated)}`}
      trackingContext={{ trackingName: 'CardsListCardRow', componentValue: kind }}
      onPress={() => openCard(card)}
    />
  );
}
