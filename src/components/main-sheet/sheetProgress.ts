import { useValtrioTheme } from '@ledgora/design-tokens';
import type { ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { makeMutable, withTiming } from 'react-native-reanimated';

/** How far a sheet has opened over the main screen, from 0 to 1. */
export const sheetProgress = makeMutable(0);

/** Scales the main screen down while this sheet is open. */
export function useMainScreenFormSheetListeners<List extends ParamListBase>(
  navigation: NativeStackNavigationProp<List, keyof List>,
) {
  const { durations, easings } = useValtrioTheme();
  useEffect(() => {
    const moveTo = (progress: number) => {
      sheetProgress.value = withTiming(progress, {
        duration: durations.lg,
        easing: easings.standard,
      });
    };
    let isLeaving = false;
    // A sheet whose code loads late mounts after its first `transitionStart`.
    moveTo(1);
    const ends = [
      navigation.addListener('transitionStart', ({ data }) => {
        if (!data.closing) return moveTo(1);
        moveTo(0);
        // Also sent when the user only pulls at the sheet, which springs back unless it is removed
        // now.
        setTimeout(() => {
          if (!isLeaving) moveTo(1);
        });
      }),
      navigation.addListener('beforeRemove', () => {
        isLeaving = true;
        moveTo(0);
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, [navigation, durations, easings]);
}
