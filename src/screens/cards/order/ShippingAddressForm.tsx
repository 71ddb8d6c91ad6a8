import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useSettling } from '@ledgora/platform';
import { ScrollView } from 'react-native';
import { type AddressFormData, useAddressForm } from '#components/address-form';
import { Button } from '#components/button';
import { useSheetScreenHeaderHeight } from '#components/screen';
import { AddressFormFields } from './AddressFormFields';
import { orderCardStrings } from './strings';

interface ShippingAddressFormProps {
  initialData?: AddressFormData;
  onSave: (address: AddressFormData) => void;
}

export function ShippingAddressForm({ initialData, onSave }: ShippingAddressFormProps) {
  const [i18n] = useI18n(orderCardStrings);
  const { spacing } = useValtrioTheme();
  const paddingTop = useSheetScreenHeaderHeight() + spacing['400'];
  const { fields, canSubmit, submit } = useAddressForm(initialData);
  useSettling('address');
  const save = i18n.translate('ShippingAddressForm.saveAddress');

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        gap: spacing['400'],
        paddingTop,
        paddingHorizontal: spacing['400'],
        paddingBottom: spacing['400'],
      }}
    >
      <AddressFormFields fields={fields} autoFocus />
      <Button
        emphasis="high"
        accessibilityLabel={save}
        disabled={!canSubmit}
        trackingName="ShippingAddressSaveAddressButton"
        onPress={() => submit(onSave)}
      >
        {save}
      </Button>
    </ScrollView>
  );
}
