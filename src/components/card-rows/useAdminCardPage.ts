import { useCallback } from 'react';
import { getShopHandle, useLinking } from '#components/links';
import { useActiveShop } from '#core/business';
import { ADMIN_WEB_HOST } from '#core/settings';

/** Opens the page of the admin web app that activates a card or orders its replacement. */
export function useAdminCardPage() {
  const { openURL } = useLinking();
  const { activeShop } = useActiveShop();
  return useCallback(
    (cardId: string, page: 'activate' | 'replace') => {
      if (!activeShop) return;
      const store = getShopHandle(activeShop.shopDomain);
      openURL(`https://${ADMIN_WEB_HOST}/store/${store}/finance/cards/${cardId}/${page}`);
    },
    [openURL, activeShop],
  );
}
