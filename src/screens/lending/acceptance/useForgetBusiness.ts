import { useBankingApolloClient } from '#api';

/** Lets every screen ask again how the business stands: what it may do and is offered has changed. */
export function useForgetBusiness() {
  const { cache } = useBankingApolloClient();
  return () => {
    cache.evict({ id: 'ROOT_QUERY', fieldName: 'business' });
    cache.gc();
  };
}
