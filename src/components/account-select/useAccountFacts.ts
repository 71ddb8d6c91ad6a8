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

interface ExternalAccount {
  institutionName: string | null;
  accountNumberLastDigits?: string | null;
}

/** The texts of a row or field for an account, at Vendrix or at another bank. */
export function useAccountFacts() {
  const [i18n] = useI18n(accountStrings);
  const displayName = useBankAccountDisplayName();
  const { formatMoney } = useCurrency();
  return (account: BankAccount | ExternalAccount) => {
    const number = formatAccountNumber(account.accountNumberLastDigits);
    if ('institutionName' in account)
      return { name: account.institutionName || i18n.translate('unnamedBank'), number };
    const available = account.balance?.available;
    return {
      name: displayName(account) || i18n.translate('unnamedAccount'),
      number,
      balance: (available && formatMoney(available)) || undefined,
    };
  };
}
