import { defineStrings } from '@ledgora/i18n';

export const addressFormStrings = defineStrings('useAddressForm_1ite64', {
  AddressForm: {
    addressLabel: 'Address',
    address2Label: 'Apartment, unit, suite, etc.',
    addApartment: 'Add apartment, unit, suite, etc.',
    cityLabel: 'City',
    stateLabel: 'State',
    zipLabel: 'ZIP code',
    countryLabel: 'Country',
    countryValue: 'United States',
    errors: {
      required: 'This field is required',
      stateInvalid: 'Select a state',
      zipInvalid: 'Enter a valid ZIP code',
    },
  },
});
