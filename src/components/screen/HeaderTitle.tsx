import { Text } from '@ledgora/design-kit';
import { LARGEST_TITLE_SCALE } from './ScreenHeader';

/** The title in the middle of a `ScreenHeader`. */
export const HeaderTitle = ({ children }: { children?: string }) => (
  <Text
    variant="titleMedium+"
    accessibilityRole="header"
    numberOfLines={1}
    maxFontSizeMultiplier={LARGEST_TITLE_SCALE}
  >
    {children}
  </Text>
);
