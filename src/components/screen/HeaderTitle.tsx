import { Text } from '@ledgora/design-kit';

interface HeaderTitleProps {
  /** The title grows with the phone's texts up to here. */
  maxFontSizeMultiplier?: number;
  children?: string;
}

/** The title in the middle of a `ScreenHeader`. */
export const HeaderTitle = ({ maxFontSizeMultiplier, children }: HeaderTitleProps) => (
  <Text
    variant="titleMedium+"
    accessibilityRole="header"
    numberOfLines={1}
    maxFontSizeMultiplier={maxFontSizeMultiplier}
  >
    {children}
  </Text>
);
