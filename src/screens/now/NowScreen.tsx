import { AppRefreshControl } from '@ledgora/design-kit';
import { useOnAppRefocus } from '@ledgora/platform';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { useGetNowScreenQuery } from '#api/banking/now';
import { NetworkError } from '#components/network-error';
import { NowContentSkeleton } from '#components/now-content-skeleton';
import { Screen, useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { SkeletonCrossfade } from '#components/skeleton';
import { type Business, isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { useIsCheckDepositsEnabled } from '#core/flags';
import { RemediationKind, RiskRestrictionStatus } from '#core/schema';
import { NowScreenHeader } from '#screens/destination-switcher';
import { AccountBalance } from './AccountBalance';

/** Where the app opens: how the business stands. */
export const NowScreen = () => (
  <Screen footerFade="scrim" header={<NowScreenHeader />}>
    <NowContent />
  </Screen>
);

function idvRestrictionState({ riskRestrictions = [] }: Business) {
  const restriction = riskRestrictions?.find(
    ({ remediationKind }) => remediationKind === RemediationKind.IdvChallenge,
  );
  if (!restriction) return null;
  return restriction.status === RiskRestrictionStatus.Active ? 'active' : 'pendingRemediation';
}

function NowContent() {
  const business = useBusiness();
  const { data, error, refetch } = useGetNowScreenQuery({
    variables: { checkDepositsEnabled: useIsCheckDepositsEnabled() },
    fetchPolicy: 'cache-first',
    context: { queryDeduplication: false },
  });
  const paddingTop = useScreenHeaderHeight();
  const paddingBottom = useScreenFooterHeight();
  const [isRefreshing, setRefreshing] = useState(false);
  const shown = data?.business;

  async function refresh() {
    setRefreshing(true);
    await refetch().catch(() => {});
    setRefreshing(false);
  }
  useOnAppRefocus(() => void refetch().catch(() => {}));

  if (!shown && error) return <NetworkError error={error} onRefresh={() => void refresh()} />;
  return (
    <SkeletonCrossfade loading={!shown} skeleton={<NowContentSkeleton />}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, paddingTop, paddingBottom }}
        refreshControl={
          <AppRefreshControl
            trackingName="NowScreenPullToRefresh"
            refreshing={isRefreshing}
            progressViewOffset={paddingTop}
            onRefresh={() => void refresh()}
          />
        }
      >
        {shown && (
          <AccountBalance
            aggregateBankAccountsBalance={shown.aggregateBankAccountsBalance}
            currentEarningsRate={shown.currentApyRate}
            isAchPullEnabled={isBusinessFeatureEnabled(business.features, 'ACH_PULL_TRANSACTION')}
            idvRestrictionState={idvRestrictionState(business)}
          />
        )}
      </ScrollView>
    </SkeletonCrossfade>
  );
}
