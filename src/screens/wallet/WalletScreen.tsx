import { Box, Text, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { type GetWalletV3Query, useRefetchTransactionQueries } from '#api';
import { useGetWalletV3Query } from '#api/banking/accounts';
import { AccountRow, useAccountFacts } from '#components/account-select';
import { Card } from '#components/card';
import { getVisibleCards } from '#components/card-rows';
import { EmptyState } from '#components/empty-state';
import { ListProvider } from '#components/list';
import { TabScreen } from '#components/screen';
import { DataScroll, useScreenData } from '#components/screen-data';
import { SkeletonBone } from '#components/skeleton';
import { useWholeCardShape, WalletCard } from '#components/wallet-card';
import { useIsFundaraLineRolloutEnabled } from '#core/flags';
import type { RouteParams } from '#core/navigation';
import { IS_INTERNAL_BUILD } from '#core/settings';
import { getVisibleFundaraWalletAccount } from '#screens/lending';
import { walletStrings } from './strings';
import type { WalletStackParams } from './walletStack';

type Business = NonNullable<GetWalletV3Query['business']>;
type Account = Business['bankAccounts'][number];

/** Shows the business's accounts with their balances, and the user's cards. */
export function WalletScreen() {
  const [i18n] = useI18n(walletStrings);
  return (
    <TabScreen title={i18n.translate('title')}>
      <WalletContent />
    </TabScreen>
  );
}

function WalletContent() {
  const business = useScreenData(
    useGetWalletV3Query({ fetchPolicy: 'cache-and-network', errorPolicy: 'all' }),
    (answer) => answer.business,
    { refetch: useRefetchTransactionQueries() },
  );
  return (
    <DataScroll
      state={business}
      placeholder={<WalletSkeleton />}
      trackingName="WalletScreenPullToRefresh"
    >
      {(business) =>
        business.bankAccounts.length > 0 ? (
          <Box padding="400" gap="600">
            <AccountList accounts={business.bankAccounts} />
            <CardPreview business={business} />
          </Box>
        ) : (
          <NoAccounts />
        )
      }
    </DataScroll>
  );
}

function AccountList({ accounts }: { accounts: readonly Account[] }) {
  const factsOf = useAccountFacts();
  const { formatMoney } = useCurrency();
  const navigation = useNavigation<NavigationProp<RouteParams & WalletStackParams>>();
  const lineOfCredit = getVisibleFundaraWalletAccount({
    isFundaraLineEnabled: useIsFundaraLineRolloutEnabled(),
    isDevBuild: false,
    isInternalBuild: IS_INTERNAL_BUILD,
  });
  return (
    <Card variant="fill">
      <Box paddingVertical="200">
        <ListProvider>
          {accounts.map((account) => (
            <AccountRow
              key={account.id}
              {...factsOf(account)}
              icon={account.salesTaxAccount ? 'tax' : 'bank'}
              trackingName="WalletAccountRow"
              opens="Account"
              onPress={() => navigation.navigate('Account', { bankAccountId: account.id })}
            />
          ))}
          {lineOfCredit && (
            <AccountRow
              name={lineOfCredit.nickname}
              balance={formatMoney(lineOfCredit.balance)}
              icon="flower"
              trackingName="WalletFundaraRow"
              onPress={() => navigation.navigate('Fundara', { account: lineOfCredit })}
            />
          )}
        </ListProvider>
      </Box>
    </Card>
  );
}

function NoAccounts() {
  const [i18n] = useI18n(walletStrings);
  return (
    <Box flexGrow={1} justifyContent="center">
      <EmptyState title={i18n.translate('noAccounts')} />
    </Box>
  );
}

/** Shows the first card, which opens the list of all cards. */
function CardPreview({ business: { userCardHolder, cardsDisabled } }: { business: Business }) {
  const [i18n] = useI18n(walletStrings);
  const navigation = useNavigation();
  const [card] = getVisibleCards(userCardHolder?.bankingCards);
  if (!card) return null;
  return (
    <Box gap="300">
      <Text variant="titleMedium+" accessibilityRole="header">
        {i18n.translate('cards')}
      </Text>
      <WalletCard
        card={card}
        cardHolderName={card.cardHolderName ?? ''}
        deactivated={cardsDisabled}
        accessibilityLabel={i18n.translate('showCards')}
        trackingName="WalletCardPreview"
        onPress={() => navigation.navigate('Cards')}
      />
    </Box>
  );
}

const WalletSkeleton = () => (
  <Box padding="400" gap="600">
    <SkeletonBone height={196} borderRadius="rounded-md" />
    <Box flexDirection="row" style={useWholeCardShape()}>
      <SkeletonBone width="100%" borderRadius="rounded-md" />
    </Box>
  </Box>
);
