export const BALANCE_CHART_DAY_COUNT = 30;
export const TIMELINE_CHART_DAY_COUNT = 60;

/** Dates in UTC, "YYYY-MM-DD". The last one is today. */
export interface ChartDateRange {
  startDate: string;
  endDate: string;
}

export const getAccountBalanceChartDateRange = () => daysUntilToday(BALANCE_CHART_DAY_COUNT);
export const getCashflowTimelineChartDateRange = () => daysUntilToday(TIMELINE_CHART_DAY_COUNT);

function daysUntilToday(count: number): ChartDateRange {
  const day = new Date();
  const endDate = day.toISOString().slice(0, 10);
  day.setUTCDate(day.getUTCDate() - (count - 1));
  return { startDate: day.toISOString().slice(0, 10), endDate };
}
