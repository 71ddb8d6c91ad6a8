import { useValtrioTheme } from '@ledgora/design-tokens';
import { useEffect, useState } from 'react';
import { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';

interface ComingIn {
  /** What differs at first from how it will stand. */
  opacity?: number;
  scale?: number;
  translateX?: number;
  duration: number;
  delay?: number;
  /** Stands at once, as all that comes with a new page. */
  isStill?: boolean;
}

/**
 * The style of something that comes while the page stands. What also leaves with a motion needs a view
 * around this one for it. Not `entering={new Keyframe(…)}`: on the web
 * that takes the element out of the layout a few seconds later. Nor an animation named in the style: that
 * one moves also for people who want less motion.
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
  // It comes once, whatever is said of it on the way.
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
