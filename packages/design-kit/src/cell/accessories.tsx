/*
 * Draws a chevron with an optional word before it. The exported `NavigationChevron` is only the
 * word; the member of `CellAccessory` with the same name adds the icon.
 */
import type { ColorKey } from '@ledgora/design-tokens';
import { Box } from '../box';
import { Icon } from '../icons';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { Text } from '../text';

export interface NavigationChevronProps {
  label?: string;
  labelColor?: ColorKey;
}

/** The word beside a chevron. */
export function NavigationChevron({
  label,
  labelColor = 'text-secondary',
}: NavigationChevronProps) {
  const { isAccessibleFontScale } = useTextScaleSettings();
  // Comes after the hook, which has to run on each render. The icon still appears without a label.
  if (!label) return null;
  // With strongly enlarged text the line limit is lifted, so the label wraps instead of being cut.
  return (
    <Box flexDirection="row" alignItems="center" flexShrink={1} minWidth={0}>
      <Text
        variant="body-sm"
        color={labelColor}
        ellipsizeMode="tail"
        numberOfLines={isAccessibleFontScale ? undefined : 1}
      >
        {label}
      </Text>
    </Box>
  );
}

export const CellAccessory = {
  /** Marks cells that lead somewhere. */
  NavigationChevron: (props: NavigationChevronProps) => (
    <Box flexDirection="row" alignItems="center" gap="100">
      <NavigationChevron {...props} />
      <Icon type="chevron-right" color="icon-secondary" />
    </Box>
  ),
};
