import { useEffect } from 'react';
import { useRefetchTransactionQueries } from '#api';
import { useSearchTimelineV3Query } from '#api/banking/transactions';
import { useScreenHeaderHeight } from '#components/screen';
import { DataStates, useNextPage, useScreenData } from '#components/screen-data';
import { TransactionList } from '#screens/transactions';
import { TimelineScreenSkeleton } from './TimelineScreenSkeleton';
import { useTimelineBottomInset } from './useTimelineBottomInset';
import { pageInfoOf, pickTimeline, useKeptPlace, useTransactionsOf } from './useTimelineFeed';
import { logFailedSearch } from './useTimelineSearch';

interface SearchResultsProps {
  description: string;
  searchBarInset: number;
}

/** The transactions that match the text. */
export function SearchResults({ description, searchBarInset }: SearchResultsProps) {
  const { list, context } = useKeptPlace();
  const query = useSearchTimelineV3Query({
    variables: { description },
    fetchPolicy: 'network-only',
    context,
  });
  const found = useScreenData(query, pickTimeline, { refetch: useRefetchTransactionQueries() });
  const business = found.status === 'ready' ? found.data : undefined;
  const transactions = useTransactionsOf(business);
  const nextPage = useNextPage(pageInfoOf(query.data), query.fetchMore);
  const topInset = useScreenHeaderHeight();
  const bottomInset = useTimelineBottomInset(searchBarInset);

  const hasFailed = found.status === 'failed';
  useEffect(() => {
    if (hasFailed) logFailedSearch(query.error);
  }, [hasFailed, query.error]);

  return (
    <DataStates state={found} placeholder={<TimelineScreenSkeleton />}>
      {({ bankAccountsIncludingPredecessors }) => (
        <TransactionList
          ref={list}
          scrollable
          transactions={transactions}
          bankAccounts={bankAccountsIncludingPredecessors}
          topInset={topInset}
          bottomInset={bottomInset}
          refetch={async () => {
            if (found.status === 'ready') await found.refresh();
          }}
          nextPage={nextPage}
        />
      )}
    </DataStates>
  );
}
