import type { AppTheme, KitTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { ModalWindow } from '@ledgora/platform/components';
import { type ReactNode, type RefObject, useEffect, useState } from 'react';
import {
  type HostInstance,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Box } from '../box';
import { AppProvider } from '../layout/AppProvider';
import { useSafeAreaInsets } from '../layout/safeArea';
import { useSinglePress } from '../touchable/useSinglePress';
import { calculatePosition } from './calculatePosition';
import { measureForModalAnchor } from './measureForModalAnchor';

const OPENING_MS = 150;
/** How long the closing animation takes, in milliseconds. */
export const ANIMATION_DURATION_OUT = 100;
const INITIAL_SCALE = 0.95;

export interface AnchoredPanelProps {
  active: boolean;
  /** The panel's name for screen readers in a browser, usually that of the button that opens it. */
  label?: string;
  anchorRef: RefObject<HostInstance | null>;
  onClose: () => void;
  /** Decides whether the panel fits below its anchor. */
  contentHeight: number;
  /** The space between the anchor and the panel, in points. */
  gap: number;
  /** The theme inside: the kit's `Popover` has the kit's own, that of the app has the app's. */
  theme: AppTheme | KitTheme;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A panel beside an element, over everything else. */
export function AnchoredPanel({
  active,
  label,
  anchorRef,
  onClose,
  contentHeight,
  gap,
  theme,
  style: look,
  children,
}: AnchoredPanelProps) {
  const { width: screenWidth, height: screenHeight } = useDeviceValue(windowSize);
  const { top: safeAreaTop, bottom: safeAreaBottom } = useSafeAreaInsets();
  const screenPadding = theme.spacing['200'];
  const platformBottomSpacing = theme.spacing['1000'];
  const [position, setPosition] = useState<ReturnType<typeof calculatePosition>>();
  const { isMounted, style } = useTransition(active);
  // The second tap on the button that has opened it falls here.
  const { press: pressBackdrop } = useSinglePress(onClose);

  useEffect(() => {
    const anchor = anchorRef.current;
    if (!active || !anchor) return;
    let isWanted = true;
    measureForModalAnchor(anchor).then(
      (activatorMeasurements) => {
        if (!isWanted) return;
        setPosition(
          calculatePosition({
            activatorMeasurements,
            contentHeight,
            popoverSpacing: gap,
            safeAreaTop,
            safeAreaBottom,
            screenHeight,
            screenPadding,
            screenWidth,
            platformBottomSpacing,
          }),
        );
      },
      () => {},
    );
    return () => {
      isWanted = false;
    };
  }, [
    active,
    anchorRef,
    contentHeight,
    gap,
    safeAreaTop,
    safeAreaBottom,
    screenHeight,
    screenPadding,
    screenWidth,
    platformBottomSpacing,
  ]);

  return (
    <ModalWindow
      visible={isMounted && !!position}
      label={label}
      isLeaving={!active}
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={onClose}
    >
      <AppProvider theme={theme} androidSafeAreaEnabled>
        <Box flex={1}>
          <Pressable
            testID="popover-backdrop"
            aria-hidden
            // Focus goes to the content instead.
            tabIndex={-1}
            importantForAccessibility="no"
            onPress={() => pressBackdrop()}
            style={[StyleSheet.absoluteFill, { cursor: 'auto' }]}
          />
          {position && (
            <Box
              pointerEvents="box-none"
              position="absolute"
              top={position.top}
              bottom={safeAreaBottom + screenPadding}
              left={screenPadding}
              right={screenPadding}
              flexDirection="row"
              alignItems="flex-start"
              justifyContent="flex-end"
            >
              <Animated.View
                style={[
                  { minWidth: 0.45 * screenWidth, maxWidth: '100%', maxHeight: '100%' },
                  look,
                  style,
                ]}
              >
                <ScrollView>{children}</ScrollView>
              </Animated.View>
              {/* Aligns the panel with its anchor, and shrinks if that would push the panel off the screen. */}
              <Box pointerEvents="none" flexShrink={1} width={position.right - screenPadding} />
            </Box>
          )}
        </Box>
      </AppProvider>
    </ModalWindow>
  );
}

function useTransition(active: boolean) {
  const transition = useSharedValue(0);
  const [isClosed, setClosed] = useState(!active);
  useEffect(() => {
    if (active) {
      setClosed(false);
      transition.value = withTiming(1, { duration: OPENING_MS });
      return;
    }
    // A panel that is opened again while it closes stays mounted.
    transition.value = withTiming(0, { duration: ANIMATION_DURATION_OUT }, (finished) => {
      if (finished) scheduleOnRN(setClosed, true);
    });
  }, [active, transition]);
  const style = useAnimatedStyle(() => ({
    opacity: transition.value,
    transform: [{ scale: INITIAL_SCALE + (1 - INITIAL_SCALE) * transition.value }],
  }));
  return { isMounted: active || !isClosed, style };
}
