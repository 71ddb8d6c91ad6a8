import { Box } from '@ledgora/design-kit';
import type { ReactNode } from 'react';
import { TIMELINE_CHART_DAY_COUNT } from '#api';
import { ChartDegradedOverlay, SKELETON_CHART_BAR_WIDTH, SkeletonChart } from '#components/charts';
import { BAR_CHART_HEIGHT } from './CashflowTimelineChartView';
import { ChartBlock, ChartCard } from './ChartFrame';

interface CashflowTimelineChartPlaceholderProps {
  title: string;
  /** False if the chart isn't being loaded. */
  animate?: boolean;
  headerRight?: ReactNode;
  testID?: string;
}

/** Shown in place of the chart while it loads, and after a failure. */
export const CashflowTimelineChartPlaceholder = ({
  title,
  animate = true,
  headerRight,
  testID = 'cashflow-timeline-chart-skeleton',
}: CashflowTimelineChartPlaceholderProps) => (
  <ChartBlock testID={testID}>
    <ChartCard title={title} right={headerRight}>
      <Box height={BAR_CHART_HEIGHT} style={{ paddingRight: 16 - SKELETON_CHART_BAR_WIDTH / 2 }}>
        <SkeletonChart
          barCount={TIMELINE_CHART_DAY_COUNT}
          barGap={5}
          labelAreaHeight={26}
          labelInterval={5}
          labelStartIndex={2}
          animate={animate}
        />
        {!animate && <ChartDegradedOverlay />}
      </Box>
    </ChartCard>
  </ChartBlock>
);
