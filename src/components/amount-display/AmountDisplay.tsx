import { useCurrency } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { FittingText } from '#components/fitting-text';
import { CurrencyCode } from '#core/schema';

interface AmountDisplayProps {
  money?: { amount: string; currencyCode: CurrencyCode } | null;
  /** Puts the shown amount into a sentence for screen readers. */
  getAccessibilityLabel?: (amount: string) => string;
  /** Digits after the separator. */
  precision?: number;
}

export function AmountDisplay({ money, getAccessibilityLabel, precision = 2 }: AmountDisplayProps) {
  const { formatMoney } = useCurrency();
  const { spacing } = useValtrioTheme();
  const text = formatMoney(money ?? { amount: '0', currencyCode: CurrencyCode.Usd }, precision);
  return (
    <FittingText
      variant="numberLarge"
      margins={2 * spacing['400']}
      aria-label={getAccessibilityLabel?.(text)}
    >
      {text}
    </FittingText>
  );
}
