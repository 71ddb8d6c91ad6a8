import { useMemo } from 'react';
import { useI18nManagerContext } from '../useI18n';
import { formatCurrency, type Money } from './currency';

export function useCurrency() {
  const { locale } = useI18nManagerContext().details;
  return useMemo(
    () => ({
      /** `formatCurrency({ value: '1234.5', currency: 'USD', form: 'short' })` gives "$1,234.50". */
      formatCurrency: (money: Money) => formatCurrency(locale, money),
      /** An amount as the bank sends it, always in the short form. */
      formatMoney: (money: { amount: string; currencyCode: string }, precision?: number) =>
        formatCurrency(locale, {
          value: money.amount,
          currency: money.currencyCode,
          form: 'short',
          precision,
        }),
    }),
    [locale],
  );
}
