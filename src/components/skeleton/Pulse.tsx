import { isProbatoRunning } from '@ledgora/design-kit';
import { reduceMotion, useDeviceValue } from '@ledgora/platform';
import { type ReactNode, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

const easing = Easing.inOut(Easing.ease);

interface PulseProps {
  children: ReactNode;
  /** The delay before it starts, in milliseconds. */
  delay?: number;
  /** The opacities between which it fades. */
  from?: number;
  to?: number;
  /** The duration of one fade, in milliseconds. */
  duration?: number;
  animate?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Lets placeholders fade in and out until the content is loaded. */
export function Pulse({
  children,
  delay = 0,
  from = 1,
  to = 0.4,
  duration = 1000,
  animate = true,
  style,
}: PulseProps) {
  const opacity = useSharedValue(1);
  const prefersReducedMotion = useDeviceValue(reduceMotion);
  const isPulsing = animate && !prefersReducedMotion && !isProbatoRunning();
  useEffect(() => {
    if (!isPulsing) return;
    opacity.value = from;
    opacity.value = withDelay(delay, withRepeat(withTiming(to, { duration, easing }), -1, true));
    return () => {
      cancelAnimation(opacity);
      opacity.value = 1;
    };
  }, [isPulsing, delay, from, to, duration, opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return <Animated.View style={[style, pulse]}>{children}</Animated.View>;
}
