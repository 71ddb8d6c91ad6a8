import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const settingsStrings = defineStrings('SettingsScreen_icbaep', en);
