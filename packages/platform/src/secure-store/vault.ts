/** A small encrypted table that is kept when the page is reloaded. */
export interface Vault {
  get(name: string): Promise<string | undefined>;
  set(name: string, text: string): Promise<void>;
  delete(name: string): Promise<boolean>;
  clear(): Promise<void>;
}

const database = 'ledgora-secure-store';

const result = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/**
 * Values in IndexedDB, encrypted with a key that the browser never hands out: in copied files of
 * the profile they aren't readable, and no script can export the key.
 */
async function openBrowserVault(): Promise<Vault> {
  const opening = indexedDB.open(database, 1);
  opening.onupgradeneeded = () => {
    opening.result.createObjectStore('keys');
    opening.result.createObjectStore('values');
  };
  const db = await result(opening);
  const store = (name: 'keys' | 'values') => db.transaction(name, 'readwrite').objectStore(name);

  let key: CryptoKey | undefined = await result(store('keys').get('key'));
  if (!key) {
    key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ]);
    await result(store('keys').put(key, 'key'));
  }
  const safeKey = key;

  return {
    async get(name) {
      const found = await result(store('values').get(name));
      if (!found) return undefined;
      const algorithm = { name: 'AES-GCM', iv: found.iv };
      return new TextDecoder().decode(await crypto.subtle.decrypt(algorithm, safeKey, found.bytes));
    },
    async set(name, text) {
      const iv = crypto.getRandomValues(new Uint8Array(12));
      const bytes = await crypto.subtle.encrypt(
        { name: 'AES-GCM', iv },
        safeKey,
        new TextEncoder().encode(text),
      );
      await result(store('values').put({ iv, bytes }, name));
    },
    async delete(name) {
      const existed = (await result(store('values').count(name))) > 0;
      await result(store('values').delete(name));
      return existed;
    },
    clear: async () => void (await result(store('values').clear())),
  };
}

function openMemoryVault(): Vault {
  const values = new Map<string, string>();
  return {
    get: async (name) => values.get(name),
    set: async (name, text) => void values.set(name, text),
    delete: async (name) => values.delete(name),
    clear: async () => values.clear(),
  };
}

/** Opened once. Tests without a browser get a vault in memory. */
let opened: Promise<Vault> | undefined;
export const openVault = (): Promise<Vault> =>
  (opened ??=
    typeof indexedDB === 'undefined' ? Promise.resolve(openMemoryVault()) : openBrowserVault());

export const emptyVault = async () => (await openVault()).clear();
