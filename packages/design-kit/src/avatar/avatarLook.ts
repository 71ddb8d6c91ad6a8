import { useTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';

export type AvatarType = 'customer' | 'store' | 'account';
export type AvatarShape = 'circle' | 'square';

const sizeKeys = {
  extraSmall: 'avatarExtraSmall',
  small: 'avatarSmall',
  medium: 'avatarMedium',
  large: 'avatarLarge',
} as const;
export type AvatarSize = keyof typeof sizeKeys;

const styleClasses = ['one', 'two', 'three', 'four', 'five', 'six', 'seven'] as const;
export type AvatarStyleClass = (typeof styleClasses)[number];

export function useSizeInPixelsFromAvatarSize(size: AvatarSize, fontScaling: boolean): number {
  const { dimensions } = useTheme();
  const scale = useDeviceValue(fontScale);
  return dimensions[sizeKeys[size]] * (fontScaling ? scale : 1);
}

export function useBorderRadiusInPixelsFromAvatarShapeAndSize({
  shape,
  size,
  fontScaling,
}: {
  shape?: AvatarShape;
  size: AvatarSize;
  fontScaling: boolean;
}): number | undefined {
  const { borderRadii } = useTheme();
  const scale = useDeviceValue(fontScale);
  if (!shape) return undefined;
  const square = size === 'large' ? borderRadii.large : borderRadii.medium;
  return (shape === 'circle' ? borderRadii.full : square) * (fontScaling ? scale : 1);
}

/** The same name has the same colour everywhere. */
export function getStyleClassFromName(name = ''): AvatarStyleClass {
  const mixed = [...name].reduce((sum, character) => sum ^ character.charCodeAt(0), 0);
  return styleClasses[name ? mixed % styleClasses.length : 0] ?? 'one';
}
