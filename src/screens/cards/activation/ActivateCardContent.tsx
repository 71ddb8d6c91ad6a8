import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { useAdminCardPage } from '#components/card-rows';
import { Icon } from '#components/icons';
import { useLinking } from '#components/links';
import { ListItem } from '#components/list';
import { SheetScroll } from '#components/screen';
import { WalletCard } from '#components/wallet-card';
import { useActiveShop } from '#core/business';
import { useResultNavigation } from '#core/navigation';
import { CardKind } from '#core/schema';
import { use2FA } from '#identity';
import { type CardToActivate, carrierName, getDeliveryDescription } from './deliveryDescription';
import { activateCardContentStrings } from './strings';

export function ActivateCardContent({ card }: { card: CardToActivate }) {
  const [i18n] = useI18n(activateCardContentStrings);
  const openAdminPage = useAdminCardPage();
  const { activeShop } = useActiveShop();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { goBackWithResult } = useResultNavigation<'ActivateCardSheet'>();
  const delivery = getDeliveryDescription(card, i18n);

  function handleActivateCard() {
    // A virtual card is activated on the web, where the page asks for two-step authentication
    // itself.
    if (card.kind === CardKind.Physical && !tfaEnabled) tfaSetupAlert();
    else goBackWithResult({ action: 'activate' });
  }

  return (
    <SheetScroll gap="600">
      {delivery && (
        <Text variant="body" color="content-secondary" textAlign="center">
          {delivery.message}
        </Text>
      )}
      <TrackingRow delivery={card.deliveryDetails} />
      <WalletCard card={card} cardHolderName={card.cardHolderName ?? ''} />
      <Box gap="200">
        <Button
          emphasis="high"
          trackingName="ActivateCardActivateButton"
          onPress={handleActivateCard}
        >
          {i18n.translate('activateButton')}
        </Button>
        {delivery?.variant === 'pastArrival' && activeShop && (
          <Button
            emphasis="tertiary"
            trackingName="ActivateCardReorderButton"
            onPress={() => openAdminPage(card.id, 'replace')}
          >
            {i18n.translate('reorderButton')}
          </Button>
        )}
      </Box>
    </SheetScroll>
  );
}

/** Opens the carrier's tracking page. */
function TrackingRow({ delivery }: { delivery: CardToActivate['deliveryDetails'] }) {
  const [i18n] = useI18n(activateCardContentStrings);
  const { openURL } = useLinking();
  if (!delivery?.trackingUrl) return null;
  const { carrier, trackingUrl } = delivery;
  const label = carrier
    ? i18n.translate('trackShipmentWithCarrier', { carrier: carrierName(carrier, i18n) })
    : i18n.translate('trackShipment');
  return (
    <ListItem
      hideDivider
      accessibilityLabel={label}
      trackingName="ActivateCardTrackingLinkRow"
      onPress={() => openURL(trackingUrl)}
    >
      <ListItem.Content>
        <ListItem.Title title={label} />
      </ListItem.Content>
      <ListItem.Trailing>
        <Icon type="arrow-up-right" color="icon-disabled" />
      </ListItem.Trailing>
    </ListItem>
  );
}
