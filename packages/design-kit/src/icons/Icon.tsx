import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import { Image, type ImageSourcePropType, View } from 'react-native';
import { Glyph } from './Glyph';
import { type GlyphName, isGlyphName } from './glyphs';

const sizeKeys = {
  extraSmall: 'iconExtraSmall',
  small: 'iconSmall',
  medium: 'iconMedium',
  'android-system': 'androidSystemDefault',
  large: 'icon',
  extraLarge: 'iconLarge',
} as const;

export type IconSize = keyof typeof sizeKeys | number;

/** The key of the theme's dimensions that holds an icon size. */
export const iconSizeToThemeKey = (size: keyof typeof sizeKeys) => sizeKeys[size];

/** The name of a glyph when a value is one, so that one property can take names and drawings. */
export const getIconType = (value: unknown): GlyphName | undefined =>
  isGlyphName(value) ? value : undefined;

export const isIconTypeValid = isGlyphName;

export interface IconProps {
  type?: GlyphName;
  /** The caller's own picture, when there is no `type`. */
  source?: ImageSourcePropType;
  size?: IconSize;
  color?: ColorKey;
  /** Grows with the user's text size. */
  fontScaling?: boolean;
  /** Takes up its space without being visible. */
  noFill?: boolean;
}

/** For a property that takes the name of a glyph or the caller's own picture. */
export type IconOrImage = GlyphName | ImageSourcePropType;

/** The properties of `Icon` that show it. */
export const pictureOf = (icon?: IconOrImage): IconProps => ({
  type: getIconType(icon),
  source: icon as ImageSourcePropType,
});

/** The kit's icon: a glyph or a picture, in a size and colour of the theme. */
export function Icon({
  type,
  source,
  size = 'medium',
  color = 'icon',
  fontScaling = true,
  noFill = false,
}: IconProps) {
  const { colors, dimensions } = useTheme();
  const scale = useDeviceValue(fontScale);
  const base = typeof size === 'number' ? size : dimensions[sizeKeys[size]];
  const side = Math.round(fontScaling ? base * scale : base);
  if (noFill) return <View style={{ width: side, height: side }} />;
  const ink = colors[color];
  if (type) return <Glyph name={type} color={ink} size={side} />;
  return source ? (
    <Image source={source} style={{ width: side, height: side }} tintColor={ink} />
  ) : null;
}

/** A glyph by its measures and colour, for drawings that don't follow the theme. */
export const BaseIcon = (props: {
  type: GlyphName;
  width: number;
  height: number;
  fill?: string;
}) => <Glyph name={props.type} color={props.fill} size={Math.min(props.width, props.height)} />;

interface DrawingProps {
  width: number;
  height: number;
  color?: string;
}
const drawing = (name: GlyphName) => (props: DrawingProps) => (
  <Glyph name={name} color={props.color} size={Math.min(props.width, props.height)} />
);
export const CompletedStatusCircle = drawing('check-circle-filled');
export const GridSmall = drawing('grid');
export const HalfProgressStatusCircle = drawing('half-circle');
export const ListSmall = drawing('list');
export const NoProgressStatusCircle = drawing('circle');
export const Profile = drawing('person');
