import { useDeviceValue } from '@ledgora/platform';
import type { ReadonlySignal } from '@preact/signals-core';
import { useMemo } from 'react';

/** The present value; the component draws again when it changes. */
export const useSignalValue = <T>(signal: ReadonlySignal<T>): T =>
  useDeviceValue(
    useMemo(
      () => ({ get: () => signal.peek(), subscribe: (listener) => signal.subscribe(listener) }),
      [signal],
    ),
  );
