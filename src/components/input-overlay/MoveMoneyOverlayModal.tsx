import { AppProvider, useSinglePress } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { keyboard, useDeviceValue, windowSize } from '@ledgora/platform';
import { ModalWindow } from '@ledgora/platform/components';
import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useSideInsets } from '#components/screen-state';

const MOTION_MS = 320;

interface MoveMoneyOverlayModalProps {
  children: ReactNode;
  visible: boolean;
  /** The label for screen readers. */
  label: string;
  /** The backdrop or the back button was pressed. */
  onClose: () => void;
  backdropAccessibilityLabel: string;
  backdropTestID?: string;
}

/** A small card that rises over the dimmed app and stays above the keyboard. */
export function MoveMoneyOverlayModal({
  children,
  visible,
  label,
  onClose,
  backdropAccessibilityLabel,
  backdropTestID,
}: MoveMoneyOverlayModalProps) {
  const theme = useValtrioTheme();
  const { height } = useDeviceValue(windowSize);
  const [isMounted, setMounted] = useState(visible);
  const progress = useSharedValue(0);
  const { press: pressBackdrop } = useSinglePress(onClose);
  if (visible && !isMounted) setMounted(true);

  useEffect(() => {
    if (visible) progress.value = 0;
    progress.value = withTiming(visible ? 1 : 0, { duration: MOTION_MS }, (finished) => {
      if (finished && !visible) scheduleOnRN(setMounted, false);
    });
  }, [visible, progress]);

  const backdrop = useAnimatedStyle(() => ({ opacity: progress.value }));
  const card = useAnimatedStyle(() => ({
    opacity: progress.value,
    transform: [{ translateY: ((1 - progress.value) * height) / 2 }],
  }));

  return (
    <ModalWindow
      visible={isMounted}
      label={label}
      isLeaving={!visible}
      onRequestClose={() => visible && onClose()}
    >
      <AppProvider theme={theme} androidSafeAreaEnabled>
        <View style={[styles.layer, { pointerEvents: visible ? 'box-none' : 'none' }]}>
          <Animated.View style={[StyleSheet.absoluteFill, backdrop]}>
            <Pressable
              testID={backdropTestID}
              accessibilityRole="button"
              accessibilityLabel={backdropAccessibilityLabel}
              onPress={() => pressBackdrop()}
              style={[styles.layer, { backgroundColor: theme.colors['special-scrim'] }]}
            />
          </Animated.View>
          <AboveKeyboard>
            <Animated.View style={card}>{children}</Animated.View>
          </AboveKeyboard>
        </View>
      </AppProvider>
    </ModalWindow>
  );
}

function AboveKeyboard({ children }: { children: ReactNode }) {
  const { spacing, durations } = useValtrioTheme();
  const covered = Math.max(useDeviceValue(keyboard.height), useSafeAreaInsets().bottom);
  const paddingBottom = useSharedValue(covered);
  useEffect(() => {
    paddingBottom.value = withTiming(covered, { duration: durations.md });
  }, [covered, paddingBottom, durations]);
  const place = useAnimatedStyle(() => ({ paddingBottom: paddingBottom.value }));
  return (
    // Not animated itself: in a browser an animated view would block presses on the backdrop.
    <View style={[styles.place, useSideInsets()]}>
      <Animated.View style={place}>
        <View style={{ padding: spacing['200'] }}>{children}</View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1 },
  place: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
});
