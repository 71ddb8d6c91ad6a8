import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const welcomeStrings = defineStrings('WelcomeScreen_1fgd2i9', en);
