import { type ColorKey, gradient, useValtrioTheme } from '@ledgora/design-tokens';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from './withAlpha';

/** How far the fade reaches beyond the header or footer. */
export const valtrioScreenFade = { tail: 24 };

const stops = {
  blur: [
    [1, 0],
    [0.95, 80],
    [0, 100],
  ],
  scrim: [
    [0.95, 0],
    [0.5, 60],
    [0, 100],
  ],
} as const;

interface ProgressiveFadeProps {
  edge: 'top' | 'bottom';
  variant?: keyof typeof stops;
  color?: ColorKey;
}

/** Fades the content out towards an edge. It fills its container. */
export function ProgressiveFade({ edge, variant = 'blur', color = 'bg' }: ProgressiveFadeProps) {
  const solid = useValtrioTheme().colors[color];
  const colors = stops[variant].map(([alpha, place]) => `${withAlpha(solid, alpha)} ${place}%`);
  const direction = edge === 'top' ? 'to bottom' : 'to top';
  return (
    <View
      style={[
        StyleSheet.absoluteFill,
        gradient(`linear-gradient(${direction}, ${colors.join(', ')})`),
      ]}
    />
  );
}
