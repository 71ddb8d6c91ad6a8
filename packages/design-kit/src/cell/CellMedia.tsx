/*
 * Draws the icon or picture of a row together with the gap after it. An icon wins over an image,
 * and with neither nothing is drawn, not even the gap.
 */
import { useTheme } from '@ledgora/design-tokens';
import { Box } from '../box';
import { Icon, type IconProps } from '../icons';
import { FastImageBox, type FastImageBoxProps } from '../image/FastImageBox';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';

export interface CellImage extends Omit<FastImageBoxProps, 'width' | 'height'> {
  size?: 'small' | 'regular';
  /** Grows with the user's text size, unless it is false. */
  fontScaling?: boolean;
}

export interface CellMediaProps {
  icon?: IconProps;
  /** Used when there is no icon. */
  image?: CellImage;
}

export function CellMedia({ icon, image }: CellMediaProps) {
  // `size` follows the spread, so it overrules a size in the icon's own props.
  if (icon)
    return (
      <Box marginRight="300">
        <Icon {...icon} size="medium" />
      </Box>
    );
  return image ? <Picture {...image} /> : null;
}

function Picture({ size = 'regular', fontScaling = true, ...image }: CellImage) {
  const { dimensions } = useTheme();
  const { fontScale } = useTextScaleSettings();
  const isSmall = size === 'small';
  // Both sides use this value, so the picture is square; at a font scale of 1.5 it is half as
  // large again.
  const side = (isSmall ? dimensions.iconMedium : dimensions.icon) * (fontScaling ? fontScale : 1);
  return (
    <Box marginRight={isSmall ? '300' : '400'}>
      <FastImageBox {...image} width={side} height={side} />
    </Box>
  );
}
