import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const destinationSwitcherStrings = defineStrings('DestinationSwitcherHeader_x1ud7m', en);
