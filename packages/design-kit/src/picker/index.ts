export { ContextMenuPickerCell, type ContextMenuPickerCellProps } from './ContextMenuPickerCell';
export {
  DateBasePicker,
  type DateBasePickerProps,
  DatePicker,
  type DatePickerProps,
} from './DatePicker';
export { DropdownPicker, type DropdownPickerProps } from './DropdownPicker';
export { AurelinScreens, DropdownPickerModalScreen } from './DropdownPickerModalScreen';
export type { PickerItem, PickerSection } from './items';
export { PickerBox, type PickerBoxProps, PickerSubsection } from './PickerBox';
export {
  MobileSelectMinorIcon,
  PickerSelectIcon,
  type PickerSelectIconProps,
} from './PickerSelectIcon';
export { SearchValue } from './search';
export { TextFieldPicker, type TextFieldPickerProps } from './TextFieldPicker';
export { type DropdownPickerModalParams, useDropdownPickerModal } from './useDropdownPickerModal';
