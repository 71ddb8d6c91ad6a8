import { NetworkStatus } from '@apollo/client';
import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { transactionQueriesBesideNow, useRefetchTransactionQueries } from '#api';
import { useGetNowScreenQuery } from '#api/banking/now';
import { useScreenData } from '#components/screen-data';
import { useIdentityContext } from '#core/account';
import { getIdvRestrictionState, isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { useIsCheckDepositsEnabled, useIsFundaraLineRolloutEnabled } from '#core/flags';
import type { AccountBalanceProps } from './AccountBalance';
import { useDebugNowFeedItems } from './debug/useDebugNowFeedItems';
import { type FeedItem, isSupportedFeedItem, type NowBusiness, toAnalyticsItem } from './feedItems';
import { useFilterIneligibleWalletFeedItems } from './useFilterIneligibleWalletFeedItems';
import { getVisibleCheckDepositIssueFeedItem, useNowFeedDismissals } from './useNowFeedDismissals';
import { useNowFeedLoads } from './useNowFeedLoads';
import { useOnOtherTotal } from './useOnOtherTotal';

const availableOf = (business: NowBusiness) =>
  business.aggregateBankAccountsBalance?.available?.amount;
const noFeed: NonNullable<NowBusiness['nowFeed']> = [];

/**
 * The balance and the feed of the business, in the servers' order, without the items that this
 * phone or user can't use.
 */
export function useNowScreenData({ onBeforeRefetch }: { onBeforeRefetch?: () => void } = {}) {
  const { businessId } = useBusiness();
  const query = useGetNowScreenQuery({
    variables: { checkDepositsEnabled: useIsCheckDepositsEnabled() },
    fetchPolicy: 'cache-first',
    // So that refetches by other screens are reported, too.
    notifyOnNetworkStatusChange: true,
  });
  const refreshOtherScreens = useRefetchTransactionQueries(transactionQueriesBesideNow);
  const loads = useNowFeedLoads(query, {
    onBeforeRefetch,
    onRefetched(before, now) {
      // Money has moved outside the app, and the other screens still show the old balance.
      if (availableOf(before) !== availableOf(now)) refreshOtherScreens().catch(() => {});
    },
  });
  // A refetch keeps the previous state: only pull-to-refresh has a spinner.
  const isRefetch = query.networkStatus === NetworkStatus.refetch;
  const { loading, error } = query;
  const previous = useRef({ loading, error });
  if (!isRefetch) previous.current = { loading, error };
  const shown = { ...query, ...previous.current };
  const now = useScreenData({ ...shown, refetch: loads.refetch }, ({ business }) =>
    // An answer without a balance counts as failed: the user would take a zero for their balance.
    business?.id === businessId && business?.aggregateBankAccountsBalance?.available
      ? business
      : undefined,
  );
  function reload() {
    if (now.status === 'ready') loads.refetch().catch(() => {});
  }
  useOnOtherTotal(now.status === 'ready' ? availableOf(now.data) : undefined, reload);
  // The feed asks for two-step authentication until the user has set it up, on whichever screen.
  const { tfaEnabled } = useIdentityContext().account?.userInfo ?? {};
  const onSetUp = useEffectEvent(reload);
  useEffect(() => {
    if (tfaEnabled) onSetUp();
  }, [tfaEnabled]);

  const business = now.status === 'ready' ? now.data : undefined;
  const feed = business?.nowFeed ?? noFeed;
  const supported = useMemo(() => feed.filter(isSupportedFeedItem), [feed]);
  const [isWalletPending, payable] = useFilterIneligibleWalletFeedItems(
    supported,
    loads.feedRequestIdentifier,
  );
  const isLendingOn = useIsFundaraLineRolloutEnabled();
  const served = useMemo(
    () =>
      payable.filter(({ __typename }) => isLendingOn || __typename !== 'FundaraOfferFeedItemV1'),
    [payable, isLendingOn],
  );
  const analyticsItemsById = useMemo(
    () => new Map(served.map((item, position) => [item.id, toAnalyticsItem(item, position)])),
    [served],
  );

  const { dismiss, dismissedItemIds, loading: areDismissalsLoading } = useNowFeedDismissals();
  const debugItems = useDebugNowFeedItems();
  const items = useMemo(
    () => [...debugItems, ...served].flatMap((item) => whatIsLeft(item, dismissedItemIds) ?? []),
    [debugItems, served, dismissedItemIds],
  );

  return {
    now,
    accountBalanceData: useAccountBalanceData(business),
    cardHolder: business?.userCardHolder ?? undefined,
    items,
    analyticsItemsById,
    initialLoading: now.status === 'loading' || isWalletPending || areDismissalsLoading,
    dismiss,
    feedRequestIdentifier: loads.feedRequestIdentifier,
    getCurrentFeedRequestIdentifier: loads.getCurrentFeedRequestIdentifier,
  };
}

function whatIsLeft(item: FeedItem, dismissedItemIds: ReadonlySet<string>): FeedItem | null {
  if (dismissedItemIds.has(item.id)) return null;
  return item.__typename === 'CheckDepositIssueFeedItemV1'
    ? getVisibleCheckDepositIssueFeedItem(item, dismissedItemIds)
    : item;
}

/** The data of the balance above the feed. */
export function useAccountBalanceData(business: NowBusiness | undefined): AccountBalanceProps {
  const { features, riskRestrictions } = useBusiness();
  return useMemo(
    () => ({
      aggregateBankAccountsBalance: business?.aggregateBankAccountsBalance,
      currentEarningsRate: business?.currentApyRate,
      isAchPullEnabled: isBusinessFeatureEnabled(features, 'ACH_PULL_TRANSACTION'),
      idvRestrictionState: getIdvRestrictionState(riskRestrictions),
    }),
    [business, features, riskRestrictions],
  );
}
