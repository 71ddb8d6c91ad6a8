import { Box, Text, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { type GetWalletV3Query, useRefetchTransactionQueries } from '#api';
import { useGetWalletV3Query } from '#api/banking/accounts';
import { formatAccountNumber, useBankAccountDisplayName } from '#components/accounts';
import { Avatar } from '#components/avatar';
import { Card } from '#components/card';
import { EmptyState } from '#components/empty-state';
import { EntityItem } from '#components/entity-item';
import { ListProvider } from '#components/list';
import { TabScreen } from '#components/screen';
import { DataScroll, useScreenData } from '#components/screen-data';
import { SkeletonBone } from '#components/skeleton';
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
  const accounts = useScreenData(
    useGetWalletV3Query({ fetchPolicy: 'cache-and-network', errorPolicy: 'all' }),
    (answer) => answer.business?.bankAccounts,
    { refetch: useRefetchTransactionQueries() },
  );
  return (
    <DataScroll
      state={accounts}
      placeholder={<AccountsSkeleton />}
      trackingName="WalletScreenPullToRefresh"
    >
      {(accounts) => (accounts.length > 0 ? <AccountList accounts={accounts} /> : <NoAccounts />)}
    </DataScroll>
  );
}

const AccountList = ({ accounts }: { accounts: readonly Account[] }) => (
  <Box padding="400">
    <Card variant="fill">
      <Box paddingVertical="200">
        <ListProvider>
          {accounts.map((account) => (
            <AccountRow key={account.id} account={account} />
          ))}
        </ListProvider>
      </Box>
    </Card>
  </Box>
);

function NoAccounts() {
  const [i18n] = useI18n(walletStrings);
  return (
    <Box flexGrow={1} justifyContent="center">
      <EmptyState title={i18n.translate('noAccounts')} />
    </Box>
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

const AccountsSkeleton = () => (
  <Box padding="400">
    <SkeletonBone height={196} borderRadius="rounded-md" />
  </Box>
);
