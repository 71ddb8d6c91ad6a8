import { AppRefreshControl } from '@ledgora/design-kit';
import { useOnAppRefocus } from '@ledgora/platform';
import { ScrollView } from 'react-native';
import { useGetNowScreenQuery } from '#api/banking/now';
import { NowContentSkeleton } from '#components/now-content-skeleton';
import { Screen, useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { DataStates, useScreenData } from '#components/screen-data';
import { getIdvRestrictionState, isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { isUserAuthCancelled } from '#core/errors';
import { useIsCheckDepositsEnabled } from '#core/flags';
import { NowScreenHeader } from '#screens/destination-switcher';
import { AccountBalance } from './AccountBalance';

/** Where the app opens: how the business stands. */
export const NowScreen = () => (
  <Screen footerFade="scrim" header={<NowScreenHeader />}>
    <NowContent />
  </Screen>
);

function NowContent() {
  const business = useBusiness();
  const query = useGetNowScreenQuery({
    variables: { checkDepositsEnabled: useIsCheckDepositsEnabled() },
    fetchPolicy: 'cache-first',
    context: { queryDeduplication: false },
  });
  // Without a balance there is nothing to say: a zero would be read as one.
  const now = useScreenData(
    query,
    ({ business }) => business?.aggregateBankAccountsBalance?.available && business,
  );
  const paddingTop = useScreenHeaderHeight();
  const paddingBottom = useScreenFooterHeight();
  useOnAppRefocus(() => {
    // Giving up a login leads back into the app, too, and must not start it anew.
    if (now.status === 'ready' && !isUserAuthCancelled(query.error))
      query.refetch().catch(() => {});
  });

  return (
    <DataStates state={now} placeholder={<NowContentSkeleton />}>
      {(shown) => (
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ flexGrow: 1, paddingTop, paddingBottom }}
          refreshControl={
            now.status === 'ready' ? (
              <AppRefreshControl
                trackingName="NowScreenPullToRefresh"
                refreshing={now.isRefreshing}
                progressViewOffset={paddingTop}
                onRefresh={now.refresh}
              />
            ) : undefined
          }
        >
          <AccountBalance
            aggregateBankAccountsBalance={shown.aggregateBankAccountsBalance}
            currentEarningsRate={shown.currentApyRate}
            isAchPullEnabled={isBusinessFeatureEnabled(business.features, 'ACH_PULL_TRANSACTION')}
            idvRestrictionState={getIdvRestrictionState(business.riskRestrictions)}
          />
        </ScrollView>
      )}
    </DataStates>
  );
}
