import { useI18n } from '@ledgora/i18n';
import { useDebouncedPresses } from '@ledgora/platform';
import { useEffect, useRef } from 'react';
import { type AddressFormData, useAddressForm } from '#components/address-form';
import { Button } from '#components/button';
import { SheetScroll } from '#components/screen';
import { AddressFormFields } from './AddressFormFields';
import { orderCardStrings } from './strings';

interface ShippingAddressFormProps {
  initialData?: AddressFormData;
  onType: (address: AddressFormData) => void;
  onSave: (address: AddressFormData) => void;
}

export function ShippingAddressForm({ initialData, onType, onSave }: ShippingAddressFormProps) {
  const [i18n] = useI18n(orderCardStrings);
  const { fields, values, hasChanges, canSubmit, submit } = useAddressForm(initialData);
  useDebouncedPresses('address');
  /** True from the first change on. If the user takes that back, the former text has to be reported, too. */
  const isTyped = useRef(false);
  useEffect(() => {
    isTyped.current ||= hasChanges;
    if (isTyped.current) onType(values);
  });

  return (
    <SheetScroll>
      <AddressFormFields fields={fields} autoFocus />
      <Button
        emphasis="high"
        disabled={!canSubmit}
        trackingName="ShippingAddressSaveAddressButton"
        onPress={() => submit(onSave)}
      >
        {i18n.translate('ShippingAddressForm.saveAddress')}
      </Button>
    </SheetScroll>
  );
}
