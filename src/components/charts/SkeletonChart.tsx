import { Box } from '@ledgora/design-kit';
import { Pulse, SkeletonBone } from '#components/skeleton';

export const SKELETON_CHART_BAR_WIDTH = 3;
const BAR_HEIGHT = 8;
const LABEL_SIZE = 16;

export interface SkeletonChartProps {
  barCount: number;
  barGap: number;
  labelAreaHeight: number;
  /** Counted from the rightmost bar, as the interval is. */
  labelStartIndex: number;
  labelInterval: number;
  animate: boolean;
}

/** The placeholder of a chart while it loads, with dots in place of its labels. */
export function SkeletonChart({
  barCount,
  barGap,
  labelAreaHeight,
  labelStartIndex,
  labelInterval,
  animate,
}: SkeletonChartProps) {
  return (
    <Pulse animate={animate} style={{ flex: 1, flexDirection: 'row', columnGap: barGap }}>
      {Array.from({ length: barCount }, (_, index) => {
        const fromRight = barCount - 1 - index - labelStartIndex;
        return (
          // Bars may shrink, so that many of them fit.
          <Box key={index} flex={1} minWidth={0} alignItems="center" justifyContent="flex-end">
            <SkeletonBone
              width={SKELETON_CHART_BAR_WIDTH}
              height={BAR_HEIGHT}
              borderRadius="rounded-full"
            />
            <Box height={labelAreaHeight} justifyContent="center">
              {fromRight >= 0 && fromRight % labelInterval === 0 && (
                <SkeletonBone width={LABEL_SIZE} height={LABEL_SIZE} borderRadius="rounded-full" />
              )}
            </Box>
          </Box>
        );
      })}
    </Pulse>
  );
}
