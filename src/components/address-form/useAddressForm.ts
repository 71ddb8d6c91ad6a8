import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import {
  ADDRESS_FORM_DEFAULT_DATA,
  type AddressFormData,
  getAddressFormValidationErrors,
  hasAddressFormValidationErrors,
  isAddressFormComplete,
  trimAddressFormData,
  type ValidatedAddressFormField,
} from './addressForm';
import { stateCodeOf } from './states';
import { addressFormStrings } from './strings';

/** What is typed into an address form. A field shows what is wrong with it once it has been left. */
export function useAddressForm(initialData?: Partial<AddressFormData>) {
  const [i18n] = useI18n(addressFormStrings);
  const [data, setData] = useState({ ...ADDRESS_FORM_DEFAULT_DATA, ...initialData });
  const [left, setLeft] = useState<Partial<Record<ValidatedAddressFormField, true>>>({});
  const errors = getAddressFormValidationErrors(data, {
    requiredError: i18n.translate('AddressForm.errors.required'),
    stateInvalidError: i18n.translate('AddressForm.errors.stateInvalid'),
    zipInvalidError: i18n.translate('AddressForm.errors.zipInvalid'),
  });

  const field = (name: keyof AddressFormData) => ({
    value: data[name],
    onChange: (text: string) => setData((before) => ({ ...before, [name]: text })),
  });
  const validated = (name: ValidatedAddressFormField) => ({
    ...field(name),
    onBlur: () => setLeft((before) => ({ ...before, [name]: true })),
    error: left[name] && errors[name],
  });
  const province = validated('province');
  const fields = {
    address1: validated('address1'),
    address2: field('address2'),
    city: validated('city'),
    province: {
      ...province,
      onBlur() {
        province.onBlur();
        setData((before) => ({
          ...before,
          province: stateCodeOf(before.province) ?? before.province,
        }));
      },
    },
    zip: validated('zip'),
  };

  return {
    fields,
    canSubmit:
      isAddressFormComplete(data) &&
      !hasAddressFormValidationErrors({
        address1: fields.address1.error,
        city: fields.city.error,
        province: fields.province.error,
        zip: fields.zip.error,
      }),
    submit(onValid: (address: AddressFormData) => void) {
      setLeft({ address1: true, city: true, province: true, zip: true });
      if (!hasAddressFormValidationErrors(errors)) onValid(trimAddressFormData(data));
    },
  };
}
