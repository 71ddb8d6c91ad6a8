import { Box, Text } from '@ledgora/design-kit';
import { memo, useMemo } from 'react';
import { type BarPoint, type BarSlot, barSlots } from './barSlots';
import { SKELETON_CHART_BAR_WIDTH } from './SkeletonChart';

const LABEL_AREA_HEIGHT = 26;
const LABEL_WIDTH = 40;
/** A day without money shows as a dot of this height. */
const SHORTEST_BAR = SKELETON_CHART_BAR_WIDTH;

interface BarChartProps {
  points: readonly BarPoint[];
  /** How many days it shows, up to today. */
  dayCount: number;
  /** Days of UTC, "YYYY-MM-DD". */
  currentDate: string;
  selectedDate?: string;
  height?: number;
}

/** A bar for the balance of each day. It has no label for screen readers: its caller adds one. */
export function BarChart({
  points,
  dayCount,
  currentDate,
  selectedDate,
  height = 60,
}: BarChartProps) {
  const slots = useMemo(
    () => barSlots(points, dayCount, currentDate),
    [points, dayCount, currentDate],
  );
  const amounts = slots.map(({ amount = 0 }) => amount);
  const highest = Math.max(0, ...amounts);
  const lowest = Math.min(0, ...amounts);
  const room = height - LABEL_AREA_HEIGHT - SHORTEST_BAR;
  const scale = highest === lowest ? 0 : room / (highest - lowest);

  return (
    <Box
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      height={height}
      flexDirection="row"
    >
      {slots.map((slot) => (
        <Bar
          key={slot.date}
          {...slot}
          bottom={LABEL_AREA_HEIGHT + (Math.min(slot.amount ?? 0, 0) - lowest) * scale}
          length={SHORTEST_BAR + Math.abs(slot.amount ?? 0) * scale}
          isSelected={slot.date === selectedDate}
        />
      ))}
    </Box>
  );
}

interface BarProps extends BarSlot {
  bottom: number;
  length: number;
  isSelected: boolean;
}

/**
 * Memoized: while the timeline scrolls, only the bars that lose or gain the selection are drawn.
 */
const Bar = memo(function Bar({ date, amount, hasLabel, bottom, length, isSelected }: BarProps) {
  return (
    <Box flex={1} alignItems="center">
      {amount !== undefined && (
        <Box
          position="absolute"
          width={SKELETON_CHART_BAR_WIDTH}
          borderRadius="rounded-full"
          backgroundColor={isSelected ? 'surface-highlight' : 'icon-disabled'}
          style={{ bottom, height: length }}
        />
      )}
      {hasLabel && (
        <Box
          position="absolute"
          bottom={0}
          width={LABEL_WIDTH}
          height={LABEL_AREA_HEIGHT}
          justifyContent="center"
        >
          <Text
            variant="bodyMicro+"
            textAlign="center"
            color={isSelected ? 'text' : 'text-secondary'}
          >
            {Number(date.slice(8))}
          </Text>
        </Box>
      )}
    </Box>
  );
});
