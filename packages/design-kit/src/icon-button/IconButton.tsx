import { useTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import { iconSizeToThemeKey } from '../icons';
import { IconButtonContent, type IconButtonContentProps } from './IconButtonContent';
import { ButtonBadge, DotIndicator } from './indicators';
import { type Menu, PullDownMenu } from './PullDownMenu';

export interface IconButtonProps extends IconButtonContentProps {
  /** A press opens this menu instead of calling `onPress`, unless the menu is empty. */
  menu?: Menu;
}

/** The elements that an icon button can carry; wrappers offer them too. */
export const StaticProps = { Badge: ButtonBadge, DotIndicator };

function PlainIconButton({ menu, onPress, ...content }: IconButtonProps) {
  const { dimensions } = useTheme();
  const scale = useDeviceValue(fontScale);
  const { size = 'medium' } = content;
  const side = typeof size === 'number' ? size : dimensions[iconSizeToThemeKey(size)];
  const hitSlop = Math.max(dimensions.minimalHitArea - side * scale, 0) / 2;

  if (!menu || menu.items.length === 0)
    return <IconButtonContent hitSlop={hitSlop} {...content} onPress={onPress} />;
  return (
    <PullDownMenu {...menu} label={content.accessibilityLabel} hitSlop={hitSlop}>
      {({ openMenu }) => <IconButtonContent hitSlop={hitSlop} {...content} onPress={openMenu} />}
    </PullDownMenu>
  );
}

/** The kit's icon button: only an icon, and a label for screen readers. */
export const IconButton = Object.assign(PlainIconButton, StaticProps);
