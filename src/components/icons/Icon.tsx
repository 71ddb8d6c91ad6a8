import { Glyph, type GlyphName } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';

const sizeKeys = {
  extraSmall: 'iconExtraSmall',
  small: 'iconSmall',
  medium: 'iconMedium',
  regular: 'icon',
  large: 'iconLarge',
  'android-system': 'androidSystemDefault',
} as const;

export type IconSize = keyof typeof sizeKeys | number;

export interface IconProps {
  type: GlyphName;
  size?: IconSize;
  color?: ColorKey;
  /** Grows with the system's text size. */
  fontScaling?: boolean;
}

/** A glyph in a size and colour of the app's theme. The kit's `Icon` can also be a picture. */
export function Icon({ type, size = 'medium', color = 'icon', fontScaling = true }: IconProps) {
  const { colors, dimensions } = useValtrioTheme();
  const scale = useDeviceValue(fontScale);
  const base = typeof size === 'number' ? size : dimensions[sizeKeys[size]];
  return (
    <ValtrioIconLeaf
      name={type}
      color={colors[color]}
      size={Math.round(fontScaling ? base * scale : base)}
    />
  );
}

/** A glyph in a colour that is no key of the theme. */
export const ValtrioIconLeaf = Glyph;
