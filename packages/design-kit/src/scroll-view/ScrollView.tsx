import { type Ref, useEffect, useImperativeHandle } from 'react';
import {
  type ScrollViewProps as PlatformProps,
  ScrollView as PlatformScrollView,
} from 'react-native';
import { GestureDetector, type GestureType } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { Box } from '../box';
import { AppliedEdges, type Edge, useAppliedEdges } from '../layout/AppliedEdges';
import { useAndroidSafeAreaEnabled } from '../layout/AppProvider';
import { SafeAreaBox } from '../layout/safeArea';
import { useFocusedSheetList } from '../sheet/focusedSheetList';
import { TopShadow } from './TopShadow';
import { type ScrollViewInstance, useHeaderShadow } from './useHeaderShadow';

const upright = ['top', 'bottom'] as const;
const across = ['left', 'right'] as const;
const none = [] as const;

export interface ScrollViewProps extends Omit<PlatformProps, 'scrollIndicatorInsets'> {
  ref?: Ref<ScrollViewInstance>;
  /** By default, shown if the scroll view starts right below a header. */
  shadow?: boolean;
  /** The gesture works on the whole of the scroll view. */
  gesture?: GestureType;
}

/** Scrolls its content and keeps both ends clear of the phone's bars. */
export function ScrollView({
  ref,
  shadow: asksForShadow,
  gesture,
  contentInsetAdjustmentBehavior = 'automatic',
  contentContainerStyle,
  onLayout,
  onScroll,
  scrollEventThrottle,
  children,
  ...scroll
}: ScrollViewProps) {
  const { scroller, shadow, isUsed, props } = useHeaderShadow(asksForShadow, {
    onLayout,
    onScroll,
    scrollEventThrottle,
  });
  useImperativeHandle(ref, () => scroller.current as ScrollViewInstance, [scroller]);
  const isSafeAreaEnabled = useAndroidSafeAreaEnabled();
  const applied = useAppliedEdges();
  const sheet = useFocusedSheetList();
  const setHasScrollView = sheet?.setHasScrollView;
  useEffect(() => setHasScrollView?.(true), [setHasScrollView]);

  const adjusts = contentInsetAdjustmentBehavior !== 'never';
  const [first, last] = scroll.horizontal ? across : upright;
  const view = (
    <PlatformScrollView
      {...scroll}
      {...props}
      ref={scroller}
      contentInsetAdjustmentBehavior="never"
      contentContainerStyle={[
        contentContainerStyle,
        sheet && { paddingBottom: sheet.nativeSafeArea.bottom },
      ]}
    >
      {isSafeAreaEnabled && adjusts && <Spacer edge={first} applied={applied} />}
      {children}
      {isSafeAreaEnabled && adjusts && <Spacer edge={last} applied={applied} />}
    </PlatformScrollView>
  );
  return (
    <>
      {isUsed && <TopShadow ref={shadow} />}
      <AppliedEdges edges={adjusts ? (scroll.horizontal ? across : upright) : none}>
        {gesture ? <GestureDetector gesture={gesture}>{view}</GestureDetector> : view}
      </AppliedEdges>
    </>
  );
}

/** A scroll view for styles and scroll handlers that run on the UI thread. */
export const AnimatedScrollView = Animated.createAnimatedComponent(ScrollView);

/** The inset of one edge, unless a parent has already applied it. */
const Spacer = ({ edge, applied }: { edge: Edge; applied: readonly Edge[] }) => (
  <Box collapsable={false}>
    <SafeAreaBox edges={applied.includes(edge) ? none : [edge]} />
  </Box>
);
