import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useRef } from 'react';
import { useGetTimelineV3Query } from '#api/banking/transactions';
import { NetworkError } from '#components/network-error';
import { TabScreen, useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { SkeletonBone, SkeletonCrossfade } from '#components/skeleton';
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
  const { data, error, refetch, fetchMore } = useGetTimelineV3Query({
    fetchPolicy: 'cache-and-network',
  });
  const topInset = useScreenHeaderHeight();
  const bottomInset = useScreenFooterHeight();
  const business = data?.business;
  const feed = business?.transactionFeedV3;
  const newest = feed?.edges[0]?.node.date;
  /** Before the refresh that runs, so that what it brings can be told apart. */
  const newestBefore = useRef<string>(undefined);

  if (!business && error)
    return <NetworkError error={error} onRefresh={() => void refetch().catch(() => {})} />;
  const next = feed?.pageInfo.hasNextPage ? feed.pageInfo.endCursor : undefined;
  return (
    <SkeletonCrossfade loading={!business} skeleton={<TimelineSkeleton />}>
      {business && (
        <TransactionList
          scrollable
          transactions={feed?.edges.map(({ node }) => node) ?? []}
          bankAccounts={business.bankAccountsIncludingPredecessors}
          topInset={topInset}
          bottomInset={bottomInset}
          prevMostRecentDate={newestBefore.current}
          refetch={() => {
            newestBefore.current = newest;
            return refetch();
          }}
          fetchMore={() => {
            if (next) fetchMore({ variables: { after: next } }).catch(() => {});
          }}
        />
      )}
    </SkeletonCrossfade>
  );
}

const rows = [0.5, 0.7, 0.4, 0.6, 0.55, 0.45, 0.65, 0.5];

function TimelineSkeleton() {
  const paddingTop = useScreenHeaderHeight();
  return (
    <Box gap="500" paddingHorizontal="400" style={{ paddingTop: paddingTop + 48 }}>
      {rows.map((width, i) => (
        <Box key={i} flexDirection="row" gap="400" alignItems="center">
          <SkeletonBone width={44} height={44} />
          <Box flex={1} gap="150">
            <SkeletonBone width={`${width * 100}%`} height={16} />
            <SkeletonBone width="35%" height={12} />
          </Box>
          <SkeletonBone width={64} height={16} />
        </Box>
      ))}
    </Box>
  );
}
