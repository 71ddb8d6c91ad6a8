import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import type { GetAccountSelectSheetQuery } from '#api';
import { useGetAccountSelectSheetQuery } from '#api/banking/accounts';
import { isLinkedAccount } from '#components/accounts';
import { EmptyState } from '#components/empty-state';
import { List } from '#components/list';
import { SheetScreen, useSheetScreenHeaderHeight } from '#components/screen';
import { DataStates, useScreenData } from '#components/screen-data';
import { useBottomInset } from '#components/screen-state';
import { SkeletonListAnimated } from '#components/skeleton';
import type { AccountSelection } from '#components/transfers';
import { type RouteParams, type ScreenProps, useResultNavigation } from '#core/navigation';
import { ChoiceRow, ConnectRow } from './rows';
import { accountSelectStrings } from './strings';
import { useConnectAccount } from './useConnectAccount';

type Business = NonNullable<GetAccountSelectSheetQuery['business']>;

/** Lets the user choose an account for a transfer, and returns it. */
export function AccountSelectSheetScreen({ route: { params } }: ScreenProps<'AccountSelectSheet'>) {
  const [i18n] = useI18n(accountSelectStrings);
  const { goBackWithResult } = useResultNavigation<'AccountSelectSheet'>();
  const business = useScreenData(
    useGetAccountSelectSheetQuery({ fetchPolicy: 'cache-and-network', errorPolicy: 'all' }),
    (answer) => answer.business,
  );
  const connect = useConnectAccount(business.status === 'ready' ? business.data : undefined);

  async function connectAndSelect() {
    const accountId = await connect();
    if (accountId) goBackWithResult({ type: 'externalAccount', accountId });
  }

  return (
    <SheetScreen
      title={i18n.translate(params.type === 'source' ? 'selectAccount' : 'selectDestination')}
      closeAccessibilityLabel={i18n.translate('close')}
      trackingName="AccountSelectSheetDismiss"
    >
      <DataStates state={business} placeholder={<Placeholder />}>
        {(business) => (
          <AccountList
            rows={rowsOf(business, params)}
            selected={params.select}
            onSelect={goBackWithResult}
            onConnect={connectAndSelect}
          />
        )}
      </DataStates>
    </SheetScreen>
  );
}

type Row =
  | { type: 'ledgoraBankAccount'; account: Business['bankAccounts'][number] }
  | { type: 'externalAccount'; account: Business['externalAccounts'][number] }
  | { type: 'connect' };

const isSame = (row: Row, selection?: AccountSelection) =>
  row.type !== 'connect' && row.type === selection?.type && row.account.id === selection.accountId;

function rowsOf(
  { bankAccounts, externalAccounts }: Business,
  { accountTypes, exclude, withNumbersOnly }: RouteParams['AccountSelectSheet'],
): Row[] {
  const own = bankAccounts
    .filter(({ accountNumberLastDigits }) => accountNumberLastDigits || !withNumbersOnly)
    .map((account) => ({ type: 'ledgoraBankAccount', account }) as const);
  // Null if the bank couldn't read them.
  const external = (externalAccounts ?? [])
    .filter(isLinkedAccount)
    .map((account) => ({ type: 'externalAccount', account }) as const);
  const rows: Row[] = [
    ...(accountTypes.includes('ledgoraBankAccount') ? own : []),
    ...(accountTypes.includes('externalAccount')
      ? [...external, { type: 'connect' } as const]
      : []),
  ];
  return rows.filter((row) => !isSame(row, exclude));
}

interface AccountListProps {
  rows: readonly Row[];
  selected: AccountSelection;
  onSelect(account: AccountSelection): void;
  onConnect(): Promise<void>;
}

function AccountList({ rows, selected, onSelect, onConnect }: AccountListProps) {
  const [i18n] = useI18n(accountSelectStrings);
  const paddingTop = useTopInset();
  const paddingBottom = useBottomInset();

  return (
    <List
      data={rows}
      extraData={selected}
      estimatedItemSize={60}
      keyExtractor={(row) => (row.type === 'connect' ? row.type : `${row.type} ${row.account.id}`)}
      getItemType={({ type }) => type}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingTop, paddingBottom }}
      ListEmptyComponent={<EmptyState title={i18n.translate('noAccounts')} />}
      renderItem={({ item: row }) => {
        if (row.type === 'connect') return <ConnectRow onPress={onConnect} />;
        return (
          <ChoiceRow
            account={row.account}
            isSelected={isSame(row, selected)}
            onPress={() => onSelect({ type: row.type, accountId: row.account.id })}
          />
        );
      }}
    />
  );
}

function Placeholder() {
  const paddingTop = useTopInset();
  return (
    <Box style={{ paddingTop }}>
      <SkeletonListAnimated />
    </Box>
  );
}

const useTopInset = () => useSheetScreenHeaderHeight() + useValtrioTheme().spacing['200'];
