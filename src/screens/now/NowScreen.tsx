import { AppRefreshControl, Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useMemo, useRef } from 'react';
import { NetworkError } from '#components/network-error';
import { NowContentSkeleton } from '#components/now-content-skeleton';
import { Screen, useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { SkeletonCrossfade } from '#components/skeleton';
import { useBusiness } from '#core/business';
import { useIsOnboardingEnabled } from '#core/flags';
import { NowScreenHeader } from '#screens/destination-switcher';
import { OnboardingFlowLauncher } from '#screens/onboarding';
import { AccountBalance } from './AccountBalance';
import type { AnalyticsItem, FeedItem } from './feedItems';
import { HeroSnapList } from './HeroSnapList';
import { NowFeedItem } from './items/NowFeedItem';
import { NowScreenEmptyState } from './NowScreenEmptyState';
import { useNowFeedViewSessions } from './useNowFeedViewSessions';
import { useNowScreenData } from './useNowScreenData';

/**
 * The screen on which the app opens: the balance, and a feed of what the user should know or do
 * today.
 */
export const NowScreen = () => (
  <Screen footerFade="blur" header={<NowScreenHeader />}>
    {/* Mounted again for another business, whose feed is a different one. */}
    <NowContent key={useBusiness().businessId} />
  </Screen>
);

/** An item counts as seen once half of it has been visible for this time. */
const minimumViewTime = 1000;
const viewabilityConfig = { itemVisiblePercentThreshold: 50 };

interface Row {
  item: FeedItem;
  /** Absent for sample items, whose views aren't reported. */
  analyticsItem?: AnalyticsItem;
}

function NowContent() {
  const isOnboardingEnabled = useIsOnboardingEnabled();
  const { spacing } = useValtrioTheme();
  const topInset = useScreenHeaderHeight();
  const footerHeight = useScreenFooterHeight();
  const endViews = useRef<ReturnType<typeof useNowFeedViewSessions>['endAll']>(undefined);
  const {
    now,
    accountBalanceData,
    cardHolder,
    items,
    analyticsItemsById,
    initialLoading,
    dismiss,
    getCurrentFeedRequestIdentifier,
  } = useNowScreenData({ onBeforeRefetch: () => endViews.current?.('refetched') });
  const { endAll, onViewableItemsChanged } = useNowFeedViewSessions(
    getCurrentFeedRequestIdentifier,
    minimumViewTime,
  );
  endViews.current = endAll;

  const rows = useMemo(
    () =>
      items.map(
        (item): Row => ({
          item,
          analyticsItem: analyticsItemsById.get(item.id),
        }),
      ),
    [items, analyticsItemsById],
  );

  if (now.status === 'failed')
    return <NetworkError error={now.error} isRetrying={now.isRetrying} onRefresh={now.retry} />;

  const isRefetching = now.status === 'ready' && now.isRefreshing;
  return (
    <SkeletonCrossfade loading={initialLoading || isRefetching} skeleton={<NowScreenSkeleton />}>
      {now.status === 'ready' && (
        <HeroSnapList
          hero={
            <>
              <AccountBalance {...accountBalanceData} />
              {isOnboardingEnabled && <OnboardingFlowLauncher />}
            </>
          }
          topInset={topInset}
          horizontalInset={spacing['400']}
          listInsetTop={spacing['400']}
          listInsetBottom={spacing['400'] + footerHeight}
          gap={spacing['400']}
          data={rows}
          keyExtractor={({ item }) => item.id}
          getItemType={({ item }) => item.__typename}
          estimatedItemSize={88}
          renderItem={({ item: { item, analyticsItem }, index }) => (
            // The list reuses its rows; the key keeps one card's state from the next card.
            <NowFeedItem
              key={item.id}
              item={item}
              position={analyticsItem?.position ?? index}
              cardHolder={cardHolder}
              dismiss={dismiss}
              getFeedRequestIdentifier={getCurrentFeedRequestIdentifier}
            />
          )}
          ListEmptyComponent={<NowScreenEmptyState />}
          refreshing={isRefetching}
          // The list itself adds its upper padding to the spinner's place.
          refreshControl={
            <AppRefreshControl
              trackingName="NowScreenPullToRefresh"
              refreshing={isRefetching}
              onRefresh={now.refresh}
            />
          }
          viewabilityConfig={viewabilityConfig}
          onViewableItemsChanged={({ viewableItems }) =>
            onViewableItemsChanged({
              viewableItems: viewableItems.flatMap(({ item: { analyticsItem }, isViewable }) =>
                analyticsItem ? [{ item: analyticsItem, isViewable }] : [],
              ),
            })
          }
        />
      )}
    </SkeletonCrossfade>
  );
}

const NowScreenSkeleton = () => (
  <Box testID="now-screen-skeleton" flex={1} style={{ paddingBottom: useScreenFooterHeight() }}>
    <NowContentSkeleton />
  </Box>
);
