import { useOnNetworkBack } from '@ledgora/platform';
import { useMemo } from 'react';
import { useBusinessesOverviewQuery } from '#api/bankingPublic/businesses';
import { businessesOf } from './selection';

const BUSINESSES_PAGE_SIZE = 50;

/** The businesses that the person can reach. A list that didn't load comes once there is reception. */
export function useBusinesses() {
  const { data, error, loading, refetch } = useBusinessesOverviewQuery({
    variables: { first: BUSINESSES_PAGE_SIZE },
    notifyOnNetworkStatusChange: true,
  });
  const retry = () => refetch().catch(() => {});
  useOnNetworkBack(() => {
    if (error) void retry();
  });
  return {
    businesses: useMemo(() => businessesOf(data), [data]),
    hasMore: data?.businesses?.pageInfo.hasNextPage,
    error,
    loading,
    retry,
  };
}
