import { useTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import type { ImageSourcePropType } from 'react-native';
import { Box } from '../box';
import { type GlyphName, Icon } from '../icons';
import { Touchable } from '../touchable';

export interface FieldIcon {
  type?: GlyphName;
  source?: ImageSourcePropType;
  /** Makes the icon a button. */
  action?: { onPress: () => void; accessibilityLabel?: string; accessibilityHint?: string };
}

/** How far the touch area extends into the field's padding. */
const REACH = 12;

/** The icon at the end of a field. */
export function TextFieldIcon({ icon, editable }: { icon: FieldIcon; editable: boolean }) {
  const { dimensions } = useTheme();
  const scale = useDeviceValue(fontScale);
  const { type, source, action } = icon;
  if (!type && !source) return null;
  const draw = (pressed: boolean) => (
    <Icon
      type={type}
      source={source}
      size="medium"
      color={pressed ? 'icon-secondary' : editable ? 'icon' : 'icon-disabled'}
    />
  );
  // The icon itself never extends into the padding, even with the largest text size.
  const side = Math.max(dimensions.minimalHitArea, dimensions.iconMedium * scale + 2 * REACH);
  const place = {
    minWidth: side,
    minHeight: side,
    alignItems: 'center',
    justifyContent: 'center',
    margin: -REACH,
    marginLeft: -4,
  } as const;
  if (!action)
    return (
      <Box pointerEvents="none" style={place}>
        {draw(false)}
      </Box>
    );
  return (
    <Touchable
      accessibilityLabel={action.accessibilityLabel}
      accessibilityHint={action.accessibilityHint}
      onPress={action.onPress}
      style={place}
    >
      {({ pressed }) => draw(pressed)}
    </Touchable>
  );
}
