import { isProbatoRunning, withLoadingLabel } from '@ledgora/design-kit';
import { reduceMotion, useDeviceValue } from '@ledgora/platform';
import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Icon, type IconProps } from './Icon';

const turn = { duration: 1200, easing: Easing.linear, reduceMotion: ReduceMotion.Never };

interface SpinnerProps extends Omit<IconProps, 'type'> {
  accessibilityLabel?: string;
}

function TurningIcon({ color = 'content-disabled', accessibilityLabel, ...icon }: SpinnerProps) {
  const round = useSharedValue(0);
  const prefersReducedMotion = useDeviceValue(reduceMotion);
  useEffect(() => {
    if (isProbatoRunning()) return;
    round.value = withRepeat(
      withTiming(1, turn),
      -1,
      prefersReducedMotion,
      undefined,
      ReduceMotion.Never,
    );
    return () => {
      cancelAnimation(round);
      round.value = 0;
    };
  }, [round, prefersReducedMotion]);
  // With reduced motion it fades instead of turning.
  const motion = useAnimatedStyle(() => ({
    opacity: prefersReducedMotion ? 1 - 0.6 * round.value : 1,
    transform: [{ rotate: `${prefersReducedMotion ? 0 : 360 * round.value}deg` }],
  }));

  return (
    <Animated.View role="progressbar" aria-label={accessibilityLabel} style={motion}>
      <Icon type="loading" color={color} {...icon} />
    </Animated.View>
  );
}

/** The app's own loading icon. The kit's `Spinner` is that of the phone. */
export const Spinner = withLoadingLabel(TurningIcon);
