import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const pinDisplayStrings = defineStrings('PinDisplay_1gxszgr', en);
