import { StyleSheet, View } from 'react-native';
import { withAlpha } from '../screen/withAlpha';
import { type CornerRadii, type GlowKind, glowColors } from './glow';

export interface GlowCanvasProps {
  kind: GlowKind;
  width: number;
  height: number;
  radii: CornerRadii;
  /** The colour of the surface around the glow. */
  ground: string;
}

/** A plain shadow along the edge, since React Native's views can't draw a conic gradient. */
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
