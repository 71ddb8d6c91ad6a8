import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useRefetchTransactionQueries } from '#api';
import { useGetAccountV3Query } from '#api/banking/accounts';
import { useAccountFacts } from '#components/account-select';
import { accountContentStrings } from '#components/accounts';
import { PageScreen } from '#components/screen';
import { DataScroll, useScreenData } from '#components/screen-data';
import { Pulse, SkeletonBone } from '#components/skeleton';
import type { ScreenProps } from '#core/navigation';
import { AccountContent } from './AccountContent';

/**
 * Shows one account of the business: its balance, its transactions and the cards that spend from
 * it.
 */
export function AccountScreen({ route }: ScreenProps<'Account'>) {
  const { bankAccountId } = route.params;
  const [i18n] = useI18n(accountContentStrings);
  const factsOf = useAccountFacts();
  const state = useScreenData(
    useGetAccountV3Query({
      variables: { bankAccountId },
      fetchPolicy: 'cache-and-network',
      errorPolicy: 'all',
    }),
    ({ business }) => business?.bankAccount && { ...business, bankAccount: business.bankAccount },
    { refetch: useRefetchTransactionQueries() },
  );
  return (
    <PageScreen
      title={state.status === 'ready' ? factsOf(state.data.bankAccount).name : undefined}
      trackingName="AccountScreenBackButton"
      backLabel={i18n.translate('back')}
    >
      <DataScroll
        state={state}
        placeholder={<AccountSkeleton />}
        trackingName="AccountScreenPullToRefresh"
      >
        {({ bankAccount, ...business }) => (
          <AccountContent
            key={bankAccount.id}
            account={bankAccount}
            business={business}
            onUpdate={() => state.status === 'ready' && void state.refresh()}
          />
        )}
      </DataScroll>
    </PageScreen>
  );
}

/** The balance, its chart and the facts below. */
const AccountSkeleton = () => (
  <Pulse>
    <Box alignItems="center" paddingVertical="1000">
      <SkeletonBone width={180} height={44} />
    </Box>
    <Box paddingHorizontal="400" gap="400">
      <SkeletonBone height={112} borderRadius="rounded-md" />
      <SkeletonBone height={140} borderRadius="rounded-md" />
    </Box>
  </Pulse>
);
