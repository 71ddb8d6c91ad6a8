/*
 * Defines the label for closing a sheet, with its English text inline.
 */
import { defineStrings } from '@ledgora/i18n';

export const focusedSheetStrings = defineStrings('FocusedSheet_7c2kxw', {
  FocusedSheet: {
    close: 'Close',
  },
});
