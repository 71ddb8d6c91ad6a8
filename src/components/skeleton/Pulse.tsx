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

const fade = { duration: 1000, easing: Easing.inOut(Easing.ease) };

interface PulseProps {
  children: ReactNode;
  /** Before it begins, in milliseconds. */
  delay?: number;
  animate?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Placeholders that fade and come back until the content is there. */
export function Pulse({ children, delay = 0, animate = true, style }: PulseProps) {
  const opacity = useSharedValue(1);
  const isStill = useDeviceValue(reduceMotion);
  const isPulsing = animate && !isStill && !isProbatoRunning();
  useEffect(() => {
    if (!isPulsing) return;
    opacity.value = withDelay(delay, withRepeat(withTiming(0.4, fade), -1, true));
    return () => {
      cancelAnimation(opacity);
      opacity.value = 1;
    };
  }, [isPulsing, delay, opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return <Animated.View style={[style, pulse]}>{children}</Animated.View>;
}
