import { Box } from '@ledgora/design-kit';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** A lower window has no room above the keypad. */
const LEAST_HEIGHT = 480;

/** Whether the keypad takes the right half of the window, as on a phone that lies on its side. */
export function useIsKeypadBeside() {
  const { width, height } = useDeviceValue(windowSize);
  return height < LEAST_HEIGHT && width > height;
}

/** With less height than this the keypad would hide whom the money goes to. */
const LEAST_USUAL_HEIGHT = 640;

/** Whether what stands above the keypad, or beside it, has to do with less room. */
export function useIsLow() {
  const { top, bottom } = useSafeAreaInsets();
  return useDeviceValue(windowSize).height - top - bottom < LEAST_USUAL_HEIGHT;
}

interface KeypadFormProps {
  /** What is typed, and what it is for. */
  children: ReactNode;
  /** Absent while there is nothing to type. */
  keypad?: ReactNode;
  /** Holds the button that leads on. */
  foot: ReactNode;
}

/** Keeps what is typed in sight, above the keypad or beside it. */
export function KeypadForm({ children, keypad, foot }: KeypadFormProps) {
  const isBeside = useIsKeypadBeside();
  return (
    <Box flex={1} style={isBeside && !!keypad && styles.leftHalf}>
      <Box flex={1}>{children}</Box>
      <Box style={isBeside && styles.rightHalf}>{keypad}</Box>
      {foot}
    </Box>
  );
}

const styles = StyleSheet.create({
  leftHalf: { paddingRight: '50%' },
  rightHalf: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    width: '50%',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
});
