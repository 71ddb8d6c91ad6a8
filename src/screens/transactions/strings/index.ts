import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const transactionStrings = defineStrings('TransactionList_1mfvlqh', en);
