import { getShopHandle } from '#components/links';
import { ADMIN_WEB_HOST } from '#core/settings';

/** Where the admin web app activates a card, or orders another one in its place. */
export const adminCardPage = (shopDomain: string, cardId: string, page: 'activate' | 'replace') =>
  `https://${ADMIN_WEB_HOST}/store/${getShopHandle(shopDomain)}/finance/cards/${cardId}/${page}`;
