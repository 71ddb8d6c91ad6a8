import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface NativeMenuItem {
  value: string;
  label: string;
  /** Opens from this item, which then has no value of its own to choose. */
  submenu?: readonly NativeMenuItem[];
}

export interface NativeMenuSection {
  title: string;
  items: readonly NativeMenuItem[];
}

export interface NativeMenuHandle {
  /** Opens the menu without a press on what it hangs from. */
  launchMenu(): void;
}

export interface NativeMenuPickerProps {
  ref?: Ref<NativeMenuHandle>;
  items: readonly NativeMenuItem[];
  sections?: readonly NativeMenuSection[];
  selectedItemValue?: string;
  onActionPress?: (event: { nativeEvent: { value: string } }) => void;
  onMenuStateChange?: (event: { nativeEvent: { isMenuOpen: boolean } }) => void;
  disabled?: boolean;
  pickerAccessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  /** What the menu hangs from. A press on it opens the menu; keys don't, so the caller cares for them. */
  children: ReactNode;
}

/** The system's own pop-up menu. */
export declare function NativeMenuPicker(props: NativeMenuPickerProps): ReactNode;
