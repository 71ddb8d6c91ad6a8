import { useMemo } from 'react';
import { memoizedNumberFormatter } from '../formatters';
import { useI18nManagerContext } from '../useI18n';
import { formatPercentage, type PercentageOptions } from './percentage';

/** Numbers and shares (0.15 is 15%) as people of the current locale write them. */
export function useNormalizeNumber() {
  const { locale } = useI18nManagerContext().details;
  return useMemo(
    () => ({
      formatNumber: (value: number, options?: Intl.NumberFormatOptions) =>
        memoizedNumberFormatter(locale, options).format(value),
      formatPercentage: (value: number, options?: PercentageOptions) =>
        formatPercentage(locale, value, options),
    }),
    [locale],
  );
}
