export {
  ActionsFocusedSheet,
  type ActionsFocusedSheetProps,
  useActionsFocusedSheetDefaultTitle,
} from './ActionsFocusedSheet';
export {
  ActionsFocusedSheetContent,
  type ActionsFocusedSheetContentProps,
  type ActionsFocusedSheetItem,
  // The menu behind a "⋯" button is a sheet of actions.
  type ActionsFocusedSheetItem as OverflowMenuItem,
  type ActionsFocusedSheetSection,
  type ActionsFocusedSheetSection as OverflowMenuSection,
} from './ActionsFocusedSheetContent';
