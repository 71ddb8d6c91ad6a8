import { type MenuAction, type MenuComponentRef, MenuView } from '@react-native-menu/menu';
import { useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { useOwnWindow } from '../app-state/ownWindows';
import { useDebouncedPressesAround } from '../debounce/debouncePresses';
import type { NativeMenuItem, NativeMenuPickerProps } from './NativeMenuPicker';

export function NativeMenuPicker({
  ref,
  items,
  sections = [],
  selectedItemValue,
  onActionPress,
  onMenuStateChange,
  disabled = false,
  pickerAccessibilityLabel,
  style,
  children,
}: NativeMenuPickerProps) {
  const menu = useRef<MenuComponentRef>(null);
  useImperativeHandle(ref, () => ({ launchMenu: () => menu.current?.show() }), []);
  const [isOpen, setOpen] = useState(false);
  useDebouncedPressesAround(isOpen);
  useOwnWindow(isOpen);
  if (disabled) return <View style={style}>{children}</View>;

  const actionOf = ({ value, label, submenu }: NativeMenuItem): MenuAction => ({
    id: value,
    title: label,
    state: value === selectedItemValue ? 'on' : 'off',
    subactions: submenu?.map(actionOf),
  });
  const report = (isMenuOpen: boolean) => {
    setOpen(isMenuOpen);
    onMenuStateChange?.({ nativeEvent: { isMenuOpen } });
  };
  return (
    <View accessibilityLabel={pickerAccessibilityLabel} style={style}>
      <MenuView
        ref={menu}
        actions={[
          ...items.map(actionOf),
          ...sections.map(({ title, items }) => ({
            title,
            displayInline: true,
            subactions: items.map(actionOf),
          })),
        ]}
        onPressAction={({ nativeEvent }) =>
          onActionPress?.({ nativeEvent: { value: nativeEvent.event } })
        }
        onOpenMenu={() => report(true)}
        onCloseMenu={() => report(false)}
      >
        {children}
      </MenuView>
    </View>
  );
}
