import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** A layer above all screens. Touches go through its empty parts. */
export const FullWindowOverlay = ({ children }: PropsWithChildren) => (
  <View style={styles.layer}>{children}</View>
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 100, pointerEvents: 'box-none' },
});
