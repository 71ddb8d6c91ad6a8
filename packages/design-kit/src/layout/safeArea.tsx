import { windowSize } from '@ledgora/platform';
import { useContext, useMemo } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { type EdgeInsets, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useAndroidSafeAreaEnabled } from './AppProvider';

export { SafeAreaProvider } from '@ledgora/platform/components';

const noInsets: EdgeInsets = { top: 0, bottom: 0, left: 0, right: 0 };

/** How far the phone's bars reach in, where the kit has to keep clear of them. */
export function useSafeAreaInsets(): EdgeInsets {
  const enabled = useAndroidSafeAreaEnabled();
  const insets = useContext(SafeAreaInsetsContext);
  return (enabled && insets) || noInsets;
}

type Edge = keyof EdgeInsets;
const paddings = {
  top: 'paddingTop',
  bottom: 'paddingBottom',
  left: 'paddingLeft',
  right: 'paddingRight',
} as const;
const allEdges: readonly Edge[] = ['top', 'bottom', 'left', 'right'];

/** Fills its parent and keeps its content clear of the phone's bars on the given edges. */
export function SafeAreaView({
  edges = allEdges,
  style,
  ...props
}: ViewProps & { edges?: readonly Edge[] }) {
  const insets = useContext(SafeAreaInsetsContext) ?? noInsets;
  const padding = useMemo(
    () => Object.fromEntries(edges.map((edge) => [paddings[edge], insets[edge]])),
    [edges, insets],
  );
  return <View {...props} style={[styles.fill, padding, style]} />;
}
const styles = StyleSheet.create({ fill: { flex: 1 } });

/** One device pixel more than the thinnest line that the display can draw. */
export function useDividerHeight(): number {
  const { pixelRatio } = windowSize.get();
  return (StyleSheet.hairlineWidth * pixelRatio + 1) / pixelRatio;
}
