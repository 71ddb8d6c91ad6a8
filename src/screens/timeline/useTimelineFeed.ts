import { useMemo, useRef, useState } from 'react';
import { type GetTimelineV3Query, type PagesContext, useRefetchTransactionQueries } from '#api';
import { useGetTimelineV3Query } from '#api/banking/transactions';
import { useNextPage, useScreenData } from '#components/screen-data';
import type { TransactionListHandle } from '#screens/transactions';

/** A business with its transactions, as the feed and a search give it. */
export type TimelineBusiness = NonNullable<GetTimelineV3Query['business']>;

/** An answer without transactions is as good as none. */
export const pickTimeline = ({ business }: GetTimelineV3Query) =>
  business?.transactionFeedV3 && business;

/** After a failed refresh the rows stay on the screen but not in the cache, so that no further page can be added. */
export const pageInfoOf = (inCache: GetTimelineV3Query | undefined) =>
  inCache?.business?.transactionFeedV3?.pageInfo;

export function useTransactionsOf(business: TimelineBusiness | undefined) {
  const edges = business?.transactionFeedV3?.edges;
  // Always the same list for the same answer, so that its rows stay as they are.
  return useMemo(() => edges?.map(({ node }) => node) ?? [], [edges]);
}

/** For a query and the list that shows it: loaded anew, the list is as long as its reader needs it. */
export function useKeptPlace() {
  const list = useRef<TransactionListHandle>(null);
  const [context] = useState<PagesContext>(() => ({
    // Whoever has just paid must not get what was asked for before.
    queryDeduplication: false,
    reachesReader(edges) {
      const place = list.current?.lastInSight();
      // If that transaction has gone by now, an older one stands in its place.
      return !place || edges.some(({ node }) => node.id === place.id || node.date < place.date);
    },
  }));
  return { list, context };
}

/** All transactions of the business, page by page. */
export function useTimelineFeed() {
  const { list, context } = useKeptPlace();
  const query = useGetTimelineV3Query({ fetchPolicy: 'cache-and-network', context });
  const state = useScreenData(query, pickTimeline, { refetch: useRefetchTransactionQueries() });
  const business = state.status === 'ready' ? state.data : undefined;
  const transactions = useTransactionsOf(business);
  const nextPage = useNextPage(pageInfoOf(query.data), query.fetchMore);

  // What has come since then is new.
  const newestDate = transactions[0]?.date;
  const [prevMostRecentDate, setPrevMostRecentDate] = useState(newestDate);
  if (!prevMostRecentDate && newestDate) setPrevMostRecentDate(newestDate);

  async function refresh() {
    if (newestDate) setPrevMostRecentDate(newestDate);
    if (state.status === 'ready') await state.refresh();
  }
  return { list, state, transactions, nextPage, prevMostRecentDate, refresh };
}
