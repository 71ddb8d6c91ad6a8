import { defineStrings } from '@ledgora/i18n';

export const timelineStrings = defineStrings('TimelineScreen_t5k2vd', {
  title: 'Timeline',
});
