import { screenReader, useDeviceValue, windowSize } from '@ledgora/platform';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SheetSurroundings } from './sheetOptions';

/** The phone's state that `sheetOptions` depends on. The caller renders again when it changes. */
export function useSheetSurroundings(): SheetSurroundings {
  const { height } = useDeviceValue(windowSize);
  const { top } = useSafeAreaInsets();
  return { height, top, isRead: useDeviceValue(screenReader) };
}
