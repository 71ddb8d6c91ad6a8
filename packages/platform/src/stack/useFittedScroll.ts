import { keyboard, phone, reduceMotion, useDeviceValue, windowSize } from '@ledgora/platform';
import { useState } from 'react';
import type { ScrollViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/**
 * Props for the scroll view of a sheet that is as high as its content. Such a sheet would grow beyond the screen and
 * behind the keyboard, and never scroll. `marginBelow` is the space that the sheet keeps free below the scroll view.
 */
export function useFittedScroll(marginBelow: number): Pick<ScrollViewProps, 'onLayout' | 'style'> {
  const { height } = useDeviceValue(windowSize);
  const { top, bottom } = useSafeAreaInsets();
  const keyboardHeight = useDeviceValue(keyboard.height);
  const staysStill = useDeviceValue(reduceMotion);
  const [ownHeight, setOwnHeight] = useState(0);

  const free = height - top - keyboardHeight;
  // Before Android 11 and without motion, a sheet moves up only once, by a distance that depends on its height when the
  // keyboard opens. The part that stays behind the keyboard has to be empty: making the sheet lower would only move its
  // top down.
  const movesOnce = phone.version < 30 || staysStill;
  const raised = Math.max(0, height - ownHeight - marginBelow - bottom);
  const covered = keyboardHeight - marginBelow - raised;
  return {
    onLayout(event) {
      if (!keyboard.height.get()) setOwnHeight(event.nativeEvent.layout.height);
    },
    style:
      movesOnce && covered > 0
        ? { maxHeight: Math.min(ownHeight - covered, free), marginBottom: covered }
        : { maxHeight: free - marginBelow },
  };
}
