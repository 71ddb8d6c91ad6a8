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

/** The bars of a chart that is still to come, with dots where its labels will stand. */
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
          // Narrower than its bar when there are many, so that all of them fit.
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
