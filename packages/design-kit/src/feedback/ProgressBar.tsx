import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { reduceMotion, useDeviceValue } from '@ledgora/platform';
import { isValidElement, type ReactNode, useEffect, useMemo, useState } from 'react';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Box } from '../box';
import { isProbatoRunning } from '../harness/idling';
import { Text } from '../text';

export const BAR_HEIGHT = 4;
export const INDETERMINATE_BAR_WIDTH = 131;
const PROGRESS_MS = 600;
const SWEEP_MS = 1000;
const STILL_POSITION = 0.6;

export const clampProgress = (value: number, lower: number, upper: number) =>
  Math.min(upper, Math.max(value, lower));

export interface ProgressBarProps {
  label?: ReactNode;
  type?: 'determinate' | 'indeterminate';
  /** A number from 0 to 1. */
  progress?: number;
  color?: ColorKey;
  rounded?: boolean;
  animated?: boolean;
}

/** The kit's progress bar, which is animated and can have a label. */
export function ProgressBar({
  label,
  type = 'determinate',
  progress = 0,
  color = 'bg-fill-brand',
  rounded = true,
  animated = false,
}: ProgressBarProps) {
  const { borderRadii } = useTheme();
  const [width, setWidth] = useState(0);
  const sweeps = type === 'indeterminate';
  const clamped = clampProgress(progress, 0, 1);
  const prefersReducedMotion = useDeviceValue(reduceMotion);
  const controller = useSharedValue(animated ? 0 : clamped);

  useEffect(() => {
    if (!sweeps)
      controller.value = withTiming(clamped, {
        duration: animated ? PROGRESS_MS : 0,
        easing: Easing.out(Easing.quad),
      });
    else if (isProbatoRunning()) controller.value = STILL_POSITION;
    else {
      const sweep = withTiming(1, {
        duration: SWEEP_MS,
        easing: Easing.bezier(0.6, 0, 0.4, 1),
        reduceMotion: ReduceMotion.Never,
      });
      controller.value = withRepeat(sweep, -1, prefersReducedMotion, undefined, ReduceMotion.Never);
    }
  }, [sweeps, clamped, animated, controller, prefersReducedMotion]);

  const fill = useAnimatedStyle(() => {
    // With reduced motion, the whole bar fades out and in instead of sweeping.
    if (sweeps && prefersReducedMotion)
      return {
        width: '100%',
        height: BAR_HEIGHT,
        opacity: 1 - 0.7 * controller.value,
        transform: [],
      };
    return sweeps
      ? {
          width: INDETERMINATE_BAR_WIDTH,
          height: BAR_HEIGHT,
          opacity: 1,
          transform: [
            {
              translateX:
                -INDETERMINATE_BAR_WIDTH + controller.value * (width + INDETERMINATE_BAR_WIDTH),
            },
          ],
        }
      : { width: `${controller.value * 100}%`, height: BAR_HEIGHT, opacity: 1, transform: [] };
  }, [sweeps, prefersReducedMotion, width]);
  const radius = useMemo(
    () => ({ borderRadius: rounded ? borderRadii.full : 0 }),
    [rounded, borderRadii],
  );
  const hasLabel = typeof label === 'string';

  return (
    <Box
      overflow="hidden"
      onLayout={sweeps ? ({ nativeEvent }) => setWidth(nativeEvent.layout.width) : undefined}
    >
      {hasLabel ? (
        <Text variant="body-md" color="text-secondary" marginBottom="200">
          {label}
        </Text>
      ) : (
        isValidElement(label) && label
      )}
      <Box
        height={BAR_HEIGHT}
        alignSelf="stretch"
        backgroundColor="border-secondary"
        overflow="hidden"
        style={radius}
      >
        {(sweeps || progress > 0) && (
          <Animated.View style={fill}>
            <Box width="100%" height="100%" backgroundColor={color} style={radius} />
          </Animated.View>
        )}
      </Box>
    </Box>
  );
}
