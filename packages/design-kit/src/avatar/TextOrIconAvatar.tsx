import { type TextVariantKey, useTheme } from '@ledgora/design-tokens';
import { useEffect, useState } from 'react';
import { Box } from '../box';
import { useIdlingResourceCallback } from '../harness/idling';
import { BaseIcon, Profile } from '../icons';
import { Text } from '../text';
import {
  type AvatarShape,
  type AvatarSize,
  type AvatarStyleClass,
  type AvatarType,
  getStyleClassFromName,
  useBorderRadiusInPixelsFromAvatarShapeAndSize,
  useSizeInPixelsFromAvatarSize,
} from './avatarLook';

/** For initials of up to two characters, and for longer ones. */
const variants: Record<AvatarSize, readonly [TextVariantKey, TextVariantKey]> = {
  extraSmall: ['heading-xs', 'heading-xs'],
  small: ['heading-xs', 'heading-xs'],
  medium: ['heading-md', 'heading-sm'],
  large: ['heading-xl', 'heading-lg'],
};

export interface TextOrIconAvatarProps {
  size: AvatarSize;
  shape?: AvatarShape;
  type?: AvatarType;
  name?: string;
  initials?: string;
  styleClass?: AvatarStyleClass;
  fontScaling: boolean;
  /** Called once the initials are there. */
  onLoad?: () => void;
}

/** Initials on the colour of the name, or an icon of the type where they don't fit. */
export function TextOrIconAvatar({
  size,
  shape,
  type,
  name,
  initials = '',
  styleClass = getStyleClassFromName(name),
  fontScaling,
  onLoad,
}: TextOrIconAvatarProps) {
  const { colors, spacing } = useTheme();
  const side = useSizeInPixelsFromAvatarSize(size, fontScaling);
  const borderRadius = useBorderRadiusInPixelsFromAvatarShapeAndSize({ shape, size, fontScaling });
  const settled = useIdlingResourceCallback();
  const text = initials.trim();
  const [measured, setMeasured] = useState<{ text: string; fits: boolean }>();
  // New initials are measured again.
  const isMeasured = measured?.text === text;
  const showsText = !!text && !(isMeasured && !measured.fits);
  useEffect(() => {
    if (!showsText) settled();
  }, [showsText, settled]);

  const ink = `avatar-${styleClass}-text-on-bg-fill` as const;
  return (
    <Box
      width={side}
      height={side}
      alignItems="center"
      justifyContent="center"
      backgroundColor={`avatar-${styleClass}-bg-fill`}
      borderRadius={borderRadius}
      opacity={text && !isMeasured ? 0 : 1}
    >
      {showsText ? (
        <Text
          // A new element for new initials: if they were as wide as the old ones, `onLayout`
          // wouldn't be called and they would stay hidden.
          key={text}
          variant={variants[size][text.length > 2 ? 1 : 0]}
          color={ink}
          numberOfLines={1}
          ellipsizeMode="clip"
          allowFontScaling={fontScaling}
          onLayout={({ nativeEvent }) => {
            setMeasured({ text, fits: nativeEvent.layout.width + spacing['100'] <= side });
            onLoad?.();
            settled();
          }}
        >
          {text}
        </Text>
      ) : (
        <AvatarIcon avatarPixelSize={side} type={type} color={colors[ink]} />
      )}
    </Box>
  );
}

function AvatarIcon({
  avatarPixelSize,
  type,
  color,
}: {
  avatarPixelSize: number;
  type?: AvatarType;
  color: string;
}) {
  if (!type) return null;
  if (type !== 'store') {
    const side = avatarPixelSize * 0.75;
    return <Profile width={side} height={side} color={color} />;
  }
  const side = avatarPixelSize / 2;
  return <BaseIcon type="store" width={side} height={side} fill={color} />;
}
