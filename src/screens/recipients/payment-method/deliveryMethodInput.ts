import { CurrencyCode, TransferDeliveryMethodKind } from '#core/schema';
import { getRecipientAddressInput, type RecipientFormData } from '../form/recipientForm';

/** The payment method of a form as the bank takes it. Only wires come with an address. */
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
