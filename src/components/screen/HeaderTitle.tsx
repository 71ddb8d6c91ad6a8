import type { TextProps } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { FittingText } from '#components/fitting-text';
import { HEADER_ROW_HEIGHT, LARGEST_TITLE_SCALE } from './ScreenHeader';

interface HeaderTitleProps
  extends Pick<TextProps, 'variant' | 'color' | 'style' | 'numberOfLines'> {
  children?: string;
}

/** The title in the middle of a `ScreenHeader`. */
export function HeaderTitle({ variant = 'titleMedium+', ...text }: HeaderTitleProps) {
  const { spacing } = useValtrioTheme();
  return (
    <FittingText
      numberOfLines={1}
      {...text}
      variant={variant}
      accessibilityRole="header"
      textAlign="center"
      // Leaves room for a round button, as wide as the row is high, on each side.
      margins={2 * (spacing['400'] + HEADER_ROW_HEIGHT + spacing['100'])}
      largestScale={LARGEST_TITLE_SCALE}
    />
  );
}
