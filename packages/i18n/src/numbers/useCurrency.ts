import { useMemo } from 'react';
import { useI18nManagerContext } from '../useI18n';
import { formatCurrency, type Money } from './currency';

/** `formatCurrency({ value: '1234.5', currency: 'USD', form: 'short' })` gives "$1,234.50". */
export function useCurrency() {
  const { locale } = useI18nManagerContext().details;
  return useMemo(
    () => ({ formatCurrency: (money: Money) => formatCurrency(locale, money) }),
    [locale],
  );
}
