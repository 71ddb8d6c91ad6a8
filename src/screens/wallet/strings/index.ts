import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const walletStrings = defineStrings('WalletScreen_w3n8qc', en);
