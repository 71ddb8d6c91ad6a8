import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const legalStrings = defineStrings('LegalTranslations_63ohig', en);
