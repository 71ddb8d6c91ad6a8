import { useMemo, useRef, useState } from 'react';
import { type GetTimelineV3Query, type PagesContext, useRefetchTransactionQueries } from '#api';
import { useGetTimelineV3Query } from '#api/banking/transactions';
import { useNextPage, useScreenData } from '#components/screen-data';
import type { TransactionListHandle } from '#screens/transactions';

/** A business with its transactions, from the feed or from a search. */
export type TimelineBusiness = NonNullable<GetTimelineV3Query['business']>;

/** An answer without transactions counts as a failure. */
export const pickTimeline = ({ business }: GetTimelineV3Query) =>
  business?.transactionFeedV3 && business;

/**
 * After a failed refresh the rows stay on the screen but not in the cache, so that no further page
 * can be added.
 */
export const pageInfoOf = (inCache: GetTimelineV3Query | undefined) =>
  inCache?.business?.transactionFeedV3?.pageInfo;

export function useTransactionsOf(business: TimelineBusiness | undefined) {
  const edges = business?.transactionFeedV3?.edges;
  // Memoized, so that the rows don't render again for the same answer.
  return useMemo(() => edges?.map(({ node }) => node) ?? [], [edges]);
}

/**
 * Keeps the user's place in the list: a refresh loads as many pages as reach the rows on screen.
 */
export function useKeptPlace() {
  const list = useRef<TransactionListHandle>(null);
  const [context] = useState<PagesContext>(() => ({
    reachesReader(edges) {
      const place = list.current?.lastInSight();
      // That transaction may have been removed; an older one shows that its place was reached.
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

  // Newer transactions fade in.
  const newestDate = transactions[0]?.date;
  const [prevMostRecentDate, setPrevMostRecentDate] = useState(newestDate);
  if (!prevMostRecentDate && newestDate) setPrevMostRecentDate(newestDate);

  async function refresh() {
    if (newestDate) setPrevMostRecentDate(newestDate);
    if (state.status === 'ready') await state.refresh();
  }
  return { list, state, transactions, nextPage, prevMostRecentDate, refresh };
}
