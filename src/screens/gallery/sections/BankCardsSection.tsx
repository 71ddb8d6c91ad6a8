import { Box } from '@ledgora/design-kit';
import { CardAccessBanner, ReplacementCardFooter } from '#components/card-rows';
import { type CardFacts, WalletCard } from '#components/wallet-card';
import { CardCancellationReason, CardDeliveryStatus, CardKind, CardStatus } from '#core/schema';
import { nothing, Sample } from '../Sample';

const active: CardFacts = {
  kind: CardKind.Physical,
  status: CardStatus.Active,
  last4: '4821',
  account: { nickname: 'Savings' },
};
const inactive: CardFacts = { ...active, status: CardStatus.Inactive };
const shipped = { status: CardDeliveryStatus.Shipped, expectedArrivalDate: '2099-01-01' };
const arrived = { status: CardDeliveryStatus.Delivered };

const cards: Record<string, CardFacts> = {
  active,
  virtual: { ...active, kind: CardKind.Virtual, account: { primary: true } },
  'expiring soon': { ...active, expiresSoon: true },
  'on the way': { ...inactive, deliveryDetails: shipped },
  arrived: { ...inactive, deliveryDetails: arrived },
  locked: { ...active, status: CardStatus.Locked },
  expired: { ...active, status: CardStatus.Expired },
  'used by somebody else': {
    ...active,
    status: CardStatus.Canceled,
    cancellationReason: CardCancellationReason.UserReportedFraud,
  },
};

export function BankCardsSection() {
  return (
    <Box gap="600">
      {Object.entries(cards).map(([name, card]) => (
        <Sample key={name} name={name} gap="400">
          <WalletCard
            card={card}
            cardHolderName="Amara Okafor"
            accessibilityLabel={name}
            onPress={nothing}
          />
          <WalletCard variant="row" card={card} cardHolderName="Amara Okafor" />
        </Sample>
      ))}
      <Sample name="all cards deactivated; the second as an order shows it" gap="400">
        <WalletCard card={active} cardHolderName="Amara Okafor" deactivated />
        <WalletCard
          card={active}
          cardHolderName="Amara Okafor"
          deactivated
          hideDisabledStyling
          hideKindLabel
        />
      </Sample>
      <Sample name="rows with the card that takes their place" gap="400">
        {[shipped, arrived].map((deliveryDetails) => (
          <WalletCard
            key={deliveryDetails.status}
            variant="row"
            card={active}
            cardHolderName="Amara Okafor"
            footer={<ReplacementCardFooter card={{ deliveryDetails }} />}
          />
        ))}
      </Sample>
      <Sample name="access to cards">
        <CardAccessBanner cardsDisabled />
        <CardAccessBanner willBeDeactivatedAtDueToInactivity="2099-01-01" />
      </Sample>
    </Box>
  );
}
BankCardsSection.title = 'Bank cards';
