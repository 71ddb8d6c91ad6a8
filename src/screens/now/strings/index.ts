import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const nowStrings = defineStrings('AccountBalance_14gta4u', en);
