import { createEvent } from '../event';

/** A setting of the simulated phone that users and tests can change while the app runs. */
export interface Setting<T> {
  get(): T;
  set(value: T): void;
  /** Restores the value of a fresh phone. Listeners stay. */
  reset(): void;
  /** Calls back after every change, until the returned function is called. */
  subscribe(listener: (value: T) => void): () => void;
}

const storageKey = 'ledgora-simulator';
const readKept = () => JSON.parse(globalThis.sessionStorage?.getItem(storageKey) ?? '{}');
const kept = readKept();
const settings: { name: string | null; setting: Setting<unknown> }[] = [];

/** A setting without a name isn't kept when the page is reloaded. */
export function createSetting<T>(name: string | null, initial: T): Setting<T> {
  const changed = createEvent<void>();
  let value: T = name !== null && name in kept ? kept[name] : initial;
  const setting: Setting<T> = {
    get: () => value,
    set(next) {
      if (Object.is(next, value)) return;
      value = next;
      changed.emit();
    },
    reset: () => setting.set(initial),
    // Passes the current value: an earlier listener may have changed it again.
    subscribe: (listener) => changed.subscribe(() => listener(value)),
  };
  settings.push({ name, setting: setting as Setting<unknown> });
  return setting;
}

export function resetSettings() {
  globalThis.sessionStorage?.removeItem(storageKey);
  for (const { setting } of settings) setting.reset();
}

/** Keeps the current settings, or only those named, when this browser tab is reloaded. */
export function keepSettings(...names: string[]) {
  const values = settings.flatMap(({ name, setting }) =>
    name && (!names.length || names.includes(name)) ? [[name, setting.get()]] : [],
  );
  const all = { ...readKept(), ...Object.fromEntries(values) };
  globalThis.sessionStorage?.setItem(storageKey, JSON.stringify(all));
}
