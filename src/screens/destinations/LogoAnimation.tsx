import { ReanimatedBox } from '@ledgora/design-kit';
import { reduceMotion, useDeviceValue } from '@ledgora/platform';
import { useEffect, useEffectEvent } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const ORBIT_OFFSET_X = -23.6;
const ORBIT_OFFSET_Y = -17.5;
const SELF_ROTATION = 35;
const FADE_MS = 500;

const step = { duration: 1000, easing: Easing.inOut(Easing.cubic) };
const loop = (...stops: number[]) =>
  withRepeat(withSequence(...stops.map((stop) => withTiming(stop, step))), -1);
/** What is left of the motion where the user wants none: without any, the app would look hung. */
const pulse = () =>
  withRepeat(
    withTiming(0.4, { ...step, reduceMotion: ReduceMotion.Never }),
    -1,
    true,
    undefined,
    ReduceMotion.Never,
  );

export interface LogoAnimationProps {
  accessibilityLabel: string;
  isLoading: boolean;
  /** The user has chosen: calls `onAnimationComplete` again, even if the logo is already hidden. */
  isLeaving: boolean;
  /** Called when the logo has faded out. */
  onAnimationComplete: () => void;
}

/** Animates the logo while something loads, then fades it out. */
export function LogoAnimation({
  accessibilityLabel,
  isLoading,
  isLeaving,
  onAnimationComplete,
}: LogoAnimationProps) {
  const orbitAngle = useSharedValue(0);
  const orbitScale = useSharedValue(1);
  const dotDrift = useSharedValue(-2);
  const opacity = useSharedValue(1);
  const prefersReducedMotion = useDeviceValue(reduceMotion);
  const complete = useEffectEvent(onAnimationComplete);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `isLeaving` needs another report
  useEffect(() => {
    if (isLoading) {
      opacity.value = 1;
      if (prefersReducedMotion) opacity.value = pulse();
      orbitAngle.value = loop(55, 110, 55, 0);
      orbitScale.value = loop(0.85, 1, 0.85, 1);
      dotDrift.value = loop(0, 2, 0, -2);
      return;
    }
    const report = () => complete();
    opacity.value = withTiming(0, { duration: FADE_MS }, (finished) => {
      if (finished) scheduleOnRN(report);
    });
  }, [isLoading, isLeaving, prefersReducedMotion, opacity, orbitAngle, orbitScale, dotDrift]);
  useEffect(
    () => () => {
      for (const value of [orbitAngle, orbitScale, dotDrift, opacity]) cancelAnimation(value);
    },
    [orbitAngle, orbitScale, dotDrift, opacity],
  );

  const containerStyle = useAnimatedStyle(() => ({ opacity: opacity.value }));
  const dotStyle = useAnimatedStyle(() => ({ transform: [{ translateX: dotDrift.value }] }));
  const slashStyle = useAnimatedStyle(() => ({
    transform: [
      { rotate: `${orbitAngle.value}deg` },
      { translateX: ORBIT_OFFSET_X * orbitScale.value },
      { translateY: ORBIT_OFFSET_Y * orbitScale.value },
      { rotate: `${SELF_ROTATION}deg` },
    ],
  }));

  return (
    <ReanimatedBox
      testID="logo-animation-container"
      flex={1}
      alignItems="center"
      justifyContent="center"
      style={containerStyle}
      {...(isLoading && {
        accessible: true,
        role: 'progressbar',
        'aria-label': accessibilityLabel,
        'aria-busy': true,
      })}
    >
      <ReanimatedBox
        testID="logo-animation-dot"
        position="absolute"
        width={26.4}
        height={26.4}
        borderRadius={13.2}
        backgroundColor="bg-fill-brand"
        style={dotStyle}
      />
      <ReanimatedBox
        testID="logo-animation-slash"
        position="absolute"
        width={20.3}
        height={63}
        borderRadius={4}
        backgroundColor="bg-fill-brand"
        style={slashStyle}
      />
    </ReanimatedBox>
  );
}
