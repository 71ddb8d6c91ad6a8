import { useValtrioTheme } from '@ledgora/design-tokens';
import { useEffect, useState } from 'react';
import { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';

interface ComingIn {
  /** Opacity, scale and place with which it begins. */
  opacity?: number;
  scale?: number;
  translateX?: number;
  duration: number;
  delay?: number;
  /** Shows it in its place at once, without motion. */
  isStill?: boolean;
}

/**
 * The style of something that comes while the page stands. What also leaves with a motion needs a view
 * around this one for it. Not `entering={new Keyframe(…)}`: on the web that takes the element out of the
 * layout a few seconds later. Nor an animation named in the style: that one moves also for people who
 * want less motion.
 */
export function useComingIn({
  opacity = 1,
  scale = 1,
  translateX = 0,
  duration,
  delay = 0,
  isStill = false,
}: ComingIn) {
  const { standard: easing } = useValtrioTheme().easings;
  // Later changes of these properties don't count: it comes in only once.
  const [away] = useState({ opacity: 1 - opacity, scale: 1 - scale, translateX });
  const way = useSharedValue(isStill ? 0 : 1);
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    if (!isStill) way.value = withDelay(delay, withTiming(0, { duration, easing }));
  }, []);
  return useAnimatedStyle(() => ({
    opacity: 1 - away.opacity * way.value,
    transform: [{ translateX: away.translateX * way.value }, { scale: 1 - away.scale * way.value }],
  }));
}
