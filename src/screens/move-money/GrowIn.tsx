import { useValtrioTheme } from '@ledgora/design-tokens';
import { type ComponentProps, useEffect } from 'react';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';

interface GrowInProps extends ComponentProps<typeof Animated.View> {
  /** Stands at once, as all that comes with a new page. */
  isStill?: boolean;
  delay?: number;
}

/**
 * Comes in place of something that leaves. Not as `entering={new Keyframe(…)}`: on the web that takes
 * the element out of the layout a few seconds later.
 */
export function GrowIn({ isStill = false, delay = 0, style, ...props }: GrowInProps) {
  const { durations, easings } = useValtrioTheme();
  const progress = useSharedValue(isStill ? 1 : 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it comes once
  useEffect(() => {
    const timing = { duration: durations.lg, easing: easings.standard };
    if (!isStill) progress.value = withDelay(delay, withTiming(1, timing));
  }, []);
  const growing = useAnimatedStyle(() => ({
    opacity: progress.value,
    transform: [{ scale: 0.95 + 0.05 * progress.value }],
  }));
  return <Animated.View {...props} style={[style, growing]} />;
}
