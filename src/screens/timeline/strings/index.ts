import { defineStrings } from '@ledgora/i18n';
import en from './en.json';

export const timelineStrings = defineStrings('TimelineScreen_t5k2vd', en);
