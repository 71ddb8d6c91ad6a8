import { useValtrioTheme } from '@ledgora/design-tokens';
import type { ComponentProps } from 'react';
import Animated from 'react-native-reanimated';
import { useComingIn } from '#components/motion';

interface GrowInProps
  extends Pick<ComponentProps<typeof Animated.View>, 'exiting' | 'style' | 'children'> {
  skipAnimation?: boolean;
  delay?: number;
}

/** Fades and grows in where another part of the form has just been removed. */
export function GrowIn({ skipAnimation, delay, exiting, style, children }: GrowInProps) {
  const { lg: duration } = useValtrioTheme().durations;
  const growing = useComingIn({ opacity: 0, scale: 0.95, duration, delay, skipAnimation });
  return (
    <Animated.View exiting={exiting}>
      <Animated.View style={[style, growing]}>{children}</Animated.View>
    </Animated.View>
  );
}
