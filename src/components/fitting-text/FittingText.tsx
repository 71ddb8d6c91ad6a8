import { Text, type TextProps } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { widthOf } from './widthOf';

export interface FittingTextProps extends Omit<TextProps, 'children' | 'variant'> {
  variant: NonNullable<TextProps['variant']>;
  children?: string;
  /** What the screen's width has besides it, on both sides together. */
  margins: number;
  largestScale?: number;
}

/** Grows with the reader's text size, but only as far as one line has room for its end. */
export function FittingText({
  variant,
  children = '',
  margins,
  largestScale = Number.POSITIVE_INFINITY,
  ...text
}: FittingTextProps) {
  const { fontSize } = useValtrioTheme().textVariants[variant] as { fontSize: number };
  const room = useDeviceValue(windowSize).width - margins;
  const fitting = Math.max(1, room / (widthOf(children) * fontSize));
  return (
    <Text {...text} variant={variant} maxFontSizeMultiplier={Math.min(largestScale, fitting)}>
      {children}
    </Text>
  );
}
