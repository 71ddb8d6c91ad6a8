import { useMemo } from 'react';
import { TIMELINE_CHART_DAY_COUNT } from '#api';
import { BarChart, type BarPoint } from '#components/charts';

export const BAR_CHART_HEIGHT = 60;

interface CashflowTimelineChartViewProps {
  /** Days in UTC, "YYYY-MM-DD". */
  currentDate: string;
  selectedDate: string;
  /**
   * The days with their amounts as JSON, so that the bars render again only when a value changes.
   */
  dataPointsJson: string;
}

/** The bars of the cash-flow chart. */
export function CashflowTimelineChartView({
  currentDate,
  selectedDate,
  dataPointsJson,
}: CashflowTimelineChartViewProps) {
  const points = useMemo(() => JSON.parse(dataPointsJson) as BarPoint[], [dataPointsJson]);
  return (
    <BarChart
      points={points}
      dayCount={TIMELINE_CHART_DAY_COUNT}
      currentDate={currentDate}
      selectedDate={selectedDate}
      height={BAR_CHART_HEIGHT}
    />
  );
}
