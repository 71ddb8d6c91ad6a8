/** One thing about the simulated phone that a person or a test may change while the app runs. */
export interface Setting<T> {
  get(): T;
  set(value: T): void;
  /** Back to what a fresh phone has. Listeners stay. */
  reset(): void;
  /** Calls back after every change; gives the function that ends it. */
  subscribe(listener: (value: T) => void): () => void;
}

const storageKey = 'ledgora-simulator';
const kept = JSON.parse(globalThis.sessionStorage?.getItem(storageKey) ?? '{}');
const settings: { name: string | null; setting: Setting<unknown> }[] = [];

/** A setting without a name is never kept. */
export function createSetting<T>(name: string | null, initial: T): Setting<T> {
  const listeners = new Set<(value: T) => void>();
  let value: T = name !== null && name in kept ? kept[name] : initial;
  const setting: Setting<T> = {
    get: () => value,
    set(next) {
      if (Object.is(next, value)) return;
      value = next;
      for (const listener of [...listeners]) listener(value);
    },
    reset: () => setting.set(initial),
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
  settings.push({ name, setting: setting as Setting<unknown> });
  return setting;
}

export function resetSettings() {
  globalThis.sessionStorage?.removeItem(storageKey);
  for (const { setting } of settings) setting.reset();
}

/** Lets this browser tab start with the present settings when it is loaded again. */
export function keepSettings() {
  const values = settings.flatMap(({ name, setting }) => (name ? [[name, setting.get()]] : []));
  globalThis.sessionStorage?.setItem(storageKey, JSON.stringify(Object.fromEntries(values)));
}
