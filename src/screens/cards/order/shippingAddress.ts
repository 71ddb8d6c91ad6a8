import type { AddressFormData } from '#components/address-form';
import type { Address } from '#core/schema';

/** Cards are shipped only within the United States. */
export const toShippingAddress = ({ address2, ...address }: AddressFormData): Address => ({
  ...address,
  address2: address2 || null,
  country: 'US',
});

export const toFormData = ({ address1, address2, city, province, zip }: Address) => ({
  address1: address1 ?? '',
  address2: address2 ?? '',
  city: city ?? '',
  province: province ?? '',
  zip: zip ?? '',
});

/** Formats an address on one line, without the country. */
export const formatAddress = ({ address1, address2, city, province, zip }: Address) =>
  [address1, address2, city, province, zip].filter(Boolean).join(', ');
