import type { Destination } from './destinations';

/** The admin of a store, whatever page of it `webUrl` names. */
export function getDestinationResourceUrl({ webUrl }: Pick<Destination, 'webUrl'>): string {
  const { protocol, host } = new URL(webUrl);
  return `${protocol}//${host}/admin`;
}

export const getDestinationApiUrl = (destination: Pick<Destination, 'webUrl'>) =>
  `${getDestinationResourceUrl(destination)}/api/2020-07`;

export const getDestinationResourceUrlFromShopDomain = (shopDomain: string) =>
  `https://${shopDomain}/admin`;
