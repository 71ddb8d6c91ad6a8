import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useDebouncedPresses } from '@ledgora/platform';
import { Button } from '#components/button';
import { Icon } from '#components/icons';
import { SheetScroll } from '#components/screen';
import { SinglePressable } from '#components/tracked-pressable';
import { type CardFacts, WalletCard } from '#components/wallet-card';
import { type Address, CardKind, CardStatus } from '#core/schema';
import { formatAddress } from './shippingAddress';
import { orderCardStrings } from './strings';

/** Shows the new card as it will look once it is active. */
const cardToCome: CardFacts = {
  kind: CardKind.Physical,
  status: CardStatus.Active,
  account: { primary: true },
};

interface OrderCardContentProps {
  cardHolderName: string;
  shippingAddress: Address;
  loading: boolean;
  onEditAddress: () => void;
  onOrderCard: () => unknown;
}

export function OrderCardContent({
  cardHolderName,
  shippingAddress,
  loading,
  onEditAddress,
  onOrderCard,
}: OrderCardContentProps) {
  const [i18n] = useI18n(orderCardStrings);
  // "Save" was in the same place as "Ship card": the second tap of a double tap would order the
  // card.
  useDebouncedPresses('order');
  const shipTo = i18n.translate('OrderCardScreen.shipToLabel');
  const address = formatAddress(shippingAddress);
  const editAddress = i18n.translate('OrderCardScreen.editAddress');

  return (
    <SheetScroll gap="600">
      <SinglePressable
        accessibilityLabel={`${shipTo}${cardHolderName}, ${address}. ${editAddress}`}
        disabled={loading}
        trackingName="OrderCardEditAddressButton"
        onPress={onEditAddress}
      >
        <Box flexDirection="row" alignItems="center" gap="400">
          <Text variant="body" color="text-secondary" flex={1}>
            {shipTo}
            <Text variant="body">{`${cardHolderName},\n${address}`}</Text>
          </Text>
          <Icon type="edit" />
        </Box>
      </SinglePressable>
      <WalletCard card={cardToCome} cardHolderName={cardHolderName} />
      <Button
        emphasis="high"
        accessibilityLabel={i18n.translate('OrderCardScreen.shipCard')}
        loading={loading}
        loadingText={i18n.translate('OrderCardScreen.ordering')}
        debouncesLonger
        trackingName="OrderCardShipCardButton"
        onPress={onOrderCard}
      >
        {i18n.translate('OrderCardScreen.shipCard')}
      </Button>
    </SheetScroll>
  );
}
