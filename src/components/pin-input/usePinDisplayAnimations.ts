import { useValtrioTheme } from '@ledgora/design-tokens';
import { FadeIn, FadeOut, LinearTransition } from 'react-native-reanimated';
import { useHasChanged } from '#components/motion';

/** Animates the layout only when one of these values has changed, never while digits are typed. */
export function usePinDisplayAnimations(watched: readonly unknown[]) {
  const { durations, easings } = useValtrioTheme();
  const timed = <Animation extends { duration(ms: number): Animation }>(animation: Animation) =>
    animation.duration(durations.lg);
  return {
    layoutTransition: useHasChanged(watched) ? timed(LinearTransition.springify()) : undefined,
    fadeIn: timed(FadeIn.easing(easings.standard)),
    fadeOut: timed(FadeOut.easing(easings.standard)),
  };
}
