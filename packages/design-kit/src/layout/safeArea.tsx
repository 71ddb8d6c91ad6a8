import { windowSize } from '@ledgora/platform';
import { useContext, useMemo } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { type EdgeInsets, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { AppliedEdges, type Edge } from './AppliedEdges';
import { useAndroidSafeAreaEnabled } from './AppProvider';

export { SafeAreaProvider } from '@ledgora/platform/components';

const noInsets: EdgeInsets = { top: 0, bottom: 0, left: 0, right: 0 };

/** How far the phone's bars reach in, where the kit has to keep clear of them. */
export function useSafeAreaInsets(): EdgeInsets {
  const enabled = useAndroidSafeAreaEnabled();
  const insets = useContext(SafeAreaInsetsContext);
  return (enabled && insets) || noInsets;
}

const paddings = {
  top: 'paddingTop',
  bottom: 'paddingBottom',
  left: 'paddingLeft',
  right: 'paddingRight',
} as const;
const allEdges: readonly Edge[] = ['top', 'bottom', 'left', 'right'];

interface SafeAreaProps extends ViewProps {
  edges?: readonly Edge[];
}

/** Keeps its content clear of the phone's bars on the given edges. */
export function SafeAreaBox({ edges = allEdges, style, ...props }: SafeAreaProps) {
  const insets = useContext(SafeAreaInsetsContext) ?? noInsets;
  const padding = useMemo(
    () => Object.fromEntries(edges.map((edge) => [paddings[edge], insets[edge]])),
    [edges, insets],
  );
  return <View {...props} style={[padding, style]} />;
}

/** The same, and fills its parent. What scrolls inside needs no more room at these edges. */
export const SafeAreaView = ({ edges = allEdges, style, children, ...props }: SafeAreaProps) => (
  <SafeAreaBox {...props} edges={edges} style={[styles.fill, style]}>
    <AppliedEdges edges={edges}>{children}</AppliedEdges>
  </SafeAreaBox>
);
const styles = StyleSheet.create({ fill: { flex: 1 } });

/** The edges that a row reaches when the phone lies on its side. */
export const sideEdges = ['left', 'right'] as const satisfies readonly Edge[];

/** One device pixel more than the thinnest line that the display can draw. */
export function useDividerHeight(): number {
  const { pixelRatio } = windowSize.get();
  return (StyleSheet.hairlineWidth * pixelRatio + 1) / pixelRatio;
}
