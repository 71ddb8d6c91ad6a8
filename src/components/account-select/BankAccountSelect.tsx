import type { GetMoveMoneyFormQuery } from '#api';
import { formatAccountNumber, useExternalAccountName } from '#components/accounts';
import type { AccountSelection } from '#components/transfers';
import { AccountSelect } from './AccountSelect';
import { useAccountFacts } from './useAccountFacts';

type Business = NonNullable<GetMoveMoneyFormQuery['business']>;
export type OwnAccount = Business['bankAccounts'][number];
export type ExternalAccount = Business['externalAccounts'][number];

interface BankAccountSelectProps {
  bankAccounts: readonly OwnAccount[];
  externalAccounts?: readonly ExternalAccount[];
  selectedAccount?: AccountSelection;
  /** Shown until the user has selected an account. */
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
  const factsOf = useAccountFacts();
  const externalName = useExternalAccountName();
  const find = <Account extends { id: string }>(
    type: AccountSelection['type'],
    accounts: readonly Account[],
  ) =>
    selectedAccount?.type === type
      ? accounts.find(({ id }) => id === selectedAccount.accountId)
      : undefined;

  const own = find('ledgoraBankAccount', bankAccounts);
  const external = find('externalAccount', externalAccounts);
  const { name, number, balance } = own
    ? factsOf(own)
    : {
        name: external && externalName(external),
        number: formatAccountNumber(external?.accountNumberLastDigits),
        balance: undefined,
      };

  return (
    <AccountSelect
      {...field}
      selected={name !== undefined}
      title={name}
      description={number}
      balance={showBalance ? balance : undefined}
      disabled={review}
      trackingName={trackingName}
    />
  );
}
