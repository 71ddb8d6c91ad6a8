import { windowSize } from '@ledgora/platform';
import { useContext, useMemo } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { type EdgeInsets, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { AppliedEdges, type Edge } from './AppliedEdges';
import { useAndroidSafeAreaEnabled } from './AppProvider';

export { SafeAreaProvider } from '@ledgora/platform/components';

const noInsets: EdgeInsets = { top: 0, bottom: 0, left: 0, right: 0 };

/** The insets of the phone's bars, or zeros where the kit doesn't need to apply them. */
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

/**
 * A `SafeAreaBox` that fills its parent. Scrolling content inside adds no insets at these edges.
 */
export const SafeAreaView = ({ edges = allEdges, style, children, ...props }: SafeAreaProps) => (
  <SafeAreaBox {...props} edges={edges} style={[styles.fill, style]}>
    <AppliedEdges edges={edges}>{children}</AppliedEdges>
  </SafeAreaBox>
);
const styles = StyleSheet.create({ fill: { flex: 1 } });

/** The edges at which rows need insets in landscape. */
export const sideEdges = ['left', 'right'] as const satisfies readonly Edge[];

/** One device pixel thicker than the thinnest line that the display can draw. */
export function useDividerHeight(): number {
  const { pixelRatio } = windowSize.get();
  return (StyleSheet.hairlineWidth * pixelRatio + 1) / pixelRatio;
}
