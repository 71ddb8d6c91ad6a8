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
 * Opens the page on which the admin web app activates a card, or orders another one in its place. What
 * has become of the card there is shown when the person comes back.
 */
export function useAdminCardPage() {
  const { openURL } = useLinking();
  const { activeShop } = useActiveShop();
  const refetch = useRefetchAfterMutation();
  // Not only until the first return: people go back and forth until they are done there.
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
