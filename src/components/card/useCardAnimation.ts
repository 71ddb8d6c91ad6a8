import { useValtrioTheme } from '@ledgora/design-tokens';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** Animates a card's height after a change of its content, or fades the card out. */
export function useCardAnimation(children: ReactNode) {
  const { durations, easings } = useValtrioTheme();
  const height = useSharedValue(0);
  /** While it is set, the card has the animated height instead of its content's. */
  const isHeld = useSharedValue(false);
  const cardOpacity = useSharedValue(1);
  const snapshotOpacity = useSharedValue(0);
  /** The old content, which is drawn above the new one while it fades out. */
  const [snapshot, setSnapshot] = useState<ReactNode>(null);
  const measured = useRef(0);
  const heightBefore = useRef(0);
  const isUpdatePending = useRef(false);
  const latestChildren = useRef(children);
  latestChildren.current = children;

  const [actions] = useState(() => ({
    prepareUpdate() {
      heightBefore.current = measured.current;
      height.value = measured.current;
      isHeld.value = true;
      isUpdatePending.current = true;
      snapshotOpacity.value = 1;
      setSnapshot(latestChildren.current);
    },
    dismiss(onDismissed: () => void = () => {}) {
      isUpdatePending.current = false;
      height.value = measured.current;
      isHeld.value = true;
      const timing = { duration: durations.sm };
      cardOpacity.value = withTiming(0, timing);
      height.value = withTiming(0, timing, (finished) => {
        if (finished) scheduleOnRN(onDismissed);
      });
    },
    removeSnapshot() {
      if (isUpdatePending.current) isHeld.value = false;
      isUpdatePending.current = false;
      setSnapshot(null);
    },
    handleInnerLayout({ nativeEvent }: LayoutChangeEvent) {
      measured.current = nativeEvent.layout.height;
      if (!isUpdatePending.current) return;
      isUpdatePending.current = false;
      if (measured.current === heightBefore.current) {
        isHeld.value = false;
        return;
      }
      const timing = { duration: durations.md, easing: easings.standard };
      height.value = withTiming(measured.current, timing, (finished) => {
        if (finished) isHeld.value = false;
      });
    },
  }));

  useEffect(() => {
    if (snapshot === null) return;
    const timing = { duration: durations.sm, easing: easings.standard };
    snapshotOpacity.value = withTiming(0, timing, (finished) => {
      if (finished) scheduleOnRN(actions.removeSnapshot);
    });
  }, [snapshot, snapshotOpacity, durations, easings, actions]);

  return {
    ...actions,
    snapshot,
    // Not `undefined`: in a browser a missing height would keep its last value.
    shadowStyle: useAnimatedStyle(() => ({
      opacity: cardOpacity.value,
      height: isHeld.value ? height.value : 'auto',
    })),
    clipStyle: useAnimatedStyle(() =>
      isHeld.value
        ? { height: height.value, overflow: 'hidden' }
        : { height: 'auto', overflow: 'visible' },
    ),
    snapshotStyle: useAnimatedStyle(() => ({ opacity: snapshotOpacity.value })),
  };
}
