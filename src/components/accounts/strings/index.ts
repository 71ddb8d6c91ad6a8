import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const accountStrings = defineStrings('useBankAccountDisplayName_wuj9xy', en);
