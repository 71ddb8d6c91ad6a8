import { defineStrings } from '@ledgora/i18n';

export const actionsFocusedSheetStrings = defineStrings(
  'useActionsFocusedSheetDefaultTitle_1df9oyg',
  { OverflowMenuFocusedSheet: { title: 'More actions' } },
);
