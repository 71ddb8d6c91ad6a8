import { adminCardPage } from '#components/card-rows';
import { useLinking } from '#components/links';
import { useActiveShop } from '#core/business';

/** Opens the page on which another card is ordered in place of this one. */
export function useReplaceCard(cardId: string) {
  const { openURL } = useLinking();
  const { activeShop } = useActiveShop();
  return () => {
    if (activeShop) openURL(adminCardPage(activeShop.shopDomain, cardId, 'replace'));
  };
}
