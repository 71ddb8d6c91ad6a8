export {
  ActionsFocusedSheet,
  type ActionsFocusedSheetProps,
  useActionsFocusedSheetDefaultTitle,
} from './ActionsFocusedSheet';
export {
  ActionsFocusedSheetContent,
  type ActionsFocusedSheetContentProps,
  type ActionsFocusedSheetItem,
  type ActionsFocusedSheetSection,
} from './ActionsFocusedSheetContent';
