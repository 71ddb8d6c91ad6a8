import { reduceMotion } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const easing = Easing.bezier(0.35, 0, 0.22, 1);
const ENTRANCE = { duration: 280, easing };
const EXIT = { duration: 320, easing };
const SPRING = { damping: 30, mass: 1, stiffness: 315 };
const CLAMPED = { ...SPRING, overshootClamping: true };
const TURNS = {
  duration: 1100,
  easing: Easing.inOut(Easing.cubic),
  reduceMotion: ReduceMotion.Never,
};
const DEGREES = 720;
const SMALL = 0.75;
/** How far a toast moves down as it leaves. */
const SINK = 6;

interface Measures {
  /** The width of the circle to which a toast closes around its icon. */
  collapsed: number;
  maxWidth: number;
  /** The toast's vertical offset while it is on screen. */
  rest: number;
  /** The toast is on screen and not moving, so it may follow changes of `rest`. */
  mayFollow: boolean;
}

/** Calls back only when the animation ran to its end. */
const after = (done: () => void) => (finished?: boolean) => {
  'worklet';
  if (finished) scheduleOnRN(done);
};

/** All animations of a toast, on the UI thread. */
export function useToastMotion({ collapsed, maxWidth, rest, mayFollow }: Measures) {
  const translation = useSharedValue(0);
  const width = useSharedValue(0);
  const scale = useSharedValue(SMALL);
  const opacity = useSharedValue(0);
  const textOpacity = useSharedValue(1);
  const nextIconOpacity = useSharedValue(0);
  const rotation = useSharedValue(0);
  const resting = useSharedValue(rest);
  const [prefersReducedMotion] = useState(reduceMotion.get);

  useEffect(() => {
    if (resting.value === rest) return;
    resting.value = rest;
    if (mayFollow && translation.value !== 0) translation.value = withSpring(rest, SPRING);
  }, [rest, mayFollow, resting, translation]);

  const [moves] = useState(() => ({
    spin(isLoading: boolean) {
      cancelAnimation(rotation);
      rotation.value = 0;
      if (isLoading)
        rotation.value = withRepeat(
          withTiming(DEGREES, TURNS),
          -1,
          prefersReducedMotion,
          undefined,
          ReduceMotion.Never,
        );
    },
    showMainIcon() {
      nextIconOpacity.value = 0;
    },
    enter(nextWidth: number, onStand: () => void) {
      width.value = nextWidth;
      translation.value = 0;
      scale.value = SMALL;
      opacity.value = 0;
      translation.value = withTiming(resting.value, ENTRANCE);
      opacity.value = withTiming(1, ENTRANCE);
      scale.value = withTiming(1, ENTRANCE, after(onStand));
    },
    leave(onGone: () => void) {
      scale.value = withTiming(SMALL, EXIT);
      opacity.value = withTiming(0, EXIT);
      translation.value = withTiming(resting.value + SINK, EXIT, (finished) => {
        'worklet';
        if (!finished) return;
        translation.value = 0;
        scheduleOnRN(onGone);
      });
    },
  }));

  /** Closes to a circle, changes the icon, and opens as wide as the next toast. */
  function swap(
    nextWidth: number,
    steps: { onClosed(): void; onIconChanged(): void; onOpened(): void },
  ) {
    const open = () => {
      steps.onIconChanged();
      width.value = withSpring(nextWidth, SPRING);
      textOpacity.value = withSpring(1, SPRING, after(steps.onOpened));
    };
    const changeIcon = () => {
      steps.onClosed();
      nextIconOpacity.value = withSpring(1, CLAMPED, after(open));
    };
    width.value = withSpring(collapsed, CLAMPED);
    textOpacity.value = withSpring(0, CLAMPED, after(changeIcon));
  }

  return {
    ...moves,
    swap,
    toast: useAnimatedStyle(() => ({
      opacity: opacity.value,
      width: Math.min(width.value, maxWidth),
      transform: [{ translateY: translation.value }, { scale: scale.value }],
    })),
    text: useOpacity(textOpacity),
    nextIcon: useOpacity(nextIconOpacity),
    // With reduced motion, the spinner fades out and in instead of turning.
    icon: useAnimatedStyle(() => ({
      opacity:
        (1 - nextIconOpacity.value) *
        (prefersReducedMotion ? 1 - (0.6 * rotation.value) / DEGREES : 1),
      transform: [{ rotate: `${prefersReducedMotion ? 0 : rotation.value}deg` }],
    })),
  };
}

const useOpacity = (value: SharedValue<number>) =>
  useAnimatedStyle(() => ({ opacity: value.value }));
