import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** A layer over all screens. Where nothing lies on it, touches go through. */
export const FullWindowOverlay = ({ children }: PropsWithChildren) => (
  <View style={styles.layer}>{children}</View>
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 100, pointerEvents: 'box-none' },
});
