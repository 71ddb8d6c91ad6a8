import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const overlayTrayStrings = defineStrings('OverlayTrayHeader_1a7liqf', en);
