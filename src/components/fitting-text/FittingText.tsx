import { Text, type TextProps } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { widthOf } from './widthOf';

export interface FittingTextProps extends Omit<TextProps, 'children' | 'variant'> {
  variant: NonNullable<TextProps['variant']>;
  children?: string;
  /** The part of the screen's width that isn't available, on both sides together. */
  margins: number;
  largestScale?: number;
}

/** Grows with the system's text size, but only as far as the text fits into one line. */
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
