import { screenReader } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import type { ScreenProps } from '#core/navigation';
import { sheetDetents } from './sheetDetents';

/**
 * The part of the sheet that can be seen. The system lays a sheet out as high as it can stand: what
 * isn't drawn up yet hangs below the edge of the screen, and with it a footer.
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
