import { useTheme } from '@ledgora/design-tokens';
import { Box } from '../box';
import { BaseButton } from '../button';
import { type IconOrImage, pictureOf } from '../icons';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import type { TouchableProps } from '../touchable';
import { IconButton } from './IconButton';
import type { Menu } from './PullDownMenu';

export interface ActionProps
  extends Pick<
    TouchableProps,
    'onPress' | 'accessibilityLabel' | 'accessibilityHint' | 'disabled' | 'testID'
  > {
  icon?: IconOrImage;
  /** Shown instead of the icon. */
  label?: string;
  menu?: Menu;
  type?: 'subdued' | 'small';
}

/** An action beside a heading, with the height of the heading's line. */
export function Action({ icon, label, menu, type, testID, ...button }: ActionProps) {
  const { textVariants } = useTheme();
  const { fontScale, isAccessibleFontScale } = useTextScaleSettings();
  if (!label && !icon) return null;

  const variant = type === 'subdued' ? 'heading-xs' : 'heading-sm';
  const height = (textVariants[variant] as { lineHeight: number }).lineHeight * fontScale;
  return (
    <Box
      testID={testID}
      flexDirection="row"
      alignItems="center"
      {...(isAccessibleFontScale
        ? { paddingLeft: '0', minHeight: height }
        : { paddingLeft: '200', height })}
    >
      {label ? (
        <BaseButton emphasis="low" variant={variant} {...button}>
          {label}
        </BaseButton>
      ) : (
        <IconButton size="medium" {...pictureOf(icon)} menu={menu} {...button} />
      )}
    </Box>
  );
}
