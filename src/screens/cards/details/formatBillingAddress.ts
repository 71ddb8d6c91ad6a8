interface BillingAddress {
  address1?: string | null;
  address2?: string | null;
  city?: string | null;
  province?: string | null;
  zip?: string | null;
}

const joined = (separator: string, ...parts: (string | null | undefined)[]) =>
  parts.filter(Boolean).join(separator);

/** Formats an address as on a letter, without the country. */
export function formatBillingAddress({ address1, address2, city, province, zip }: BillingAddress) {
  const place = joined(' ', joined(', ', city, province), zip);
  return [address1 ?? '', ...(address2 ? [address2] : []), place].join('\n');
}
