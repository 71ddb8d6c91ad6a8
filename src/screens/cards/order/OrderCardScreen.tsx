import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import { SheetScreen } from '#components/screen';
import { type ScreenProps, useBackButton } from '#core/navigation';
import { OrderCardContent } from './OrderCardContent';
import { ShippingAddressForm } from './ShippingAddressForm';
import { toFormData, toShippingAddress } from './shippingAddress';
import { orderCardStrings } from './strings';
import { useOrderCard } from './useOrderCard';

/** Orders a physical card, after the user has checked the shipping address. */
export function OrderCardScreen({ navigation, route: { params } }: ScreenProps<'OrderCard'>) {
  const [i18n] = useI18n(orderCardStrings);
  const { loading, orderCard } = useOrderCard(params);
  const [address, setAddress] = useState(params.shippingAddress);
  const [isEditing, setEditing] = useState(false);
  useBackButton(() => setEditing(false), isEditing && !!address);

  if (!address || isEditing)
    return (
      <SheetScreen
        key="address"
        title={i18n.translate('ShippingAddressForm.title')}
        closeAccessibilityLabel={i18n.translate('ShippingAddressForm.close')}
        onClose={() => (address ? setEditing(false) : navigation.goBack())}
        trackingName="ShippingAddressSheetDismiss"
      >
        <ShippingAddressForm
          initialData={address && toFormData(address)}
          onSave={(data) => {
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
        onOrderCard={() => orderCard(address)}
      />
    </SheetScreen>
  );
}
