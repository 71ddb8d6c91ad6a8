import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const unsavedChangesStrings = defineStrings('useUnsavedChangesAlert_be8b7y', en);
