import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { accountContentStrings } from '#components/accounts';
import { Card } from '#components/card';
import {
  canOrderPhysicalCard,
  getVisibleCards,
  ReplacementCardFooter,
  useCardPressNavigation,
  useOrderPhysicalCard,
} from '#components/card-rows';
import { Icon } from '#components/icons';
import { Section } from '#components/section';
import {
  CARD_ROW_HEIGHT,
  deliveryProgress,
  useCardLabel,
  WalletCard,
} from '#components/wallet-card';
import { CardKind, CardStatus } from '#core/schema';
import type { AccountFacts, BusinessFacts } from './AccountContent';

type BankingCard = NonNullable<BusinessFacts['userCardHolder']>['bankingCards'][number];

interface AccountCardsProps {
  account: AccountFacts;
  business: BusinessFacts;
  onUpdate(): void;
}

/** The user's own cards that spend from an account, and a button to order a physical one. */
export function AccountCards({ account, business, onUpdate }: AccountCardsProps) {
  const [i18n] = useI18n(accountContentStrings);
  const { cardsDisabled, userCardHolder: cardHolder } = business;
  const visibleCards = getVisibleCards(cardHolder?.bankingCards);
  const cards = visibleCards.filter((card) => card.account?.id === account.id);
  const canOrder = canOrderPhysicalCard({ cardsDisabled, account, cardHolder, visibleCards });
  const orderCard = useOrderPhysicalCard({ bankAccountId: account.id, cardHolder, onUpdate });
  if (cards.length === 0 && !canOrder) return null;
  return (
    <Section title={i18n.translate('cards')}>
      <Box paddingHorizontal="400" gap="300">
        {cards.map((card) => (
          <CardRow key={card.id} card={card} deactivated={cardsDisabled} />
        ))}
        {canOrder && <OrderCardButton onPress={orderCard} />}
      </Box>
    </Section>
  );
}

function CardRow({ card, deactivated }: { card: BankingCard; deactivated: boolean }) {
  const openCard = useCardPressNavigation();
  const isReplacementToCome =
    card.kind === CardKind.Physical &&
    card.status === CardStatus.Inactive &&
    !!card.replacementFor &&
    !!deliveryProgress(card.deliveryDetails);
  return (
    <WalletCard
      variant="row"
      card={card}
      cardHolderName={card.cardHolderName ?? ''}
      deactivated={deactivated}
      accessibilityLabel={useCardLabel(card, deactivated)}
      trackingName="AccountScreenCardRow"
      onPress={() => openCard(card)}
      footer={isReplacementToCome && <ReplacementCardFooter card={card} />}
    />
  );
}

function OrderCardButton({ onPress }: { onPress: () => void }) {
  const [i18n] = useI18n(accountContentStrings);
  const label = i18n.translate('card.shipPhysicalCard');
  return (
    <Card
      borderRadius="rounded-md"
      accessibilityLabel={label}
      trackingName="AccountScreenShipPhysicalCardButton"
      onPress={onPress}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        gap="300"
        paddingHorizontal="400"
        paddingVertical="200"
        minHeight={CARD_ROW_HEIGHT}
      >
        <Icon type="plus" color="icon" />
        <Text variant="body+" flex={1}>
          {label}
        </Text>
      </Box>
    </Card>
  );
}
