import { StyleSheet, View } from 'react-native';
import { withAlpha } from '../screen/withAlpha';
import { type CornerRadii, type GlowKind, glowColors } from './glow';

export interface GlowCanvasProps {
  kind: GlowKind;
  width: number;
  height: number;
  radii: CornerRadii;
  /** What the surface around the glow is filled with. */
  ground: string;
}

/** One even light along the edge: the phone's views have no sweep of colours. */
export const GlowCanvas = ({ kind, radii }: GlowCanvasProps) => (
  <View
    style={[
      StyleSheet.absoluteFill,
      {
        borderTopLeftRadius: radii.topLeft,
        borderTopRightRadius: radii.topRight,
        borderBottomRightRadius: radii.bottomRight,
        borderBottomLeftRadius: radii.bottomLeft,
        // Some gradients start nearly transparent, and the glow needs a visible colour.
        boxShadow: `inset 0 0 10px ${withAlpha(glowColors[kind][0][0], 0.7)}`,
      },
    ]}
  />
);
