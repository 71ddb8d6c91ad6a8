import { Box } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import { useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { GlowCanvas } from './GlowCanvas';
import { type CornerRadii, equalRadii, type GlowKind } from './glow';

interface PriorityGlowProps {
  glow: GlowKind;
  borderRadius?: number;
  cornerRadii?: CornerRadii;
  /** The background colour of the surface. */
  backgroundColor?: ColorKey;
}

/** A light along the edge of a surface that needs the user's attention. */
export function PriorityGlow({
  glow,
  borderRadius = 0,
  cornerRadii,
  backgroundColor = 'bg-surface',
}: PriorityGlowProps) {
  const { colors } = useValtrioTheme();
  const [size, setSize] = useState({ width: 0, height: 0 });
  const radii = useMemo(() => cornerRadii ?? equalRadii(borderRadius), [cornerRadii, borderRadius]);
  return (
    <Box
      testID="priority-glow"
      style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
      onLayout={({ nativeEvent: { layout } }) =>
        setSize({ width: layout.width, height: layout.height })
      }
    >
      {size.width > 0 && (
        <GlowCanvas kind={glow} radii={radii} ground={colors[backgroundColor]} {...size} />
      )}
    </Box>
  );
}
