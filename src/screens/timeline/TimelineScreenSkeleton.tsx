import { Box } from '@ledgora/design-kit';
import { memo } from 'react';
import { useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { SkeletonListAnimated } from '#components/skeleton';
import { CashflowTimelineChartPlaceholder } from './CashflowTimelineChartPlaceholder';

/** The first day and its rows, below the chart if one comes. */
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
