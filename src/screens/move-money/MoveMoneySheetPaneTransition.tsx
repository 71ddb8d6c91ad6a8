import { useDebouncedPresses } from '@ledgora/platform';
import { type ReactNode, useEffect, useRef } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import Animated, {
  FadeIn,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { SHEET_PANE_HEIGHT_ANIMATION, SHEET_PANE_TRANSITION_ANIMATION } from './motion';

/** No height is imposed before the first pane has been measured. */
const UNMEASURED_HEIGHT = -1;
/** Only the duration is needed: the easing is the default of fades. */
const { duration } = SHEET_PANE_TRANSITION_ANIMATION;

/** Fades from one pane to the next while the sheet changes to the new pane's height. */
export function MoveMoneySheetPaneTransition({
  pane,
  isSheetLeaving,
  children,
}: {
  pane: string;
  isSheetLeaving: boolean;
  children: ReactNode;
}) {
  const contentHeight = useSharedValue(UNMEASURED_HEIGHT);
  const lastHeight = useRef(UNMEASURED_HEIGHT);
  const isFirstPane = useRef(true);
  useEffect(() => {
    isFirstPane.current = false;
  }, []);
  useDebouncedPresses(pane);

  function followPane({ nativeEvent }: LayoutChangeEvent) {
    const { height } = nativeEvent.layout;
    if (height === lastHeight.current) return;
    contentHeight.value =
      lastHeight.current === UNMEASURED_HEIGHT
        ? height
        : withSpring(height, SHEET_PANE_HEIGHT_ANIMATION);
    lastHeight.current = height;
  }
  const area = useAnimatedStyle(() => ({
    height: contentHeight.value === UNMEASURED_HEIGHT ? undefined : contentHeight.value,
  }));

  return (
    <Animated.View
      testID="MoveMoneySheetPaneTransition"
      style={[{ overflow: 'hidden', justifyContent: 'flex-end' }, area]}
    >
      <Animated.View
        key={pane}
        testID="MoveMoneySheetActivePane"
        entering={isFirstPane.current ? undefined : FadeIn.duration(duration)}
        // In a browser, a pane that animates its own exit reappears above the form that covers it.
        exiting={isSheetLeaving ? undefined : FadeOut.duration(duration)}
        onLayout={followPane}
      >
        {children}
      </Animated.View>
    </Animated.View>
  );
}
