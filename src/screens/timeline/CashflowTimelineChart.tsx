import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { screenReader, useDeviceValue } from '@ledgora/platform';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import { useToday } from '#screens/transactions';
import { CashflowTimelineChartView } from './CashflowTimelineChartView';
import { CHART_TOP_GAP, ChartBlock, ChartCard } from './ChartFrame';
import {
  type CashflowPoint,
  formatChartAmount,
  requestedDay,
  serializeBarDataPoints,
} from './cashflow';

const motion = { duration: 400, easing: Easing.bezier(0.7, 0, 0, 1) };

interface CashflowTimelineChartProps {
  title: string;
  dataPoints: readonly CashflowPoint[];
  /** Defaults to the latest day. */
  selectedDate?: string;
  todayLabel: string;
  /** Without it, the way back to today is shown elsewhere. */
  onPressToday?: () => void;
}

/** The balance at the end of the selected day, in a bar chart with the days around it. */
export function CashflowTimelineChart({
  title,
  dataPoints,
  selectedDate,
  todayLabel,
  onPressToday,
}: CashflowTimelineChartProps) {
  const today = useToday();
  const { day, isInRange } = requestedDay(dataPoints, today, selectedDate);
  // Keeps the last amount on the card while it fades out.
  const [lastDay, setLastDay] = useState(day);
  if (isInRange && day !== lastDay) setLastDay(day);
  const shownDay = isInRange ? day : lastDay;
  const dataPointsJson = useMemo(() => serializeBarDataPoints(dataPoints), [dataPoints]);
  const amount = useMemo(() => {
    const point = dataPoints.find(({ date }) => date === shownDay);
    return point && formatChartAmount(point.amount);
  }, [dataPoints, shownDay]);
  const shown = useShown(isInRange);
  const cardStyle = useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [
      { translateY: interpolate(shown.value, [0, 1], [-8, 0]) },
      { scale: interpolate(shown.value, [0, 1], [0.9, 1]) },
    ],
    filter: `blur(${interpolate(shown.value, [0, 1], [12, 0])}px)`,
  }));
  const isReadAloud = useDeviceValue(screenReader);

  return (
    <ChartBlock>
      <Animated.View
        aria-hidden={!isInRange}
        importantForAccessibility={isInRange ? 'auto' : 'no-hide-descendants'}
        // Drags that begin on it scroll the list behind it. A screen reader finds only what takes touches.
        style={[cardStyle, { pointerEvents: isInRange && isReadAloud ? 'auto' : 'none' }]}
      >
        <ChartCard
          title={title}
          right={
            <Text variant="body+" color="text">
              {amount}
            </Text>
          }
        >
          <Box accessible accessibilityRole="image" accessibilityLabel={title}>
            <CashflowTimelineChartView
              currentDate={today}
              selectedDate={shownDay}
              dataPointsJson={dataPointsJson}
            />
          </Box>
        </ChartCard>
      </Animated.View>
      {onPressToday && <TodayPill isShown={!isInRange} label={todayLabel} onPress={onPressToday} />}
    </ChartBlock>
  );
}

interface TodayPillProps {
  isShown: boolean;
  label: string;
  onPress: () => void;
}

/** Takes the card's place while the chart doesn't reach back to the selected day. */
export function TodayPill({ isShown, label, onPress }: TodayPillProps) {
  const { effectStyles } = useValtrioTheme();
  const shown = useShown(isShown);
  const pillStyle = useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [
      { translateY: interpolate(shown.value, [0, 1], [12, 0]) },
      { scale: interpolate(shown.value, [0, 1], [0.85, 1]) },
    ],
    filter: `blur(${interpolate(shown.value, [0, 1], [12, 0])}px)`,
  }));
  return (
    <Animated.View
      aria-hidden={!isShown}
      importantForAccessibility={isShown ? 'auto' : 'no-hide-descendants'}
      style={[styles.pill, pillStyle, { pointerEvents: isShown ? 'auto' : 'none' }]}
    >
      <SinglePressable
        trackingName="CashflowTimelineTodayButton"
        accessibilityLabel={label}
        disabled={!isShown}
        hitSlop={8}
        onPress={onPress}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          gap="100"
          paddingVertical="200"
          paddingHorizontal="300"
          borderRadius="rounded-full"
          backgroundColor="surface-base"
          style={effectStyles['shadow-default']}
        >
          <Icon type="arrow-up" size="small" color="icon" />
          <Text variant="body+" color="text">
            {label}
          </Text>
        </Box>
      </SinglePressable>
    </Animated.View>
  );
}

/** From 0, hidden, to 1, shown. */
function useShown(isShown: boolean) {
  const progress = useSharedValue(isShown ? 1 : 0);
  useEffect(() => {
    progress.value = withTiming(isShown ? 1 : 0, motion);
  }, [isShown, progress]);
  return progress;
}

const styles = StyleSheet.create({
  pill: { position: 'absolute', top: CHART_TOP_GAP, alignSelf: 'center' },
});
