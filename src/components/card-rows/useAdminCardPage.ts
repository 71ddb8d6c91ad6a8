import { useOnAppRefocus } from '@ledgora/platform';
import { useCallback, useRef } from 'react';
import { useRefetchAfterMutation } from '#api';
import { GetAccountV3Document, GetWalletV3Document } from '#api/banking/accounts';
import {
  GetActivateCardDocument,
  GetCardsListDocument,
  GetCardV3Document,
} from '#api/banking/cards';
import { getShopHandle, useLinking } from '#components/links';
import { useActiveShop } from '#core/business';
import { ADMIN_WEB_HOST } from '#core/settings';

const queriesWithCards = [
  GetAccountV3Document,
  GetActivateCardDocument,
  GetCardsListDocument,
  GetCardV3Document,
  GetWalletV3Document,
];

/**
 * Opens the page of the admin web app that activates a card or orders its replacement. The card is
 * loaded again when the user comes back.
 */
export function useAdminCardPage() {
  const { openURL } = useLinking();
  const { activeShop } = useActiveShop();
  const refetch = useRefetchAfterMutation();
  // Stays true, since the user may return to the page several times before they are done.
  const hasOpened = useRef(false);
  useOnAppRefocus(() => {
    if (hasOpened.current)
      void refetch({ tags: ['useAdminCardPage', 'refetch'], include: queriesWithCards });
  });

  return useCallback(
    (cardId: string, page: 'activate' | 'replace') => {
      if (!activeShop) return;
      hasOpened.current = true;
      const store = getShopHandle(activeShop.shopDomain);
      openURL(`https://${ADMIN_WEB_HOST}/store/${store}/finance/cards/${cardId}/${page}`);
    },
    [openURL, activeShop],
  );
}
