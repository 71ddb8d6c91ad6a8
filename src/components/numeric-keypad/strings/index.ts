import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const numericKeypadStrings = defineStrings('NumericKeypad_1yibbez', en);
