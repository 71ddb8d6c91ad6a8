import { Box } from '@ledgora/design-kit';
import { reduceMotion, useDeviceValue } from '@ledgora/platform';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

interface SkeletonCrossfadeProps {
  loading: boolean;
  skeleton: ReactNode;
  children: ReactNode;
  /** The duration of the fade, in milliseconds. */
  duration?: number;
  /** "fill" takes all the space of the parent, "inline" only that of the content. */
  mode?: 'fill' | 'inline';
}

const fade = (time: number) => {
  'worklet';
  return Easing.inOut(Easing.quad)(Math.max(0, time));
};

/** Covers the content with a skeleton until it is loaded, then fades the skeleton out. */
export function SkeletonCrossfade({
  loading,
  skeleton,
  children,
  duration = 300,
  mode = 'fill',
}: SkeletonCrossfadeProps) {
  const progress = useSharedValue(loading ? 0 : 1);
  const [isFaded, setFaded] = useState(!loading);
  const staysStill = useDeviceValue(reduceMotion);
  const isOver = !loading && (isFaded || staysStill);

  useEffect(() => {
    if (loading) {
      setFaded(false);
      progress.value = 0;
      return;
    }
    const timing = { duration: staysStill ? 0 : duration, easing: fade };
    progress.value = withTiming(1, timing, (finished) => {
      if (finished) scheduleOnRN(setFaded, true);
    });
  }, [loading, duration, staysStill, progress]);

  const contentStyle = useAnimatedStyle(() => ({ opacity: progress.value }));
  const skeletonStyle = useAnimatedStyle(() => ({ opacity: 1 - progress.value }));
  const flex = mode === 'fill' ? 1 : undefined;
  return (
    <Box flex={flex}>
      <Animated.View
        // The animated style always stays: a phone would keep the last opacity of one that is taken away.
        style={[
          { flex },
          contentStyle,
          isOver && { opacity: 1 },
          loading && { pointerEvents: 'none' },
        ]}
        aria-hidden={loading}
        importantForAccessibility={loading ? 'no-hide-descendants' : 'auto'}
      >
        {children}
      </Animated.View>
      {!isOver && (
        <Animated.View style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }, skeletonStyle]}>
          {skeleton}
        </Animated.View>
      )}
    </Box>
  );
}
