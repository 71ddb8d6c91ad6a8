import { type NativeMenuHandle, NativeMenuPicker } from '@ledgora/platform/components';
import { type ReactNode, useRef, useState } from 'react';
import { Box, type BoxProps } from '../box';
import {
  flattenSelectableItems,
  getPlainItems,
  type PickerItem,
  type PickerSection,
} from './items';

export interface MenuButtonProps
  extends Pick<BoxProps, 'accessibilityLabel' | 'accessibilityHint' | 'accessibilityValue'> {
  items: readonly PickerItem[];
  /** Used instead of `items` to find the chosen one. */
  sections?: readonly PickerSection[];
  selectedValue?: string;
  onChoose: (item: PickerItem) => void;
  disabled: boolean;
  children: (isMenuOpen: boolean) => ReactNode;
}

const isBrowser = process.env.EXPO_OS === 'web';
/** Buttons have no value in a browser, so there it is a part of their name. */
const nameWithValue = ({ accessibilityLabel, accessibilityValue }: Partial<MenuButtonProps>) =>
  [accessibilityLabel, accessibilityValue?.text].filter(Boolean).join(', ');

/**
 * Makes the element that opens the system's menu one button for screen readers, and opens the menu
 * by keyboard: by itself it only reacts to touches.
 */
export function MenuButton({
  items,
  sections,
  selectedValue,
  onChoose,
  disabled,
  children,
  ...spoken
}: MenuButtonProps) {
  const menu = useRef<NativeMenuHandle>(null);
  const [isMenuOpen, setMenuOpen] = useState(false);
  const choose = (value: string) => {
    const all = flattenSelectableItems(getPlainItems(items, sections));
    const chosen = all.find((item) => item.value === value);
    if (chosen) onChoose(chosen);
  };
  return (
    <Box
      accessible
      accessibilityRole="button"
      accessibilityState={{ disabled }}
      aria-disabled={disabled}
      aria-haspopup="menu"
      aria-expanded={isMenuOpen}
      tabIndex={disabled ? -1 : 0}
      onKeyDown={(event) => {
        if (event.nativeEvent.key !== 'Enter' && event.nativeEvent.key !== ' ') return;
        event.preventDefault();
        menu.current?.launchMenu();
      }}
      {...spoken}
      accessibilityLabel={isBrowser ? nameWithValue(spoken) : spoken.accessibilityLabel}
    >
      <Box aria-hidden importantForAccessibility="no-hide-descendants">
        <NativeMenuPicker
          ref={menu}
          items={items}
          sections={sections}
          selectedItemValue={selectedValue}
          disabled={disabled}
          pickerAccessibilityLabel={spoken.accessibilityLabel}
          onMenuStateChange={({ nativeEvent }) => setMenuOpen(nativeEvent.isMenuOpen)}
          onActionPress={disabled ? undefined : ({ nativeEvent }) => choose(nativeEvent.value)}
        >
          {children(isMenuOpen)}
        </NativeMenuPicker>
      </Box>
    </Box>
  );
}
