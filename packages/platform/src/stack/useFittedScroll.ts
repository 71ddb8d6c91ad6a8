import { keyboard, useDeviceValue, windowSize } from '@ledgora/platform';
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
  const [ownHeight, setOwnHeight] = useState(0);

  const free = height - top - keyboardHeight;
  // A sheet moves up only while the keyboard opens, by a distance that depends on its height at that time. The part that
  // stays behind the keyboard has to be empty: making the sheet lower afterwards would only move its top down.
  const raised = Math.max(0, height - ownHeight - marginBelow - bottom);
  const covered = keyboardHeight - marginBelow - raised;
  return {
    onLayout(event) {
      if (!keyboard.height.get()) setOwnHeight(event.nativeEvent.layout.height);
    },
    style:
      covered > 0
        ? { maxHeight: Math.min(ownHeight - covered, free), marginBottom: covered }
        : { maxHeight: free - marginBelow },
  };
}
