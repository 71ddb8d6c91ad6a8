import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface NativeMenuItem {
  value: string;
  label: string;
  /** Opens a submenu; the item itself can't be chosen then. */
  submenu?: readonly NativeMenuItem[];
}

export interface NativeMenuSection {
  title: string;
  items: readonly NativeMenuItem[];
}

export interface NativeMenuHandle {
  /** Opens the menu without a press on `children`. */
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
  /**
   * The element that opens the menu. It only reacts to touches, so the caller has to handle keys.
   */
  children: ReactNode;
}

/** The system's own pop-up menu. */
export declare function NativeMenuPicker(props: NativeMenuPickerProps): ReactNode;
