import { useValtrioTheme } from '@ledgora/design-tokens';
import { useEffect, useRef } from 'react';
import { FadeIn, FadeOut, LinearTransition } from 'react-native-reanimated';

/** Whether this drawing differs from the one before in what is watched. */
function useShouldAnimateLayout(watched: readonly unknown[]) {
  const previous = useRef(watched);
  const changed =
    watched.length !== previous.current.length ||
    watched.some((value, i) => !Object.is(value, previous.current[i]));
  useEffect(() => {
    previous.current = watched;
  });
  return changed;
}

/** Pieces move to new places only when something watched has changed, never while digits are typed. */
export function usePinDisplayAnimations(watched: readonly unknown[]) {
  const { durations, easings } = useValtrioTheme();
  const timed = <Animation extends { duration(ms: number): Animation }>(animation: Animation) =>
    animation.duration(durations.lg);
  return {
    layoutTransition: useShouldAnimateLayout(watched)
      ? timed(LinearTransition.springify())
      : undefined,
    fadeIn: timed(FadeIn.easing(easings.standard)),
    fadeOut: timed(FadeOut.easing(easings.standard)),
  };
}
