import { useI18n } from '@ledgora/i18n';
import { useFields } from '#components/fields';
import {
  ADDRESS_FORM_DEFAULT_DATA,
  type AddressFormData,
  getAddressFormValidationErrors,
  hasAddressFormValidationErrors,
  isAddressFormComplete,
  trimAddressFormData,
} from './addressForm';
import { stateCodeOf } from './states';
import { addressFormStrings } from './strings';

/** The values of an address form. A field shows its error once it has lost focus. */
export function useAddressForm(initialData?: Partial<AddressFormData>) {
  const [i18n] = useI18n(addressFormStrings);
  const form = useFields({ ...ADDRESS_FORM_DEFAULT_DATA, ...initialData }, (data) =>
    getAddressFormValidationErrors(data, {
      requiredError: i18n.translate('AddressForm.errors.required'),
      stateInvalidError: i18n.translate('AddressForm.errors.stateInvalid'),
      zipInvalidError: i18n.translate('AddressForm.errors.zipInvalid'),
    }),
  );
  const province = form.propsOf('province');
  const fields = {
    address1: form.propsOf('address1'),
    address2: form.propsOf('address2'),
    city: form.propsOf('city'),
    province: {
      ...province,
      onBlur() {
        province.onBlur();
        form.change(({ province }) => ({ province: stateCodeOf(province) ?? province }));
      },
    },
    zip: form.propsOf('zip'),
  };

  return {
    fields,
    values: form.values,
    hasChanges: form.hasChanges,
    canSubmit:
      isAddressFormComplete(form.values) &&
      !hasAddressFormValidationErrors({
        address1: fields.address1.error,
        city: fields.city.error,
        province: fields.province.error,
        zip: fields.zip.error,
      }),
    submit(onValid: (address: AddressFormData) => void) {
      if (form.validate()) onValid(trimAddressFormData(form.values));
    },
  };
}
