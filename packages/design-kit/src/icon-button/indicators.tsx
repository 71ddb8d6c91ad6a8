import type { ColorKey } from '@ledgora/design-tokens';
import { Box } from '../box';
import { Text } from '../text';

export const BADGE_HEIGHT = 18;
export const DOT_SIZE = 6;

/** The width of a badge with a number of up to two digits, or "99+". */
export function calculateBadgeSize(value?: number): number {
  if (value === undefined || value < 10) return 18;
  return value < 100 ? 24 : 32;
}

export interface ButtonBadgeProps {
  value?: number;
  backgroundColor?: ColorKey;
  textColor?: ColorKey;
  /** Makes the button wide enough for the badge. */
  extendsIntrinsicSize?: boolean;
}

/** The number of new items behind a button. */
export function ButtonBadge({
  value = 0,
  backgroundColor = 'bg-fill-critical',
  textColor = 'text-critical-on-bg-fill',
}: ButtonBadgeProps) {
  if (!(value > 0)) return null;
  const text = value > 99 ? '99+' : String(value);
  return (
    <Box
      accessible
      accessibilityRole="text"
      accessibilityLabel={text}
      width={calculateBadgeSize(value)}
      borderRadius="full"
      backgroundColor={backgroundColor}
      alignItems="center"
      justifyContent="center"
      paddingHorizontal="100"
      style={{ paddingTop: 4, paddingBottom: 2 }}
    >
      <Text
        variant="body-xs"
        color={textColor}
        textAlign="center"
        numberOfLines={1}
        allowFontScaling={false}
        style={{ lineHeight: 12, fontVariant: ['tabular-nums'] }}
      >
        {text}
      </Text>
    </Box>
  );
}

export interface DotIndicatorProps {
  color?: ColorKey;
  accessibilityLabel?: string;
  size?: number;
  extendsIntrinsicSize?: boolean;
}

export const DotIndicator = ({
  color = 'bg-fill-critical',
  accessibilityLabel,
  size = DOT_SIZE,
}: DotIndicatorProps) => (
  <Box
    accessibilityLabel={accessibilityLabel}
    width={size}
    height={size}
    borderRadius="full"
    backgroundColor={color}
  />
);
