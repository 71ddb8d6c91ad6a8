import type { Signal } from '@preact/signals-core';
import { isPlainObject } from './copy';

/** Counts the references to a function of the other side, which releases it when there are none. */
interface Hold {
  count: number;
  forget(): void;
}
const holds = new WeakMap<object, Hold>();

export function holdRemote(remote: object, forget: () => void) {
  holds.set(remote, { count: 0, forget });
}

function eachHold(value: unknown, act: (hold: Hold) => void, seen = new Set<unknown>()) {
  if (seen.has(value)) return;
  seen.add(value);
  const hold = typeof value === 'function' && holds.get(value);
  if (hold) act(hold);
  else if (Array.isArray(value)) for (const item of value) eachHold(item, act, seen);
  else if (isPlainObject(value)) for (const item of Object.values(value)) eachHold(item, act, seen);
}

/** Retains the functions in a value, until it is released as often as it was retained. */
export const retain = (value: unknown) => eachHold(value, (hold) => void hold.count++);

export const release = (value: unknown) =>
  eachHold(value, (hold) => {
    if (hold.count > 0 && --hold.count === 0) hold.forget();
  });

/** Retains the new value before releasing the old one: they may be the same. */
export function assignWithRetainRelease<T>(signal: Signal<T>, value: T) {
  retain(value);
  const former = signal.peek();
  signal.value = value;
  release(former);
}
