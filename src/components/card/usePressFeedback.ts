import { type ShadowLayer, useValtrioTheme } from '@ledgora/design-tokens';
import {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import type { CardVariant } from './Card';

const noShadow: ShadowLayer = {
  offsetX: 0,
  offsetY: 0,
  blurRadius: 0,
  spreadDistance: 0,
  color: 'rgba(0, 0, 0, 0)',
};

function between(from: ShadowLayer, to: ShadowLayer, progress: number): ShadowLayer {
  'worklet';
  const number = (a: number, b: number) => a + (b - a) * progress;
  return {
    offsetX: number(from.offsetX, to.offsetX),
    offsetY: number(from.offsetY, to.offsetY),
    blurRadius: number(from.blurRadius, to.blurRadius),
    spreadDistance: number(from.spreadDistance, to.spreadDistance),
    color: interpolateColor(progress, [0, 1], [from.color, to.color]),
  };
}

/** The card's shadow and background, and how they change while it is pressed. */
export function usePressFeedback(variant: CardVariant) {
  const { effectStyles, colors, durations } = useValtrioTheme();
  /** The progress of the press animation, from 0 to 1. */
  const progress = useSharedValue(0);
  const layers = {
    default: [effectStyles['shadow-default'].boxShadow, effectStyles['shadow-large'].boxShadow],
    flat: [
      [noShadow, noShadow],
      [effectStyles['borders-strong'].boxShadow[0], noShadow],
    ],
    outline: [[effectStyles['borders-default'].boxShadow[0], noShadow]],
    fill: [[effectStyles['borders-subtle'].boxShadow[0], noShadow]],
    choice: [effectStyles['shadow-default'].boxShadow],
  } as const;
  const [atRest, held = atRest] = layers[variant];
  const ground = variant === 'choice' && {
    rest: colors['surface-elevated-strong'],
    held: colors['surface-sunken'],
  };
  const timing = { duration: variant === 'choice' ? 0 : durations.md };

  const style = useAnimatedStyle(() => ({
    boxShadow: [
      between(atRest[0], held[0], progress.value),
      progress.value > 0 ? held[1] : atRest[1],
    ],
    ...(ground && { backgroundColor: progress.value > 0 ? ground.held : ground.rest }),
  }));
  return {
    style,
    pressIn() {
      progress.value = withTiming(1, timing);
    },
    pressOut() {
      progress.value = withTiming(0, timing);
    },
  };
}
