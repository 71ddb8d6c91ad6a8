import type { ReadonlySignal } from '@preact/signals-core';
import { useMemo } from 'react';
import { type DeviceValue, useDeviceValue } from './deviceValue';

/** The present value, if there is a signal; the component draws again when it changes. */
export function useSignalValue<T>(signal: ReadonlySignal<T>): T;
export function useSignalValue<T>(signal?: ReadonlySignal<T>): T | undefined;
export function useSignalValue<T>(signal?: ReadonlySignal<T>): T | undefined {
  const value = useMemo<DeviceValue<T | undefined>>(
    () => ({
      get: () => signal?.peek(),
      subscribe: (listener) => signal?.subscribe(listener) ?? (() => {}),
    }),
    [signal],
  );
  return useDeviceValue(value);
}
