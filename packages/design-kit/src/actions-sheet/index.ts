export {
  ActionsFocusedSheet,
  type ActionsFocusedSheetProps,
  useActionsFocusedSheetDefaultTitle,
} from './ActionsFocusedSheet';
export {
  ActionsFocusedSheetContent,
  type ActionsFocusedSheetContentProps,
  type ActionsFocusedSheetItem,
  // What opens behind three dots is a sheet of actions.
  type ActionsFocusedSheetItem as OverflowMenuItem,
  type ActionsFocusedSheetSection,
  type ActionsFocusedSheetSection as OverflowMenuSection,
} from './ActionsFocusedSheetContent';
