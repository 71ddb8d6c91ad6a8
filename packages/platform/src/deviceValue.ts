import { useSyncExternalStore } from 'react';

/** Something that the phone knows and that may change while the app runs. */
export interface DeviceValue<T> {
  /** The same object until the value changes. */
  get(): T;
  /** Calls back after every change; gives the function that ends it. */
  subscribe(listener: (value: T) => void): () => void;
}

/** The present value; the component draws again when it changes. */
export function useDeviceValue<T>({ subscribe, get }: DeviceValue<T>): T {
  return useSyncExternalStore(subscribe, get, get);
}
