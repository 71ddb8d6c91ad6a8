import { defineStrings } from '@ledgora/i18n';

export const timelineStrings = defineStrings('TimelineScreen_1ibrrjl', {
  title: 'Transactions',
  chartTitle: 'Cash',
  chartTodayButton: 'Today',
  chartReloadAccessibilityLabel: 'Reload chart data',
  searchLabel: 'Search',
  searchPlaceholder: 'Search',
  closeSearchLabel: 'Close search',
});
