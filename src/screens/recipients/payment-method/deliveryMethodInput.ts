import { CurrencyCode, TransferDeliveryMethodKind } from '#core/schema';
import { getRecipientAddressInput, type RecipientFormData } from '../form/recipientForm';

/** The form's payment method in the bank's format. Only wires have an address. */
export const getDeliveryMethodInput = (formData: RecipientFormData) => ({
  accountNumber: formData.accountNumber,
  routingNumber: formData.routingNumber,
  countryCode: 'US',
  currency: CurrencyCode.Usd,
  kind: formData.deliveryMethod,
  ...(formData.deliveryMethod === TransferDeliveryMethodKind.UsDomesticWire && {
    address: getRecipientAddressInput(formData),
  }),
});
