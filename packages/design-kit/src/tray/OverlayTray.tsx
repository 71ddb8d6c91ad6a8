import { useDeviceValue, windowSize } from '@ledgora/platform';
import { ModalWindow } from '@ledgora/platform/components';
import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { Pressable, ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { ReanimatedBox } from '../box';
import { useSafeAreaInsets } from '../layout/safeArea';
import { useSinglePress } from '../touchable';
import {
  CONTENT_VERTICAL_SPACING,
  GESTURE_CONFIG,
  MAX_CONTENT_HEIGHT,
  OVERLAY_TRAY_BACKDROP_COLOR,
  PULL_THRESHOLD,
  VELOCITY_THRESHOLD,
} from './constants';
import { OverlayTrayHeader } from './OverlayTrayHeader';

const TrayEnabledContext = createContext(false);

/** Whether the kit's components open trays where they would else open sheets. */
export const useOverlayTrayEnabled = () => useContext(TrayEnabledContext);

export const OverlayTrayEnabledProvider = ({
  enabled = true,
  children,
}: {
  enabled?: boolean;
  children?: ReactNode;
}) => <TrayEnabledContext value={enabled}>{children}</TrayEnabledContext>;

/** Marks what a tray belongs to: its field and the tray itself. A tray opens in a window of its own. */
export const OverlayTrayProvider = ({ children }: { children?: ReactNode }) => children;

export interface OverlayTrayProps {
  visible: boolean;
  title?: string;
  /** Called when the user closes the tray. The parent then sets `visible` to false. */
  onDismiss?: () => void;
  showDragIndicator?: boolean;
  children?: ReactNode;
}

/** A panel that slides up from the bottom of the screen. Dragging its title down closes it. */
export function OverlayTray({
  visible,
  title,
  onDismiss,
  showDragIndicator = true,
  children,
}: OverlayTrayProps) {
  const insets = useSafeAreaInsets();
  const { height: far } = useDeviceValue(windowSize);
  const [isShown, setIsShown] = useState(visible);
  const position = useSharedValue(far);
  const height = useSharedValue(far);
  const showGrabber = useSharedValue(showDragIndicator);
  const { press: pressBackdrop } = useSinglePress(() => onDismiss?.());
  if (visible && !isShown) setIsShown(true);

  useEffect(() => {
    if (visible) position.value = withSpring(0, GESTURE_CONFIG.springConfigOpen);
    else
      position.value = withTiming(far, { duration: 200, easing: Easing.in(Easing.quad) }, () =>
        // Also when another pull interrupts the animation: the tray would stay, and nothing could close it.
        scheduleOnRN(setIsShown, false),
      );
  }, [visible, far, position]);

  const pull = useMemo(
    () =>
      Gesture.Pan()
        .activeOffsetY([-PULL_THRESHOLD, PULL_THRESHOLD])
        .onUpdate(({ translationY }) => {
          // Dragging up moves the tray only a little, since there is nothing more to show.
          position.value = translationY > 0 ? translationY : translationY / 8;
        })
        .onEnd(({ translationY, velocityY }) => {
          const closes = velocityY > VELOCITY_THRESHOLD || translationY > height.value / 2;
          if (closes && onDismiss) scheduleOnRN(onDismiss);
          else position.value = withSpring(0, GESTURE_CONFIG.springConfigDrag);
        }),
    [position, height, onDismiss],
  );
  const panel = useAnimatedStyle(() => ({ transform: [{ translateY: position.value }] }));
  const backdrop = useAnimatedStyle(() => ({
    opacity: Math.max(0, Math.min(1, 1 - position.value / Math.max(height.value, 1))),
  }));

  return (
    <ModalWindow
      visible={isShown}
      label={title}
      isLeaving={!visible}
      onRequestClose={() => onDismiss?.()}
    >
      <GestureHandlerRootView style={styles.fill}>
        <ReanimatedBox style={[StyleSheet.absoluteFill, styles.backdrop, backdrop]}>
          <Pressable
            aria-hidden
            // Focus goes to the content instead.
            tabIndex={-1}
            importantForAccessibility="no"
            style={styles.fill}
            onPress={() => pressBackdrop()}
          />
        </ReanimatedBox>
        <ReanimatedBox
          accessibilityViewIsModal
          accessibilityLabel={title}
          onLayout={({ nativeEvent }) => {
            height.value = nativeEvent.layout.height;
          }}
          position="absolute"
          left={0}
          right={0}
          bottom={0}
          backgroundColor="bg"
          borderTopLeftRadius="extraExtraLarge"
          borderTopRightRadius="extraExtraLarge"
          style={[
            {
              maxHeight: Math.min(
                MAX_CONTENT_HEIGHT + insets.bottom,
                far - insets.top - CONTENT_VERTICAL_SPACING,
              ),
              paddingBottom: CONTENT_VERTICAL_SPACING + insets.bottom,
              paddingLeft: insets.left,
              paddingRight: insets.right,
            },
            panel,
          ]}
        >
          {/* Only around the title: around the content, it would keep lists from scrolling on a phone. */}
          <GestureDetector gesture={pull}>
            <View collapsable={false} style={styles.head}>
              <OverlayTrayHeader
                title={title}
                showGrabber={showGrabber}
                alwaysExpandable={showDragIndicator}
                onDismiss={onDismiss}
              />
            </View>
          </GestureDetector>
          {children}
        </ReanimatedBox>
      </GestureHandlerRootView>
    </ModalWindow>
  );
}

/** Content that may be longer than a tray. */
export const OverlayTrayScrollable = (props: ScrollViewProps) => (
  <ScrollView bounces={false} {...props} style={[{ flexShrink: 1 }, props.style]} />
);
export const OverlayTrayScrollableProvider = ({ children }: { children?: ReactNode }) => children;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  backdrop: { backgroundColor: OVERLAY_TRAY_BACKDROP_COLOR },
  head: { paddingTop: CONTENT_VERTICAL_SPACING },
});
