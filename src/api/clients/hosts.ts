/** The host of a shop's API. */
export const getShopApiHost = (shopDomain: string | undefined) => shopDomain || undefined;

export function getRequiredBankingBusinessPublicUuid(uuid: string | undefined) {
  if (!uuid) throw new Error('Banking business public UUID is unavailable');
  return uuid;
}
