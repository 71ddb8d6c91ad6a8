import { Text, useCurrency } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { CurrencyCode } from '#core/schema';

/** As a part of the font's size; separators are narrower. */
const DIGIT_WIDTH = 0.6;

export interface AmountDisplayProps {
  money?: { amount: string; currencyCode: CurrencyCode } | null;
  /** Puts the shown amount into a sentence for screen readers. */
  getAccessibilityLabel?: (amount: string) => string;
  /** Digits after the separator. */
  precision?: number;
}

export function AmountDisplay({ money, getAccessibilityLabel, precision = 2 }: AmountDisplayProps) {
  const { formatCurrency } = useCurrency();
  const { spacing, textVariants } = useValtrioTheme();
  const room = useDeviceValue(windowSize).width - 2 * spacing['400'];
  const { amount = '0', currencyCode = CurrencyCode.Usd } = money ?? {};
  const text = formatCurrency({
    value: amount,
    currency: currencyCode,
    form: 'short',
    precision,
  });
  // An amount is never broken: it grows with the reader's text size as far as one line allows.
  const width = text.length * DIGIT_WIDTH * textVariants.numberLarge.fontSize;
  return (
    <Text
      variant="numberLarge"
      maxFontSizeMultiplier={Math.max(1, room / width)}
      aria-label={getAccessibilityLabel?.(text)}
    >
      {text}
    </Text>
  );
}
