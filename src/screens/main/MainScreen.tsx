import { Box } from '@ledgora/design-kit';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { sheetProgress } from '#components/main-sheet';
import { screenCornerRadius } from '#components/screen';
import { AccountGate } from './AccountGate';

const SCALE_UNDER_SHEET = 0.94;

/** The tabs, which belong to one business. They shrink a little behind an open sheet. */
export function MainScreen() {
  const style = useAnimatedStyle(() => ({
    borderRadius: screenCornerRadius * sheetProgress.value,
    transform: [{ scale: interpolate(sheetProgress.value, [0, 1], [1, SCALE_UNDER_SHEET]) }],
  }));
  return (
    <Box flex={1}>
      <Animated.View style={[{ flex: 1, overflow: 'hidden' }, style]}>
        <AccountGate />
      </Animated.View>
    </Box>
  );
}
