import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const identityStrings = defineStrings('VendrixIdentityProvider_12w48hw', en);
