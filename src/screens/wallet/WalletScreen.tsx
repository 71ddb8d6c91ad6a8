import { AppRefreshControl, Box, Text, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import type { GetWalletV3Query } from '#api';
import { useGetWalletV3Query } from '#api/banking/accounts';
import { formatAccountNumber, useBankAccountDisplayName } from '#components/accounts';
import { Avatar } from '#components/avatar';
import { Card } from '#components/card';
import { EntityItem } from '#components/entity-item';
import { ListProvider } from '#components/list';
import { NetworkError } from '#components/network-error';
import { TabScreen, useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { SkeletonBone, SkeletonCrossfade } from '#components/skeleton';
import { walletStrings } from './strings';

type Account = NonNullable<GetWalletV3Query['business']>['bankAccounts'][number];

/** The accounts of the business with what lies on them. */
export function WalletScreen() {
  const [i18n] = useI18n(walletStrings);
  return (
    <TabScreen title={i18n.translate('title')}>
      <Accounts />
    </TabScreen>
  );
}

function Accounts() {
  const { data, error, refetch } = useGetWalletV3Query({
    fetchPolicy: 'cache-and-network',
    errorPolicy: 'all',
  });
  const paddingTop = useScreenHeaderHeight();
  const paddingBottom = useScreenFooterHeight();
  const [isRefreshing, setRefreshing] = useState(false);
  const accounts = data?.business?.bankAccounts;

  async function refresh() {
    setRefreshing(true);
    await refetch().catch(() => {});
    setRefreshing(false);
  }

  if (!accounts && error) return <NetworkError error={error} onRefresh={() => void refresh()} />;
  return (
    <SkeletonCrossfade loading={!accounts} skeleton={<AccountsSkeleton />}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop, paddingBottom }}
        refreshControl={
          <AppRefreshControl
            trackingName="WalletScreenPullToRefresh"
            refreshing={isRefreshing}
            progressViewOffset={paddingTop}
            onRefresh={() => void refresh()}
          />
        }
      >
        <Box padding="400">
          <Card variant="fill">
            <Box paddingVertical="200">
              <ListProvider>
                {accounts?.map((account) => (
                  <AccountRow key={account.id} account={account} />
                ))}
              </ListProvider>
            </Box>
          </Card>
        </Box>
      </ScrollView>
    </SkeletonCrossfade>
  );
}

function AccountRow({ account }: { account: Account }) {
  const [i18n] = useI18n(walletStrings);
  const displayName = useBankAccountDisplayName();
  const { formatCurrency } = useCurrency();
  const name = displayName(account) || i18n.translate('unnamedAccount');
  const number = formatAccountNumber(account.accountNumberLastDigits);
  const available = account.balance?.available;
  const balance =
    available &&
    formatCurrency({ value: available.amount, currency: available.currencyCode, form: 'short' });
  return (
    <EntityItem accessibilityLabel={[name, number, balance].filter(Boolean).join(', ')}>
      <EntityItem.Leading>
        <Avatar size="large" shape="rectangle" icon={account.salesTaxAccount ? 'tax' : 'bank'} />
      </EntityItem.Leading>
      <EntityItem.Content>
        <EntityItem.Title title={name} />
        {number && <EntityItem.Description text={number} />}
      </EntityItem.Content>
      <EntityItem.Trailing>{balance && <Text variant="body+">{balance}</Text>}</EntityItem.Trailing>
    </EntityItem>
  );
}

function AccountsSkeleton() {
  const paddingTop = useScreenHeaderHeight();
  return (
    <Box style={{ paddingTop }}>
      <Box padding="400">
        <SkeletonBone height={196} borderRadius="rounded-md" />
      </Box>
    </Box>
  );
}
