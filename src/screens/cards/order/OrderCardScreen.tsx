import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import type { AddressFormData } from '#components/address-form';
import { SheetScreen } from '#components/screen';
import { onSignOut } from '#core/account';
import { type ScreenProps, useBackButton } from '#core/navigation';
import { OrderCardContent } from './OrderCardContent';
import { ShippingAddressForm } from './ShippingAddressForm';
import { toFormData, toShippingAddress } from './shippingAddress';
import { orderCardStrings } from './strings';
import { useOrderCard } from './useOrderCard';

/**
 * The addresses that users have typed and no card was ordered to yet, by card holder. A tap beside the sheet closes it, and
 * many a user taps there to close the keyboard.
 */
const typed = new Map<string, AddressFormData>();
onSignOut({
  tags: ['useResetAccount', 'forgetTypedAddresses'],
  message: 'Exception forgetting the addresses that a person has typed',
  run: () => typed.clear(),
});

/** Orders a physical card, after the user has checked the shipping address. */
export function OrderCardScreen({ navigation, route: { params } }: ScreenProps<'OrderCard'>) {
  const [i18n] = useI18n(orderCardStrings);
  const { cardHolderId } = params;
  const { loading, orderCard } = useOrderCard(params);
  const [address, setAddress] = useState(params.shippingAddress);
  const [isEditing, setEditing] = useState(typed.has(cardHolderId));
  function dropChanges() {
    typed.delete(cardHolderId);
    setEditing(false);
  }
  useBackButton(dropChanges, isEditing && !!address);

  if (!address || isEditing)
    return (
      <SheetScreen
        key="address"
        title={i18n.translate('ShippingAddressForm.title')}
        closeAccessibilityLabel={i18n.translate('ShippingAddressForm.close')}
        onClose={() => (address ? dropChanges() : navigation.goBack())}
        trackingName="ShippingAddressSheetDismiss"
      >
        <ShippingAddressForm
          initialData={typed.get(cardHolderId) ?? (address && toFormData(address))}
          onType={(data) => typed.set(cardHolderId, data)}
          onSave={(data) => {
            // If the last key and the press come together, the form closes before it reports that key.
            if (typed.has(cardHolderId)) typed.set(cardHolderId, data);
            setAddress(toShippingAddress(data));
            setEditing(false);
          }}
        />
      </SheetScreen>
    );
  return (
    <SheetScreen
      key="order"
      title={i18n.translate('OrderCardScreen.title')}
      closeAccessibilityLabel={i18n.translate('OrderCardScreen.close')}
      trackingName="OrderCardSheetDismiss"
    >
      <OrderCardContent
        cardHolderName={params.cardHolderName}
        shippingAddress={address}
        loading={loading}
        onEditAddress={() => setEditing(true)}
        onOrderCard={async () => {
          if ((await orderCard(address)) === 'done') typed.delete(cardHolderId);
        }}
      />
    </SheetScreen>
  );
}
