import { type ColorKey, gradient, theme as kitTheme, useTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Box } from '../box';
import { FastImageBox } from '../image/FastImageBox';
import { Touchable, type TouchableProps } from '../touchable';
import {
  useBorderRadiusInPixelsFromAvatarShapeAndSize,
  useSizeInPixelsFromAvatarSize,
} from './avatarLook';
import { avatarStrings } from './strings';
import { TextOrIconAvatar, type TextOrIconAvatarProps } from './TextOrIconAvatar';

export interface AvatarProps
  extends Omit<TextOrIconAvatarProps, 'size' | 'fontScaling' | 'onLoad'>,
    Pick<
      TouchableProps,
      'accessibilityLabel' | 'hitSlop' | 'onPress' | 'onPressIn' | 'onPressOut' | 'testID'
    > {
  size?: TextOrIconAvatarProps['size'];
  fontScaling?: boolean;
  /** Replaces the initials once it has loaded. */
  imageURI?: string;
  imageBorderColor?: ColorKey;
  imageBackgroundColor?: ColorKey;
  shadow?: boolean;
}

/** How far the shadow extends below the avatar. */
const SHADOW = 3;

/** The kit's avatar: a picture from the web or initials, for a customer, a store or an account. */
export function Avatar({
  size = 'medium',
  type,
  shape = type && (type === 'store' ? 'square' : 'circle'),
  name,
  imageURI,
  imageBorderColor,
  imageBackgroundColor,
  shadow = false,
  fontScaling = true,
  accessibilityLabel,
  hitSlop = 0,
  onPress,
  onPressIn,
  onPressOut,
  testID,
  ...text
}: AvatarProps) {
  const { colors, dimensions } = useTheme();
  const [i18n] = useI18n(avatarStrings);
  const side = useSizeInPixelsFromAvatarSize(size, fontScaling);
  const borderRadius = useBorderRadiusInPixelsFromAvatarShapeAndSize({ shape, size, fontScaling });
  const [drawnInitials, setDrawnInitials] = useState<string>();
  const [loadedURI, setLoadedURI] = useState<string>();
  const hasInitials = !!text.initials && drawnInitials === text.initials;
  const hasImage = !!imageURI && loadedURI === imageURI;

  const kindLabel =
    type &&
    (name
      ? i18n.translate(`Avatar.${type}LabelWithName`, { name })
      : i18n.translate(`Avatar.${type}Label`));
  const label = accessibilityLabel || kindLabel;

  const placeholder = (
    <TextOrIconAvatar
      {...text}
      size={size}
      shape={shape}
      type={type}
      name={name}
      fontScaling={fontScaling}
      onLoad={() => setDrawnInitials(text.initials)}
    />
  );
  const picture = (
    <>
      {shadow && (hasInitials || hasImage) && (
        <Box
          position="absolute"
          left={0.5}
          width={side - 1}
          height={side + SHADOW}
          borderRadius={borderRadius}
          style={gradient(
            `linear-gradient(180deg, ${colors['mobile-shadow-from-dim-light']}, ${colors['mobile-shadow-from-dim-light']}, rgba(0, 0, 0, 0))`,
          )}
        />
      )}
      {hasImage && imageBackgroundColor && (
        <Box
          position="absolute"
          width={side}
          height={side}
          borderRadius={borderRadius}
          backgroundColor={imageBackgroundColor}
        />
      )}
      <Box position="absolute">
        {imageURI ? (
          <ImageAvatar
            // A new element for each address, so that the image loads from the start.
            key={imageURI}
            imageURI={imageURI}
            hasLoaded={hasImage}
            onLoad={() => setLoadedURI(imageURI)}
            placeholder={placeholder}
            side={side}
            borderRadius={borderRadius}
            borderColor={imageBorderColor}
          />
        ) : (
          placeholder
        )}
      </Box>
    </>
  );
  const box = { width: side, height: side + (shadow ? SHADOW : 0) };

  if (!onPress)
    return (
      <Box accessible accessibilityRole="image" accessibilityLabel={label} testID={testID} {...box}>
        {picture}
      </Box>
    );
  const minHitSlop = (dimensions.minimalHitArea - side) / 2;
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={typeof hitSlop === 'number' ? Math.max(hitSlop, minHitSlop) : hitSlop}
      onPress={onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      testID={testID}
      style={{ alignSelf: 'flex-start' }}
    >
      {({ pressed }) => (
        <Box {...box} opacity={pressed ? 0.4 : 1}>
          {picture}
        </Box>
      )}
    </Touchable>
  );
}

/** An image that replaces its placeholder once it has loaded. */
function ImageAvatar({
  imageURI,
  hasLoaded,
  onLoad,
  placeholder,
  side,
  borderRadius,
  borderColor,
}: {
  imageURI: string;
  hasLoaded: boolean;
  onLoad(): void;
  placeholder: ReactNode;
  side: number;
  borderRadius?: number;
  borderColor?: ColorKey;
}) {
  const { colors } = kitTheme;
  const frame = hasLoaded && borderColor && (colors as Record<string, string>)[borderColor];
  return (
    <Box width={side} height={side} borderRadius={borderRadius} overflow="hidden">
      <Box style={StyleSheet.absoluteFill} opacity={hasLoaded ? 0 : 1}>
        {placeholder}
      </Box>
      <Box style={StyleSheet.absoluteFill} opacity={hasLoaded ? 1 : 0}>
        <FastImageBox source={{ uri: imageURI }} width={side} height={side} onLoad={onLoad} />
      </Box>
      {frame && (
        <Box
          borderRadius={borderRadius}
          style={[
            StyleSheet.absoluteFill,
            { borderWidth: kitTheme.borderWidth.hairline, borderColor: frame },
          ]}
        />
      )}
    </Box>
  );
}
