import { Box } from '@ledgora/design-kit';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useRegisterFixedFoot } from '#components/screen-state';
import { getNumericKeypadKeySize } from './NumericKeypad';

/** The window height below which no form fits above the keypad. */
const MIN_HEIGHT = 480;

/** Whether the keypad is in the right half of the window, as on a phone in landscape or in split screen. */
export function useIsKeypadBeside() {
  const { width, height } = useDeviceValue(windowSize);
  return height < MIN_HEIGHT && width / 2 >= 3 * getNumericKeypadKeySize(height).keySize;
}

/** The window height below which the keypad would hide the payee. */
const MIN_USUAL_HEIGHT = 640;

/** Whether the window is so low that the form has to take less height. */
export function useIsLow() {
  const { top, bottom } = useSafeAreaInsets();
  return useDeviceValue(windowSize).height - top - bottom < MIN_USUAL_HEIGHT;
}

interface KeypadFormProps {
  /** The amount, and the fields above it. */
  children: ReactNode;
  /** Undefined while there is nothing to type. */
  keypad?: ReactNode;
  /** The button that continues. */
  foot: ReactNode;
}

/** Keeps the amount visible, above the keypad or beside it. */
export function KeypadForm({ children, keypad, foot }: KeypadFormProps) {
  const isBeside = useIsKeypadBeside();
  const [keypadHeight, measureKeypad] = useMeasuredHeight();
  const [footHeight, measureFoot] = useMeasuredHeight();
  // A toast over the keypad would take the next digits: $15 instead of $1,005.
  useRegisterFixedFoot(footHeight + (isBeside ? 0 : keypadHeight));
  return (
    <Box flex={1} style={isBeside && !!keypad && styles.leftHalf}>
      <Box flex={1}>{children}</Box>
      <Box style={isBeside && styles.rightHalf} onLayout={measureKeypad}>
        {keypad}
      </Box>
      <Box onLayout={measureFoot}>{foot}</Box>
    </Box>
  );
}

function useMeasuredHeight() {
  const [height, setHeight] = useState(0);
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
  return [height, measure] as const;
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
