import { Text } from '@ledgora/design-kit';

/** Large amounts shrink, so that they stay on one line. */
export function amountFont(value: string) {
  const digits = value.match(/\p{Nd}/gu)?.length ?? 0;
  const fontSize = Math.max(40, 64 - 4 * Math.max(0, digits - 5));
  return { fontSize, lineHeight: fontSize, letterSpacing: fontSize >= 56 ? -2 : -1.2 };
}

export interface AmountInputDisplayProps {
  /** As it is to be shown, with its currency. */
  value: string;
  accessibilityLabel: string;
  accessibilityValue?: string;
  testID: string;
}

export const AmountInputDisplay = ({
  value,
  accessibilityLabel,
  accessibilityValue = value,
  testID,
}: AmountInputDisplayProps) => (
  <Text
    testID={testID}
    variant="numberXLarge"
    {...amountFont(value)}
    textAlign="center"
    includeFontPadding={false}
    allowFontScaling={false}
    numberOfLines={1}
    accessible
    accessibilityRole="text"
    accessibilityLabel={accessibilityLabel}
    accessibilityValue={{ text: accessibilityValue }}
    accessibilityLiveRegion="polite"
  >
    {value}
  </Text>
);
