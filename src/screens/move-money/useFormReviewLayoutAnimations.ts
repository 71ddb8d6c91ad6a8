import { useValtrioTheme } from '@ledgora/design-tokens';
import { useMemo } from 'react';
import { FadeIn, FadeOut, Keyframe, LinearTransition } from 'react-native-reanimated';

const small = { opacity: 0, transform: [{ scale: 0.95 }] };
const full = { opacity: 1, transform: [{ scale: 1 }] };

/**
 * The animations between the form and its review. While the whole form leaves, its parts don't
 * animate their own exit.
 */
export function useFormReviewLayoutAnimations(isLeaving: boolean) {
  const { durations, easings } = useValtrioTheme();
  return useMemo(() => {
    const easing = easings.standard;
    return {
      exitingKeypad: isLeaving
        ? undefined
        : new Keyframe({ 0: full, 100: { ...small, easing } }).duration(durations.lg),
      standardLayoutTransition: LinearTransition.springify().duration(durations.lg),
      standardFadeIn: FadeIn.duration(durations.lg).easing(easing),
      delayedFadeIn: FadeIn.duration(durations.lg).easing(easing).delay(durations.md),
      standardFadeOut: isLeaving ? undefined : FadeOut.duration(durations.lg).easing(easing),
    };
  }, [durations, easings, isLeaving]);
}

export type FormMotion = ReturnType<typeof useFormReviewLayoutAnimations>;
