import { Observability } from '@ledgora/observability';
import { atom, useAtomValue, useSetAtom } from 'jotai';

export interface ActiveShop {
  shopDomain: string;
}

const activeShopState = atom<ActiveShop | undefined>(undefined);

const switchActiveShopState = atom(null, (get, set, shop?: ActiveShop) => {
  const before = get(activeShopState)?.shopDomain;
  if (shop?.shopDomain === before) return;
  Observability.logger.info({
    tags: ['useActiveShop'],
    message: shop ? `Setting active shop domain to ${shop.shopDomain}` : `Clearing shop ${before}`,
  });
  set(activeShopState, shop && { shopDomain: shop.shopDomain });
});

/** The shop whose banking business the app works on. It lasts until the app closes. */
export function useActiveShop() {
  return {
    activeShop: useAtomValue(activeShopState),
    switchActiveShop: useSetAtom(switchActiveShopState),
  };
}
