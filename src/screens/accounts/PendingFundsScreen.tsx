import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { ScrollView } from 'react-native';
import { useGetWalletV3Query } from '#api/banking/accounts';
import { EmptyState } from '#components/empty-state';
import { SheetScreen, useSheetScreenHeaderHeight } from '#components/screen';
import { DataStates, useScreenData } from '#components/screen-data';
import { useBottomInset } from '#components/screen-state';
import { SkeletonListAnimated } from '#components/skeleton';
import type { ScreenProps } from '#core/navigation';
import { TransactionCell } from '#screens/transactions';
import { pendingFundsOf } from './pendingFunds';
import { pendingFundsStrings } from './strings';

/** Lists the money that is on its way to an account. */
export function PendingFundsScreen({ route }: ScreenProps<'PendingFunds'>) {
  const [i18n] = useI18n(pendingFundsStrings);
  return (
    <SheetScreen
      title={i18n.translate('title')}
      closeAccessibilityLabel={i18n.translate('close')}
      trackingName="PendingFundsDismiss"
    >
      <PendingFunds accountId={route.params.bankAccountId} />
    </SheetScreen>
  );
}

function PendingFunds({ accountId }: { accountId: string }) {
  const [i18n] = useI18n(pendingFundsStrings);
  const paddingTop = useSheetScreenHeaderHeight() + 16;
  const paddingBottom = useBottomInset();
  // The wallet has loaded the accounts already, so this usually sends no request.
  const accounts = useScreenData(
    useGetWalletV3Query({ fetchPolicy: 'cache-first' }),
    ({ business }) => business?.bankAccounts,
  );
  return (
    <DataStates
      state={accounts}
      placeholder={
        <Box style={{ paddingTop }}>
          <SkeletonListAnimated />
        </Box>
      }
    >
      {(accounts) => {
        const account = accounts.find(({ id }) => id === accountId);
        const funds = account ? pendingFundsOf(account, i18n) : [];
        return (
          <ScrollView
            showsVerticalScrollIndicator={false}
            contentContainerStyle={{ flexGrow: 1, paddingTop, paddingBottom }}
          >
            {funds.map((transaction, index) => (
              <TransactionCell
                key={transaction.id}
                transaction={transaction}
                bankAccount={account}
                showDate
                hideDivider={index === funds.length - 1}
              />
            ))}
            {funds.length === 0 && (
              <Box padding="400">
                <EmptyState title={i18n.translate('empty')} />
              </Box>
            )}
          </ScrollView>
        );
      }}
    </DataStates>
  );
}
