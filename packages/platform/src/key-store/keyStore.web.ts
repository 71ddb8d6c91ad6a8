import type { KeyStore } from './keyStore';

const prefix = 'ledgora:';
const memory = new Map<string, string>();
/** Tests without a browser get a store in memory. */
const disk = globalThis.localStorage ?? {
  getItem: (key: string) => memory.get(key) ?? null,
  setItem: (key: string, value: string) => void memory.set(key, value),
  removeItem: (key: string) => void memory.delete(key),
  key: (index: number) => [...memory.keys()][index] ?? null,
  get length() {
    return memory.size;
  },
};

const listeners = new Set<(key: string, value: string) => void>();

export const keyStore: KeyStore = {
  getItem: async (key) => disk.getItem(prefix + key),
  setItem: async (key, value) => {
    disk.setItem(prefix + key, value);
    for (const listener of [...listeners]) listener(key, value);
  },
  removeItem: async (key) => disk.removeItem(prefix + key),
  multiRemove: async (keys) => {
    for (const key of keys) disk.removeItem(prefix + key);
  },
  getAllKeys: async () =>
    Array.from({ length: disk.length }, (_, index) => disk.key(index) ?? '')
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length)),
  subscribe(key, listener) {
    const listen = (changed: string, value: string) => changed === key && listener(value);
    listeners.add(listen);
    return () => void listeners.delete(listen);
  },
};
