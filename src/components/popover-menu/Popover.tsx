import { AppProvider, Box, useSinglePress } from '@ledgora/design-kit';
import { type AppTheme, type SpacingKey, useValtrioTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { ModalWindow } from '@ledgora/platform/components';
import { type ReactNode, type RefObject, useEffect, useState } from 'react';
import { type HostInstance, Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { calculatePosition } from './calculatePosition';
import { measureForModalAnchor } from './measureForModalAnchor';

const OPENING_MS = 150;
/** How long a popover takes to leave. */
export const ANIMATION_DURATION_OUT = 100;
const INITIAL_SCALE = 0.95;

export interface PopoverProps {
  children: ReactNode;
  active: boolean;
  activator: ReactNode;
  onClose: () => void;
  contentHeight: number;
  spacing?: SpacingKey<AppTheme>;
  anchorRef: RefObject<HostInstance | null>;
}

/** Content that opens beside its activator, over everything else. */
export function Popover({
  children,
  active,
  activator,
  onClose,
  contentHeight,
  spacing = '200',
  anchorRef,
}: PopoverProps) {
  const theme = useValtrioTheme();
  const { width: screenWidth, height: screenHeight } = useDeviceValue(windowSize);
  const { bottom: safeAreaBottom } = useSafeAreaInsets();
  const popoverSpacing = theme.spacing[spacing];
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
            popoverSpacing,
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
    popoverSpacing,
    safeAreaBottom,
    screenHeight,
    screenPadding,
    screenWidth,
    platformBottomSpacing,
  ]);

  return (
    <>
      {activator}
      <ModalWindow
        visible={isMounted && !!position}
        supportedOrientations={['portrait', 'landscape']}
        onRequestClose={onClose}
      >
        <AppProvider theme={theme} androidSafeAreaEnabled>
          <Box flex={1}>
            <Pressable
              testID="popover-backdrop"
              aria-hidden
              // The focus goes to the content.
              tabIndex={-1}
              importantForAccessibility="no"
              onPress={() => pressBackdrop()}
              style={[StyleSheet.absoluteFill, { cursor: 'auto' }]}
            />
            {position && (
              <Animated.View
                style={[
                  {
                    ...position,
                    position: 'absolute',
                    minWidth: 0.45 * screenWidth,
                    borderRadius: theme.borderRadii['rounded-sm'],
                    borderCurve: 'continuous',
                    backgroundColor: theme.colors['surface-elevated-on-base'],
                    boxShadow: `0 0 12px ${theme.colors['special-shadow-default']}`,
                    overflow: 'hidden',
                  },
                  style,
                ]}
              >
                {children}
              </Animated.View>
            )}
          </Box>
        </AppProvider>
      </ModalWindow>
    </>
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
    // An interrupted closing is an opening.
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
