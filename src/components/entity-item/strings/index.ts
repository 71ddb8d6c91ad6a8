import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const entityItemStrings = defineStrings('EntityItem_kb6vaj', en);
