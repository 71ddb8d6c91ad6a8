/*
 * Defines the strings of the sheet with texts from en.json.
 */
import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const focusedSheetStrings = defineStrings('FocusedSheet_7c2kxw', en);
