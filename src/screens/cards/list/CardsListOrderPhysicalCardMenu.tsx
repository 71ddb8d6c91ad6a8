import { useI18n } from '@ledgora/i18n';
import { useOrderPhysicalCard } from '#components/card-rows';
import { IconButton } from '#components/icons';
import { ActionsPopoverMenu } from '#components/popover-menu';
import { cardStackStrings } from './strings';

/** The "Add card" button, with which the user orders a physical card. */
export function CardsListOrderPhysicalCardMenu(order: Parameters<typeof useOrderPhysicalCard>[0]) {
  const [i18n] = useI18n(cardStackStrings);
  const orderCard = useOrderPhysicalCard(order);
  return (
    <ActionsPopoverMenu
      label={i18n.translate('addCard')}
      actions={[
        {
          id: 'ship-physical-card',
          icon: 'credit-card',
          label: i18n.translate('shipPhysicalCard'),
          trackingName: 'CardsListShipPhysicalCardButton',
          onPress: orderCard,
        },
      ]}
      renderActivator={({ toggle, anchorRef }) => (
        <IconButton
          type="plus"
          emphasis="secondary"
          anchorRef={anchorRef}
          accessibilityLabel={i18n.translate('addCard')}
          trackingName="CardsListAddCardButton"
          onPress={toggle}
        />
      )}
    />
  );
}
