import { useSyncExternalStore } from 'react';

/** A value of the phone that may change while the app runs. */
export interface DeviceValue<T> {
  /** The same object until the value changes. */
  get(): T;
  /** Calls back after every change, until the returned function is called. */
  subscribe(listener: (value: T) => void): () => void;
}

/** Returns the current value, and redraws the component when it changes. */
export function useDeviceValue<T>({ subscribe, get }: DeviceValue<T>): T {
  return useSyncExternalStore(subscribe, get, get);
}
