import { useBankingApolloClient } from '#api';

/**
 * Removes the business from the cache, so that every screen loads its new permissions and offers.
 */
export function useForgetBusiness() {
  const { cache } = useBankingApolloClient();
  return () => {
    cache.evict({ id: 'ROOT_QUERY', fieldName: 'business' });
    cache.gc();
  };
}
