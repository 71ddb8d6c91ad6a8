import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { type ReactNode, useState } from 'react';
import { ScrollView } from 'react-native';
import type { GetAccountSelectSheetQuery } from '#api';
import { useGetAccountSelectSheetQuery } from '#api/banking/accounts';
import { AccountSelect, useAccountFacts } from '#components/account-select';
import { EmptyState } from '#components/empty-state';
import { SheetScreen, useSheetScreenHeaderHeight } from '#components/screen';
import { DataStates, useScreenData } from '#components/screen-data';
import { useBottomInset } from '#components/screen-state';
import { SkeletonBone } from '#components/skeleton';
import { type ScreenProps, useResultNavigation } from '#core/navigation';
import { AccountNumbersCard, NumbersSkeleton } from './AccountNumbersCard';
import { accountDetailsStrings } from './strings';

/**
 * Shows the account and routing number that others need to pay into an account, and the letter that
 * proves who owns it.
 */
export function AccountDetailsScreen({ route }: ScreenProps<'AccountDetails'>) {
  const [i18n] = useI18n(accountDetailsStrings);
  const bankAccountId = route.params?.bankAccountId;
  return (
    <SheetScreen
      title={i18n.translate('title')}
      closeAccessibilityLabel={i18n.translate('close')}
      trackingName="AccountDetailsDismiss"
    >
      {bankAccountId ? (
        <Content>
          <AccountNumbersCard accountId={bankAccountId} />
        </Content>
      ) : (
        <ChosenAccount />
      )}
    </SheetScreen>
  );
}

function Content({ children }: { children: ReactNode }) {
  const { spacing } = useValtrioTheme();
  const paddingTop = useSheetScreenHeaderHeight() + spacing['400'];
  const paddingBottom = useBottomInset();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        flexGrow: 1,
        gap: spacing['400'],
        paddingHorizontal: spacing['400'],
        paddingTop,
        paddingBottom,
      }}
    >
      {children}
    </ScrollView>
  );
}

type Account = NonNullable<GetAccountSelectSheetQuery['business']>['bankAccounts'][number];

function ChosenAccount() {
  const [i18n] = useI18n(accountDetailsStrings);
  const [chosenId, setChosenId] = useState<string>();
  const accounts = useScreenData(
    useGetAccountSelectSheetQuery({ fetchPolicy: 'cache-and-network', errorPolicy: 'all' }),
    (answer) => answer.business?.bankAccounts.filter((account) => account.accountNumberLastDigits),
  );
  return (
    <DataStates
      state={accounts}
      placeholder={
        <Content>
          <SkeletonBone height={68} borderRadius="rounded-md" />
          <NumbersSkeleton />
        </Content>
      }
    >
      {(accounts) => {
        const account =
          accounts.find(({ id }) => id === chosenId) ??
          accounts.find(({ primary }) => primary) ??
          accounts[0];
        if (!account)
          return (
            <Content>
              <EmptyState title={i18n.translate('noAccounts')} />
            </Content>
          );
        return (
          <Content>
            <AccountField
              account={account}
              onChoose={accounts.length > 1 ? setChosenId : undefined}
            />
            {/* The key drops a letter that is still loading for the former account. */}
            <AccountNumbersCard key={account.id} accountId={account.id} />
          </Content>
        );
      }}
    </DataStates>
  );
}

interface AccountFieldProps {
  account: Account;
  onChoose?: (accountId: string) => void;
}

function AccountField({ account, onChoose }: AccountFieldProps) {
  const [i18n] = useI18n(accountDetailsStrings);
  const { name, number, balance } = useAccountFacts()(account);
  const { navigateWithResult } = useResultNavigation();

  function choose() {
    // Not returned: the field would show a spinner while the list is open.
    void navigateWithResult('AccountSelectSheet', {
      type: 'source',
      accountTypes: ['ledgoraBankAccount'],
      select: { type: 'ledgoraBankAccount', accountId: account.id },
      withNumbersOnly: true,
    }).then((chosen) => chosen && onChoose?.(chosen.accountId));
  }

  return (
    <AccountSelect
      title={name}
      description={number}
      balance={balance}
      accessibilityLabelPrefix={i18n.translate('account')}
      trackingName="AccountDetailsAccountSelect"
      onPress={onChoose && choose}
    />
  );
}
