import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const navigatorStrings = defineStrings('ValtrioNavigator_p8x2ra', en);
