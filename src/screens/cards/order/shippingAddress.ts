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

/** Removes the `__typename` fields that Apollo adds to answers: the bank rejects them in inputs. */
export function stripTypename<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(stripTypename) as Value;
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value)
      .filter(([key]) => key !== '__typename')
      .map(([key, inner]) => [key, stripTypename(inner)]),
  ) as Value;
}
