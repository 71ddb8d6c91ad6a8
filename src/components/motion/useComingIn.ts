import { useValtrioTheme } from '@ledgora/design-tokens';
import { useEffect, useState } from 'react';
import { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';

interface ComingIn {
  /** The opacity, scale and position from which it starts. */
  opacity?: number;
  scale?: number;
  translateX?: number;
  duration: number;
  delay?: number;
  /** Shows it without an animation. */
  skipAnimation?: boolean;
}

/**
 * Animates something that appears on a page that is already visible. For an exit animation, put
 * another view around it. It doesn't use `entering={new Keyframe(…)}`, since on the web that takes
 * the element out of the layout a few seconds later, nor an animation in the style, since that
 * ignores reduced motion.
 */
export function useComingIn({
  opacity = 1,
  scale = 1,
  translateX = 0,
  duration,
  delay = 0,
  skipAnimation = false,
}: ComingIn) {
  const { standard: easing } = useValtrioTheme().easings;
  // Later changes of these properties are ignored, since it appears only once.
  const [away] = useState({ opacity: 1 - opacity, scale: 1 - scale, translateX });
  const way = useSharedValue(skipAnimation ? 0 : 1);
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    if (!skipAnimation) way.value = withDelay(delay, withTiming(0, { duration, easing }));
  }, []);
  return useAnimatedStyle(() => ({
    opacity: 1 - away.opacity * way.value,
    transform: [{ translateX: away.translateX * way.value }, { scale: 1 - away.scale * way.value }],
  }));
}
