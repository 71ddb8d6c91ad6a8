import { useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import { useMemo } from 'react';
import { useBusinessesOverviewQuery } from '#api/bankingPublic/businesses';
import { businessesOf } from './selection';

const BUSINESSES_PAGE_SIZE = 50;

/**
 * The user's businesses. They are set up on the web, so the list is refetched when the user returns to the app. A list
 * that failed to load is retried once there is a connection.
 */
export function useBusinesses() {
  const { data, error, loading, refetch } = useBusinessesOverviewQuery({
    variables: { first: BUSINESSES_PAGE_SIZE },
    fetchPolicy: 'cache-and-network',
    notifyOnNetworkStatusChange: true,
  });
  const retry = () => refetch().catch(() => {});
  useOnAppRefocus(() => void retry());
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
