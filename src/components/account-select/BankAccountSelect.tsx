import type { GetMoveMoneyFormQuery } from '#api';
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
  const accounts = selectedAccount?.type === 'externalAccount' ? externalAccounts : bankAccounts;
  const account = accounts.find(({ id }) => id === selectedAccount?.accountId);
  const facts = account && factsOf(account);

  return (
    <AccountSelect
      {...field}
      selected={!!facts}
      title={facts?.name}
      description={facts?.number}
      balance={showBalance ? facts?.balance : undefined}
      disabled={review}
      trackingName={trackingName}
    />
  );
}
