import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const networkErrorStrings = defineStrings('NetworkError_144fyuy', en);
