import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const mainStrings = defineStrings('AccountGate_4k1wzt', en);
