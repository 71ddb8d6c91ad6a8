import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useRef } from 'react';
import { useRefetchTransactionQueries } from '#api';
import { useGetTimelineV3Query } from '#api/banking/transactions';
import { TabScreen, useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { DataStates, useNextPage, useScreenData } from '#components/screen-data';
import { SkeletonListAnimated } from '#components/skeleton';
import { TransactionList } from '#screens/transactions';
import { timelineStrings } from './strings';

/** Everything that happened on the accounts of the business. */
export function TimelineScreen() {
  const [i18n] = useI18n(timelineStrings);
  return (
    <TabScreen title={i18n.translate('title')}>
      <Timeline />
    </TabScreen>
  );
}

function Timeline() {
  const query = useGetTimelineV3Query({ fetchPolicy: 'cache-and-network' });
  const timeline = useScreenData(query, ({ business }) => business?.transactionFeedV3 && business, {
    refetch: useRefetchTransactionQueries(),
  });
  const feed = timeline.status === 'ready' ? timeline.data.transactionFeedV3 : undefined;
  const nextPage = useNextPage(feed?.pageInfo, query.fetchMore);
  const topInset = useScreenHeaderHeight();
  const bottomInset = useScreenFooterHeight();
  /** Before the refresh that runs, so that what it brings can be told apart. */
  const newestBefore = useRef<string>(undefined);

  return (
    <DataStates state={timeline} placeholder={<TimelineSkeleton />}>
      {({ bankAccountsIncludingPredecessors }) => (
        <TransactionList
          scrollable
          transactions={feed?.edges.map(({ node }) => node) ?? []}
          bankAccounts={bankAccountsIncludingPredecessors}
          topInset={topInset}
          bottomInset={bottomInset}
          prevMostRecentDate={newestBefore.current}
          refetch={async () => {
            newestBefore.current = feed?.edges[0]?.node.date;
            if (timeline.status === 'ready') await timeline.refresh();
          }}
          nextPage={nextPage}
        />
      )}
    </DataStates>
  );
}

/** The first day and its rows. */
const TimelineSkeleton = () => (
  <Box style={{ paddingTop: useScreenHeaderHeight() }}>
    <Box height={16} marginTop="500" marginBottom="200" />
    <SkeletonListAnimated testID="timeline-transaction-list-skeleton" />
  </Box>
);
