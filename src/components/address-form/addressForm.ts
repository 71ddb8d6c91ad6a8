import { stateCodeOf } from './states';

/** An address in the United States as people type it. `province` is the state. */
export interface AddressFormData {
  address1: string;
  address2: string;
  city: string;
  province: string;
  zip: string;
}

export const ADDRESS_FORM_DEFAULT_DATA: AddressFormData = {
  address1: '',
  address2: '',
  city: '',
  province: '',
  zip: '',
};

const validatedFields = ['address1', 'city', 'province', 'zip'] as const;
export type ValidatedAddressFormField = (typeof validatedFields)[number];
export type AddressFormErrors = Record<ValidatedAddressFormField, string | undefined>;

export interface AddressErrorTexts {
  requiredError: string;
  /** Not needed where the state is chosen from a list. */
  stateInvalidError?: string;
  zipInvalidError: string;
}

export const isAddressFormField = (field: string): field is keyof AddressFormData =>
  Object.hasOwn(ADDRESS_FORM_DEFAULT_DATA, field);

export const isValidatedAddressFormField = (field: string): field is ValidatedAddressFormField =>
  (validatedFields as readonly string[]).includes(field);

export function getAddressFormFieldError(
  field: ValidatedAddressFormField,
  value: string,
  { requiredError, stateInvalidError, zipInvalidError }: AddressErrorTexts,
): string | undefined {
  const trimmed = value.trim();
  if (!trimmed) return requiredError;
  if (field === 'province' && !stateCodeOf(trimmed)) return stateInvalidError;
  return field === 'zip' && !/^\d{5}(-\d{4})?$/.test(trimmed) ? zipInvalidError : undefined;
}

export function getAddressFormValidationErrors(
  data: AddressFormData,
  texts: AddressErrorTexts,
): AddressFormErrors {
  const error = (field: ValidatedAddressFormField) =>
    getAddressFormFieldError(field, data[field], texts);
  return {
    address1: error('address1'),
    city: error('city'),
    province: error('province'),
    zip: error('zip'),
  };
}

export const hasAddressFormValidationErrors = (errors: AddressFormErrors) =>
  Object.values(errors).some(Boolean);

export const isAddressFormComplete = (data: AddressFormData) =>
  validatedFields.every((field) => data[field].trim());

/** As the address is sent: the state by its two letters. */
export const trimAddressFormData = (data: AddressFormData): AddressFormData => ({
  address1: data.address1.trim(),
  address2: data.address2.trim(),
  city: data.city.trim(),
  province: stateCodeOf(data.province) ?? data.province.trim(),
  zip: data.zip.trim(),
});
