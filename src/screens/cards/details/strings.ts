import { defineStrings } from '@ledgora/i18n';

export const cardDetailsStrings = defineStrings('CardDetailsScreen_q5n7yb', {
  name: 'Card details',
  done: 'Done',
  cardDetailsError: 'Something went wrong loading card details. Please try again.',
});

export const billingAddressStrings = defineStrings('BillingAddressSection_z4g9jd', {
  owner: 'Owner',
  phoneNumber: 'Phone number',
  billingAddress: 'Billing address',
});
