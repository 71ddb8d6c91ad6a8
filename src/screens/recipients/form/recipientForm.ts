import {
  ADDRESS_FORM_DEFAULT_DATA,
  type AddressFormData,
  getAddressFormFieldError,
  isAddressFormField,
  isValidatedAddressFormField,
  trimAddressFormData,
} from '#components/address-form';
import { type AddressInput, TransferDeliveryMethodKind, TransferRecipientType } from '#core/schema';

/** A recipient with one payment method. The address is only for wires. */
export interface RecipientFormData extends AddressFormData {
  recipientType: TransferRecipientType;
  name: string;
  nickname: string;
  transferDestinationType: string;
  deliveryMethod: TransferDeliveryMethodKind;
  routingNumber: string;
  accountNumber: string;
}
export type RecipientFormField = keyof RecipientFormData;
export type RecipientFormErrors = Partial<Record<RecipientFormField, string>>;

export const DEFAULT_RECIPIENT_FORM_DATA: RecipientFormData = {
  ...ADDRESS_FORM_DEFAULT_DATA,
  recipientType: TransferRecipientType.Individual,
  name: '',
  nickname: '',
  transferDestinationType: 'domestic',
  deliveryMethod: TransferDeliveryMethodKind.UsAch,
  routingNumber: '',
  accountNumber: '',
};

export const NAME_MAX_LENGTH = 50;
export const NICKNAME_MAX_LENGTH = 50;

export interface RecipientFormCopy {
  nameRequiredError: string;
  routingNumberRequiredError: string;
  routingNumberFormatError: string;
  accountNumberRequiredError: string;
  accountNumberFormatError: string;
  recipientAddressRequiredError: string;
  recipientAddressZipInvalidError: string;
}

export const isDomesticWireDeliveryMethodSelected = (
  { transferDestinationType, deliveryMethod }: RecipientFormData,
  domesticWireDeliveryMethodEnabled: boolean,
) =>
  domesticWireDeliveryMethodEnabled &&
  transferDestinationType === 'domestic' &&
  deliveryMethod === TransferDeliveryMethodKind.UsDomesticWire;

/** Bank numbers lose the blanks and hyphens within them, too, since copied ones may be grouped: "4409 1772 5518". */
export const trimField = (field: RecipientFormField, text: string) =>
  field === 'routingNumber' || field === 'accountNumber' ? text.replace(/[\s-]/g, '') : text.trim();

function numberError(value: string, format: RegExp, requiredError: string, formatError: string) {
  if (!value) return requiredError;
  return format.test(value) ? undefined : formatError;
}

export function getLocalFieldError(
  field: RecipientFormField,
  formData: RecipientFormData,
  copy: RecipientFormCopy,
  domesticWireDeliveryMethodEnabled: boolean,
): string | undefined {
  const value = trimField(field, formData[field]);
  if (isValidatedAddressFormField(field))
    return isDomesticWireDeliveryMethodSelected(formData, domesticWireDeliveryMethodEnabled)
      ? getAddressFormFieldError(field, value, {
          requiredError: copy.recipientAddressRequiredError,
          zipInvalidError: copy.recipientAddressZipInvalidError,
        })
      : undefined;
  switch (field) {
    case 'name':
      return value ? undefined : copy.nameRequiredError;
    case 'routingNumber':
      return numberError(
        value,
        /^\d{9}$/,
        copy.routingNumberRequiredError,
        copy.routingNumberFormatError,
      );
    case 'accountNumber':
      return numberError(
        value,
        /^\d{1,20}$/,
        copy.accountNumberRequiredError,
        copy.accountNumberFormatError,
      );
    default:
      return undefined;
  }
}

/** Has an entry for every field; it is undefined if the field is valid. */
export function getLocalValidationErrors(
  formData: RecipientFormData,
  copy: RecipientFormCopy,
  domesticWireDeliveryMethodEnabled: boolean,
): RecipientFormErrors {
  const fields: RecipientFormField[] = ['name', 'routingNumber', 'accountNumber'];
  if (isDomesticWireDeliveryMethodSelected(formData, domesticWireDeliveryMethodEnabled))
    fields.push('address1', 'city', 'province', 'zip');
  return Object.fromEntries(
    fields.map((field) => [
      field,
      getLocalFieldError(field, formData, copy, domesticWireDeliveryMethodEnabled),
    ]),
  );
}

export const hasLocalValidationErrors = (errors: RecipientFormErrors) =>
  Object.values(errors).some(Boolean);

/** Errors in the address don't count while its fields are hidden. */
export function hasBlockingFormErrors(
  errors: RecipientFormErrors,
  formData: RecipientFormData,
  domesticWireDeliveryMethodEnabled: boolean,
) {
  const needsAddress = isDomesticWireDeliveryMethodSelected(
    formData,
    domesticWireDeliveryMethodEnabled,
  );
  return Object.entries(errors).some(
    ([field, error]) => error && (needsAddress || !isAddressFormField(field)),
  );
}

export const trimRecipientFormData = (formData: RecipientFormData): RecipientFormData => ({
  ...formData,
  ...trimAddressFormData(formData),
  name: formData.name.trim(),
  nickname: formData.nickname.trim(),
  routingNumber: trimField('routingNumber', formData.routingNumber),
  accountNumber: trimField('accountNumber', formData.accountNumber),
});

const fieldsOfTheBank = new Map<string, RecipientFormField>([
  ['recipientType', 'recipientType'],
  ['recipient_type', 'recipientType'],
  ['name', 'name'],
  ['nickname', 'nickname'],
  ['address1', 'address1'],
  ['address_1', 'address1'],
  ['address2', 'address2'],
  ['address_2', 'address2'],
  ['city', 'city'],
  ['province', 'province'],
  ['zip', 'zip'],
  ['routingNumber', 'routingNumber'],
  ['routing_number', 'routingNumber'],
  ['accountNumber', 'accountNumber'],
  ['account_number', 'accountNumber'],
]);

/** The field of the form that an error of the bank is about: the last one on its path. */
export function getUserErrorField(
  path: readonly string[] | null | undefined,
): RecipientFormField | undefined {
  const known = path?.findLast((segment) => fieldsOfTheBank.has(segment));
  return known ? fieldsOfTheBank.get(known) : undefined;
}

export const getRecipientAddressInput = ({
  address1,
  address2,
  city,
  province,
  zip,
}: RecipientFormData): AddressInput => ({
  address1,
  ...(address2 && { address2 }),
  city,
  country: 'US',
  province,
  zip,
});
