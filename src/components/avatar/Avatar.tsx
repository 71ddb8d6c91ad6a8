import { Box, type GlyphName, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';
import { Icon } from '#components/icons';
import { formatInitials } from './formatInitials';

const sizes = {
  micro: {
    side: 'avatarExtraSmall',
    radius: 'rounded-xxsm',
    text: 'bodyMicro+',
    icon: 'iconMicro',
  },
  small: { side: 'avatarSmall', radius: 'rounded-xsm', text: 'bodyMini+', icon: 'iconMedium' },
  medium: { side: 'avatarMedium', radius: 'rounded-xsm', text: 'bodyMini+', icon: 'iconMedium' },
  large: { side: 'avatarLarge', radius: 'rounded-sm', text: 'titleMedium', icon: 'icon' },
} as const;

const variants = {
  default: ['surface-sunken', 'content-primary'],
  highlight: ['surface-highlight', 'content-inverse-primary'],
  highlightSubtle: ['surface-highlight-subtle', 'text-highlight'],
  warning: ['surface-warning-subtle', 'content-warning'],
  critical: ['surface-critical-subtle', 'content-critical'],
} as const;

const entityIcons = { person: 'profile-outlined', store: 'store' } as const;

export interface AvatarProps {
  size: keyof typeof sizes;
  shape: 'rounded' | 'rectangle';
  variant?: keyof typeof variants;
  /** Shown by its initials, or, when it is blank, by the icon of its `entityType`. */
  name?: string;
  entityType?: keyof typeof entityIcons;
  icon?: GlyphName;
  image?: ImageSourcePropType;
  /** Shows an empty place for a choice that hasn't been made. */
  placeholder?: boolean;
  testID?: string;
  accessibilityLabel?: string;
}

/**
 * A small picture, icon or initials for a person, a store or an account. The kit's `Avatar` loads
 * pictures from the web.
 */
export function Avatar({
  size,
  shape,
  variant = 'default',
  name,
  entityType = 'store',
  icon,
  image,
  placeholder = false,
  testID,
  accessibilityLabel,
}: AvatarProps) {
  const { dimensions, effectStyles, borderRadii } = useValtrioTheme();
  const { side, radius, text, icon: iconSize } = sizes[size];
  const [ground, ink] = variants[variant];
  const borderRadius = shape === 'rounded' ? 'rounded-full' : radius;
  const box = {
    testID,
    'aria-label': accessibilityLabel,
    width: dimensions[side],
    height: dimensions[side],
    borderRadius,
  } as const;
  if (placeholder)
    return <Box {...box} borderWidth={2} borderStyle="dotted" borderColor="border" />;

  const effect = image ? 'borders-subtle' : variant === 'highlight' ? 'effects-highlight' : null;
  const glyph = { size: dimensions[iconSize], color: ink, fontScaling: false } as const;
  return (
    <Box
      {...box}
      alignItems="center"
      justifyContent="center"
      backgroundColor={ground}
      style={effect && effectStyles[effect]}
    >
      {!!name?.trim() && (
        <Text variant={text} color={ink} numberOfLines={1} allowFontScaling={false}>
          {formatInitials(name)}
        </Text>
      )}
      {name?.trim() === '' && (
        <Box testID="avatar-fallback-icon">
          <Icon type={entityIcons[entityType]} {...glyph} />
        </Box>
      )}
      {icon && <Icon type={icon} {...glyph} />}
      {image && (
        <Image
          source={image}
          resizeMode="cover"
          style={[
            StyleSheet.absoluteFill,
            { width: '100%', height: '100%', borderRadius: borderRadii[borderRadius] },
          ]}
        />
      )}
    </Box>
  );
}
