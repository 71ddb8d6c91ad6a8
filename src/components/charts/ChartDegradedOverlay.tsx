import { gradient, useValtrioTheme } from '@ledgora/design-tokens';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '#components/screen';

/** Lies over the placeholder of a chart that could not be loaded. */
export function ChartDegradedOverlay() {
  const base = useValtrioTheme().colors['surface-base'];
  const fade = `linear-gradient(to bottom, ${withAlpha(base, 0)}, ${withAlpha(base, 0.5)})`;
  return <View style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }, gradient(fade)]} />;
}
