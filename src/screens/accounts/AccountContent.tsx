import { Box, useCurrency, useNormalizeNumber } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import type { GetAccountV3Query } from '#api';
import {
  accountContentStrings,
  apyPercentageFormat,
  formatAccountNumber,
} from '#components/accounts';
import { AmountDisplay } from '#components/amount-display';
import { Card } from '#components/card';
import { CardAccessBanner } from '#components/card-rows';
import { CompactList, type CompactListRow } from '#components/compact-list';
import { Section } from '#components/section';
import { TransactionList } from '#screens/transactions';
import { AccountBalanceChart } from './AccountBalanceChart';
import { AccountCards } from './AccountCards';

type Answer = NonNullable<GetAccountV3Query['business']>;
export type AccountFacts = NonNullable<Answer['bankAccount']>;
export type BusinessFacts = Omit<Answer, 'bankAccount'>;

interface AccountContentProps {
  account: AccountFacts;
  business: BusinessFacts;
  /** Reloads the page after a card was ordered. */
  onUpdate(): void;
}

export function AccountContent({ account, business, onUpdate }: AccountContentProps) {
  const [i18n] = useI18n(accountContentStrings);
  const { cardsDisabled, willBeDeactivatedAtDueToInactivity } = business;
  const available = account.balance?.available;

  return (
    <Box paddingBottom="400" gap="600">
      <Box alignItems="center" paddingTop="1000" paddingBottom="400">
        {/* A zero would be read as the balance. */}
        {available && (
          <AmountDisplay
            money={available}
            getAccessibilityLabel={(amount) => i18n.translate('balance', { amount })}
          />
        )}
      </Box>
      <Box paddingHorizontal="400" gap="400">
        <AccountBalanceChart accountId={account.id} />
        <FactList account={account} apyRate={business.currentApyRate?.apyRate} />
        {(cardsDisabled || willBeDeactivatedAtDueToInactivity) && (
          <CardAccessBanner
            cardsDisabled={cardsDisabled}
            willBeDeactivatedAtDueToInactivity={willBeDeactivatedAtDueToInactivity}
          />
        )}
      </Box>
      <AccountCards account={account} business={business} onUpdate={onUpdate} />
      {account.transactionFeedV3 && (
        <Section title={i18n.translate('recentTransactions')}>
          <TransactionList
            transactions={account.transactionFeedV3.edges.map(({ node }) => node)}
            bankAccounts={account}
            showDateHeaders={false}
          />
        </Section>
      )}
    </Box>
  );
}

function FactList({ account, apyRate }: { account: AccountFacts; apyRate?: string }) {
  const [i18n] = useI18n(accountContentStrings);
  const { formatMoney } = useCurrency();
  const { formatPercentage } = useNormalizeNumber();
  const navigation = useNavigation();
  const { id: bankAccountId, pendingIncomingAmountV2: pending } = account;
  const openDetails = () => navigation.navigate('AccountDetails', { bankAccountId });

  const rows: CompactListRow[] = [];
  function add(
    label: 'accountNumber' | 'routingNumber' | 'earningsRate' | 'pendingFunds',
    value: string | null | undefined | false,
    trackingName: string,
    onPress: () => void,
  ) {
    if (!value) return;
    const text = i18n.translate(label);
    rows.push({
      label: text,
      value,
      accessibilityLabel: `${text}, ${value}`,
      trackingName,
      onPress,
    });
  }
  add(
    'accountNumber',
    formatAccountNumber(account.accountNumberLastDigits),
    'AccountScreenAccountNumberRow',
    openDetails,
  );
  add(
    'routingNumber',
    formatAccountNumber(account.routingNumberLastDigits),
    'AccountScreenRoutingNumberRow',
    openDetails,
  );
  add(
    'earningsRate',
    Number(apyRate) > 0 && formatPercentage(Number(apyRate), apyPercentageFormat),
    'AccountScreenEarningsRateRow',
    () => navigation.navigate('EarningsRate'),
  );
  add(
    'pendingFunds',
    pending && Number(pending.amount) > 0 && formatMoney(pending),
    'AccountScreenPendingFundsRow',
    () => navigation.navigate('PendingFunds', { bankAccountId }),
  );
  if (rows.length === 0) return null;
  return (
    <Card borderRadius="rounded-md">
      <Box paddingHorizontal="400" paddingVertical="200">
        <CompactList rows={rows} />
      </Box>
    </Card>
  );
}
