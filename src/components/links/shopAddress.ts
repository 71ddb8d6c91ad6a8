import { Observability } from '@ledgora/observability';
import { parseUrl } from '@ledgora/platform';

/** The domain of a store's web address; nothing when that is no address. */
export const findShopDomain = (url: string): string | undefined => parseUrl(url)?.hostname;

/** Throws, for callers that can't go on without the domain. */
export function getShopDomain(url: string): string {
  try {
    return new URL(url).hostname;
  } catch (error) {
    const message = `Invalid shop URL: ${url}`;
    Observability.logger.error({ tags: ['getShopDomain'], message, error });
    throw new Error(message);
  }
}

/** Names the store in the paths of the admin web app. */
export const getShopHandle = (shopDomain: string) => shopDomain.split('.')[0] ?? '';
