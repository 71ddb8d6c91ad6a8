import { useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import {
  accountStrings,
  formatAccountNumber,
  useBankAccountDisplayName,
} from '#components/accounts';
import type { CurrencyCode } from '#core/schema';

interface BankAccount {
  nickname?: string | null;
  primary: boolean;
  accountNumberLastDigits?: string | null;
  balance?: { available?: { amount: string; currencyCode: CurrencyCode } | null } | null;
}

/** The texts of a row or field for one of the business's own accounts. */
export function useAccountFacts() {
  const [i18n] = useI18n(accountStrings);
  const displayName = useBankAccountDisplayName();
  const { formatMoney } = useCurrency();
  return (account: BankAccount) => {
    const available = account.balance?.available;
    return {
      name: displayName(account) || i18n.translate('unnamedAccount'),
      number: formatAccountNumber(account.accountNumberLastDigits),
      balance: (available && formatMoney(available)) || undefined,
    };
  };
}
