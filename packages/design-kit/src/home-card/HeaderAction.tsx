import type { ImageSourcePropType } from 'react-native';
import { BaseButton } from '../button';
import { IconButton, type IconButtonProps, type Menu } from '../icon-button';

interface TextAction {
  label: string;
  onPress: () => void;
}
interface IconAction {
  icon: Omit<IconButtonProps, 'onPress' | 'menu' | 'accessibilityLabel'> &
    ({ type: IconButtonProps['type'] } | { source: ImageSourcePropType });
  accessibilityLabel: string;
  onPress?: () => void;
  /** A press opens this menu instead of calling `onPress`. */
  menu?: Menu;
}
export type CardAction = TextAction | IconAction;

/** The action beside a title, as a text or an icon. */
export function HeaderAction({ action }: { action: CardAction }) {
  if (!('icon' in action))
    return (
      <BaseButton emphasis="low" onPress={action.onPress}>
        {action.label}
      </BaseButton>
    );
  const { icon, accessibilityLabel, menu, onPress } = action;
  return (
    <IconButton
      {...icon}
      accessibilityLabel={accessibilityLabel}
      menu={menu}
      onPress={menu ? undefined : onPress}
    />
  );
}
