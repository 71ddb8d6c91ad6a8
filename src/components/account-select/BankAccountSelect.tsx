import { useCurrency } from '@ledgora/design-kit';
import type { GetMoveMoneyFormQuery } from '#api';
import { formatAccountNumber, useBankAccountDisplayName } from '#components/accounts';
import type { AccountSelection } from '#components/transfers';
import { AccountSelect } from './AccountSelect';

type Business = NonNullable<GetMoveMoneyFormQuery['business']>;
export type OwnAccount = Business['bankAccounts'][number];
export type ExternalAccount = Business['externalAccounts'][number];

export interface BankAccountSelectProps {
  bankAccounts: readonly OwnAccount[];
  externalAccounts?: readonly ExternalAccount[];
  selectedAccount?: AccountSelection;
  /** Asks for an account while none is chosen. */
  label: string;
  onPress: () => unknown;
  review?: boolean;
  showBalance?: boolean;
  accessibilityLabelPrefix?: string;
  trackingName?: string;
}

/** One side of a money movement: an own account, or one at another bank. */
export function BankAccountSelect({
  bankAccounts,
  externalAccounts = [],
  selectedAccount,
  review = false,
  showBalance = true,
  trackingName = 'MoveMoneyFormBankAccountSelectRow',
  ...field
}: BankAccountSelectProps) {
  const displayName = useBankAccountDisplayName();
  const { formatCurrency } = useCurrency();
  const find = <Account extends { id: string }>(
    type: AccountSelection['type'],
    accounts: readonly Account[],
  ) =>
    selectedAccount?.type === type
      ? accounts.find(({ id }) => id === selectedAccount.accountId)
      : undefined;

  const own = find('ledgoraBankAccount', bankAccounts);
  const external = find('externalAccount', externalAccounts);
  const title = own ? displayName(own) : external?.institutionName;
  const available = showBalance ? own?.balance?.available : undefined;

  return (
    <AccountSelect
      {...field}
      selected={typeof title === 'string'}
      title={title ?? undefined}
      description={formatAccountNumber((own ?? external)?.accountNumberLastDigits)}
      balance={
        available
          ? formatCurrency({
              value: available.amount,
              currency: available.currencyCode,
              form: 'short',
              precision: 2,
            })
          : undefined
      }
      disabled={review}
      trackingName={trackingName}
    />
  );
}
