import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const providerStrings = defineStrings('AppProviders_m3q7ye', en);
