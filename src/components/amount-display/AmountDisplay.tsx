import { Text, useCurrency } from '@ledgora/design-kit';
import { CurrencyCode } from '#api';

export interface AmountDisplayProps {
  money?: { amount: string; currencyCode: CurrencyCode } | null;
  /** Puts the shown amount into a sentence for screen readers. */
  getAccessibilityLabel?: (amount: string) => string;
  /** Digits after the separator. */
  precision?: number;
}

export function AmountDisplay({ money, getAccessibilityLabel, precision = 2 }: AmountDisplayProps) {
  const { formatCurrency } = useCurrency();
  const { amount = '0', currencyCode = CurrencyCode.Usd } = money ?? {};
  const text = formatCurrency({
    value: amount,
    currency: currencyCode,
    form: 'short',
    precision,
  });
  return (
    <Text variant="numberLarge" aria-label={getAccessibilityLabel?.(text)}>
      {text}
    </Text>
  );
}
