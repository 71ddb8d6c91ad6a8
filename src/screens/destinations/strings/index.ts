import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const destinationsStrings = defineStrings('BusinessEntityPickerScreen_1ugod4h', en);
