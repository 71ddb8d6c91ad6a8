import { screenReader } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import type { ScreenProps } from '#core/navigation';
import { sheetDetents } from './sheetDetents';

/**
 * Returns the visible fraction of the sheet. The system lays the sheet out at its largest height,
 * so that its lower part, with the footer, may be below the edge of the screen.
 */
export function useSheetDetent(navigation: ScreenProps<'TransactionDetails'>['navigation']) {
  // With a screen reader the sheet opens at its largest detent.
  const [index, setIndex] = useState(screenReader.get() ? sheetDetents.length - 1 : 0);
  useEffect(
    () =>
      navigation.addListener('sheetDetentChange', ({ data }) => {
        if (data.stable) setIndex(data.index);
      }),
    [navigation],
  );
  return sheetDetents[index] ?? 1;
}
