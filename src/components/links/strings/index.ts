import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const linkStrings = defineStrings('useLinking_n72ve6', en);
