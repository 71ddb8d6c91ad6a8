import { Box } from '@ledgora/design-kit';
import { memo } from 'react';
import { useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { SkeletonListAnimated } from '#components/skeleton';
import { CashflowTimelineChartPlaceholder } from './CashflowTimelineChartPlaceholder';

/** Placeholders for the first day and its rows, and for the chart if there will be one. */
export const TimelineScreenSkeleton = memo(function TimelineScreenSkeleton({
  showChart = false,
  chartTitle = '',
}: {
  showChart?: boolean;
  chartTitle?: string;
}) {
  return (
    <Box
      testID="timeline-screen-skeleton"
      style={{ paddingTop: useScreenHeaderHeight(), paddingBottom: useScreenFooterHeight() }}
    >
      {showChart && <CashflowTimelineChartPlaceholder title={chartTitle} />}
      <Box height={16} marginTop="500" marginBottom="200" />
      <SkeletonListAnimated testID="timeline-transaction-list-skeleton" />
    </Box>
  );
});
